#pragma once

#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/fwd.h"
#include "simulation/match/EndGameReason.h"

namespace GameSimulation::Core {

/// The outcome of one player's match, as told to the player and to the backend.
struct MatchReport {
    /// The player's statistics must have ended.
    MatchReport(const ::GameCore::Data::PlayerObject& player, bool win, EndGameReason reason, bool force);

    Events::EndGameMessage message;
    ::GameCore::Net::Rest::Server::Game::Result::MatchResult result;
};

} // namespace GameSimulation::Core
