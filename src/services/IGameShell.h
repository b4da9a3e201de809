#pragma once

#include "engine/core/Ambient.h"
#include "reactive/fwd.h"

#include <string>

namespace GameCore {

/// What the services need from the application above them.
class IGameShell : public Engine::Ambient<IGameShell> {
public:
    virtual bool isReleaseVersion() const = 0;
    virtual bool ADSEnabled() const = 0;

    /// A standby screen of the type `Standby`, which stays until `close` is true.
    virtual void ShowAdStandby(const ICell<bool>& close) = 0;
    /// The same of the type `StandbyOfProcessingRequestToStore`, for at most 45 s.
    virtual void ShowStoreStandby(const ICell<bool>& close) = 0;
    virtual void MuteAudio(bool muted) = 0;

    /// Adds a line with the request tag to the client log.
    virtual void LogRequest(const std::string& text) = 0;
};

} // namespace GameCore
