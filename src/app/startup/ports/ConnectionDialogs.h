/*
 * Lets the backend show connection popups through IConnectionDialogs, without depending on the
 * popup classes. Callbacks are taken by value, while the cells that close a standby screen come by
 * reference.
 */
#pragma once

#include "backend/ports/IConnectionDialogs.h"

namespace GameCore {

class ConnectionDialogs final : public IConnectionDialogs {
public:
    void ShowStandby(const ICell<bool>& close) override;
    void BlockTaps(bool blocked) override;
    void ShowNoConnection(Callback<> onButton) override;
    void ShowFullDisk(Callback<> onButton) override;
    void ShowServerUpdate(Callback<> onButton) override;
    void ShowError() override;
    void ShowQuit() override;
    void ShowNewVersion(const std::string& market) override;
    void ShowDebug(const std::string& header) override;
};

} // namespace GameCore
