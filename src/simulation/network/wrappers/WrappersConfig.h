#pragma once

#include "simulation/network/wrappers/IUpdateMessage.h"

namespace GameCore::Multiplayer::Wrappers {

/// The pools that the process uses: the offline ones, unless a host sets others.
class WrappersConfig {
public:
    static WrappersConfig& Inst();

    bool Online() const { return online; }
    /// Going offline installs new offline pools.
    void Online(bool v);
    void BindOffline();

    std::shared_ptr<IUpdateMessagePool> UpdateMessagePool;
    std::shared_ptr<IGameInstanceUpdateInfoPool> UpdateInfoPool;
    std::shared_ptr<IGameEventInfoPool> EventInfoPool;

private:
    WrappersConfig() { BindOffline(); }

    bool online = false;
};

} // namespace GameCore::Multiplayer::Wrappers
