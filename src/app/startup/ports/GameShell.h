/*
 * Gives the services access to ads settings, standby screens, audio and logging through
 * IGameShell, without depending on the game's own classes.
 */
#pragma once

#include "services/IGameShell.h"

namespace GameCore {

class GameShell final : public IGameShell {
public:
    bool isReleaseVersion() const override;
    bool ADSEnabled() const override;
    void ShowAdStandby(const ICell<bool>& close) override;
    void ShowStoreStandby(const ICell<bool>& close) override;
    void MuteAudio(bool muted) override;
    void LogRequest(const std::string& text) override;
};

} // namespace GameCore
