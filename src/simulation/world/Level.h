#pragma once

#include "reactive/cells/CellsGraph.h"
#include "reactive/cells/DerivedCell.h"
#include "simulation/replication/GameInstanceState.h"
#include "simulation/world/MapSize.h"
#include "simulation/world/OrganizedCollection.h"
#include "simulation/world/SpawnData.h"
#include "tools/GameRandom.h"
#include "tools/GameTimer.h"
#include "tools/RoutineScheduler.h"

namespace GameCore::Common::Game {

/// The world of one match: its objects, its clock, and what follows from all of them together.
///
/// A match starts with `AddInstance` for every object, then `InitStates`, `InitDistancesAndVisibility` and
/// `InitAll`.
class Level : public OrganizedCollection {
public:
    static constexpr int generatorsNeeded = 5;
    static constexpr int generatorsTotal = 7;
    static constexpr float noStepsDistance = 7.5f; ///< around the maniac's spawn point
    static constexpr float StepTriggerDistance = 2;
    static constexpr float MainGraphUpdatePeriod = 0.2f;
    static constexpr float NoScreamsTime = 10;

    Level();
    ~Level() override;

    ::GameCore::Multiplayer::IGameHost* GameHost = nullptr; ///< null once disposed
    std::shared_ptr<GameSimulation::Utils::Logger> logger;  ///< has no output stream at first
    std::shared_ptr<AStarCarrier> pathfinding;              ///< null unless bots play on this side
    bool BotsOn = false;
    bool AnyBots = false; ///< a bot has started

    Data::MapSize mapSize;
    std::vector<std::shared_ptr<Data::SpawnData>> spawnPoints;

    Tools::GameTimer timer;
    Tools::GameRandom random;
    Tools::RoutineScheduler scheduler;
    CellsGraph UpdateGraph; ///< has a pass every `MainGraphUpdatePeriod`

    std::unique_ptr<LevelDistances> levelDistances;
    std::unique_ptr<LevelVisibility> levelVisibility;
    std::unique_ptr<LevelAbilities> levelAbilities;

    Cell<bool> ReadyStream;              ///< true once all objects have started
    Stream<std::uint32_t> UpdateApplied; ///< the id of each update message
    EmptyStream InterruptManiacStream;

    Data::GameInstanceState<std::int32_t> generatorsLeftState;
    Data::GameInstanceState<std::int32_t> ClientSendRateState;

    // These count the objects that are registered at their first call.
    const DerivedCell<int>& woundedSurvivors() const;
    const DerivedCell<int>& deadSurvivors() const;
    const DerivedCell<int>& escapedSurvivors() const;
    const DerivedCell<int>& activeSurvivors() const;
    const DerivedCell<int>& aliveSurvivors() const;
    const DerivedCell<int>& lockedSurvivors() const;
    const DerivedCell<bool>& noAlive() const;
    /// No survivor is free to act, and none tries to break out of a cage.
    const DerivedCell<bool>& survivorsLoose() const;
    const DerivedCell<int>& generatorsRepaired() const;
    /// Negative when more are repaired than needed.
    const DerivedCell<int>& generatorsLeft() const;
    const DerivedCell<bool>& powerOn() const;

    // These return null when there is none.
    Data::SpawnData* maniacSpawn() const;
    Data::SpawnData* GetRandomSpawnPoint() const;
    /// With `ignore`, skips the spawn points that are taken.
    Data::SpawnData* GetRandomSpawnPoint(Data::SpawnType type, bool ignore) const;

    Point GetRandomPoint() { return mapSize.GetRandomPoint(random); }
    void SendNotification(const std::shared_ptr<Data::MinimapNotification>& notification);

    /// Gives the object the next id. The level registers itself with `shared_from_this()`.
    void AddInstance(std::shared_ptr<GameInstance> instance);
    void InitStates(std::int32_t clientSendRate);
    void InitDistancesAndVisibility(std::shared_ptr<IRaycaster> raycaster);
    void InitAll();

    /// Returns all objects with all their states: the drops first, since the players' slots refer to them.
    Events::StartGameMessage SerializeAll() const;
    /// Creates the objects of a start message, with its ids. Those of an unknown type are skipped.
    void Deserialize(const Events::StartGameMessage& message);
    /// Applies the states and then the events, and sends `UpdateApplied`. What doesn't fit is skipped.
    void ApplyUpdate(const Events::UpdateStateMessage& message);

    void ClearLevel() override;
    /// Disposes all objects, and clears what the process keeps of a match. None is freed before the level.
    void Dispose() override;
    bool Disposing() const { return disposing; }
    bool isServer() const override { return false; }

protected:
    std::vector<Data::IGameInstanceState*> GatherStates() override;
    void StopAbilities();

private:
    struct Counters {
        DerivedCell<int> wounded, dead, escaped, active, alive, locked, generatorsRepaired, generatorsLeft;
        DerivedCell<bool> noAlive, survivorsLoose, powerOn;
    };

    const DerivedCell<int>&
    CountSurvivors(DerivedCell<int>& counter, DerivedCell<bool> PlayerObject::*condition) const;
    Engine::Routine StepUpdateGraph();
    void DisposeServices();

    std::int16_t instanceCounter = 0;
    bool disposing = false;
    mutable Counters counters;
    std::shared_ptr<Tools::Coro> updateGraphRoutine;
};

} // namespace GameCore::Common::Game
