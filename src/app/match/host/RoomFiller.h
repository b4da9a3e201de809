#pragma once

#include "config/Role.h"
#include "engine/core/Routine.h"
#include "simulation/fwd.h"

#include <memory>

namespace GameSimulation::Core {
class Simulation;
}

namespace GameCore {

class MultiplayerCarrier;

/// Seats the local player in a room and in the lobby's slots, among bots that arrive as people would.
class RoomFiller {
public:
    /// Both outlive this object.
    RoomFiller(GameSimulation::Core::Simulation& hosted, MultiplayerCarrier& lobby)
        : simulation(hosted), carrier(lobby) {}

    /// Ends when the room is full.
    Engine::Routine Fill(std::shared_ptr<Data::PlayerData> local);
    /// Lets the remaining bots join at once.
    void Hurry() { skipJoinDelay = true; }

private:
    void SeatEarlyBots(const Data::PlayerData& local);
    Data::Role NextBotRole(const Data::PlayerData& local) const;
    void SeatBot(Data::Role role, const Data::PlayerData& local);
    void Seat(const std::shared_ptr<Data::PlayerData>& player);
    bool NeedsManiac(const Data::PlayerData& local) const;
    void LogBots() const;

    GameSimulation::Core::Simulation& simulation;
    MultiplayerCarrier& carrier;
    int nextActorNr = 2;
    bool skipJoinDelay = false;
};

} // namespace GameCore
