#pragma once

#include "messages/Contents.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/rooms/SynchronizedCache.h"

namespace GameSimulation::Core {

struct SameUserState {
    using StateUser = ::GameCore::Net::Rest::Server::StateUser;
    bool operator()(const StateUser& a, const StateUser& b) const { return Messages::Equal(a, b); }
};

/// The users' states that a server host has fetched from the backend, by user id.
class UsersStatesCache : public SynchronizedCache<SameUserState::StateUser, SameUserState> {
public:
    static UsersStatesCache& Inst() {
        static UsersStatesCache cache;
        return cache;
    }
};

} // namespace GameSimulation::Core
