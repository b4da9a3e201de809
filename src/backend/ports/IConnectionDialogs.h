#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"
#include "reactive/fwd.h"

#include <string>

namespace GameCore {

/// The dialogs that the backend client queues, each with its popup type and priority.
class IConnectionDialogs : public Engine::Ambient<IConnectionDialogs> {
public:
    /// `StandbyOfConnectionToServer`, `StandbyScreen`. It stays until `close` is true.
    virtual void ShowStandby(const ICell<bool>& close) = 0;
    /// Outside a match, lets an invisible panel take all taps that aren't for a standby screen or an error.
    virtual void BlockTaps(bool blocked) = 0;
    /// `ErrorOfNoConnection`, `ErrorDialog`.
    virtual void ShowNoConnection(Callback<> onButton) = 0;
    /// The same, but it says that the disk is full.
    virtual void ShowFullDisk(Callback<> onButton) = 0;
    /// `ErrorOfServerUpdate`, `ErrorDialog`.
    virtual void ShowServerUpdate(Callback<> onButton) = 0;
    /// `Error`, `ErrorDialog`.
    virtual void ShowError() = 0;
    /// `ErrorOfQuit`, `ErrorDialog`.
    virtual void ShowQuit() = 0;
    /// `SimpleDialogOfNewVersion`, `High`. The market fills "PD_SimpleDialogOfNewVersion_Description".
    virtual void ShowNewVersion(const std::string& market) = 0;
    /// `SimpleDialog`, `High`.
    virtual void ShowDebug(const std::string& header) = 0;
};

} // namespace GameCore
