/*
 * Keeps one process-wide set of message and info pools. The offline pools are in place from
 * construction on and are made anew when the online flag falls from true to false.
 */
#include "simulation/network/wrappers/WrappersConfig.h"

#include "simulation/network/wrappers/OfflineInfo.h"
#include "simulation/network/wrappers/OfflineMessage.h"

#include <utility>

namespace GameCore::Multiplayer::Wrappers {

WrappersConfig& WrappersConfig::Inst() {
    static WrappersConfig config;
    return config;
}

void WrappersConfig::Online(bool v) {
    // The exchange yields the old flag, so a repeated `Online(false)` keeps the pools in use.
    if (std::exchange(online, v) && !v) BindOffline();
}

void WrappersConfig::BindOffline() {
    UpdateMessagePool = std::make_shared<Offline::UpdateStateMessagePool>();
    UpdateInfoPool = std::make_shared<Offline::GameInstanceUpdateInfoPool>();
    EventInfoPool = std::make_shared<Offline::GameEventInfoPool>();
}

} // namespace GameCore::Multiplayer::Wrappers
