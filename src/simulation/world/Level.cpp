/*
 * Runs the world of a match from the registration of its objects to their disposal. The counts
 * over survivors and generators are cells built on demand and then kept, some derived from others:
 * repaired generators give those left, and these give the power. The server feeds its replicated
 * state from these cells, while other sides read the number of generators left from that state.
 * Start-up and disposal both go stage by stage over all objects, as later stages use what earlier
 * ones have set up or stopped.
 */
#include "simulation/world/Level.h"

#include "messages/events.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/match/ProcessState.h"
#include "simulation/network/EventDelivery.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/replication/GameInstanceFactory.h"
#include "simulation/replication/StateTable.h"
#include "simulation/world/LevelAbilities.h"
#include "simulation/world/LevelDistances.h"
#include "simulation/world/LevelVisibility.h"
#include "tools/Extensions.h"
#include "tools/logging/Logger.h"

#include <algorithm>

namespace GameCore::Common::Game {

namespace {

std::shared_ptr<ICell<bool>> AnyBreaksOut(const std::vector<PlayerObject*>& survivors) {
    CellPointers<Abilities::BaseAbility*> used;
    for (const PlayerObject* survivor : survivors) {
        used.push_back(Shared(survivor->playerAbilities->CurrentAbility));
    }
    // A survivor who uses no ability has a null one, which fails the cast and so counts as not
    // breaking out. A class derived from `FreeSelf` would pass.
    return MergeAnyTrue(used, [](const Abilities::BaseAbility* ability) {
        return dynamic_cast<const Abilities::FreeSelf*>(ability) != nullptr;
    });
}

} // namespace

// The logger exists from the start, so `DisposeServices` can call it unchecked even if the match
// never began.
Level::Level()
    : logger(std::make_shared<GameSimulation::Utils::Logger>(
          std::vector<std::shared_ptr<GameSimulation::Utils::LoggerStream>>())) {}

// After an explicit `Dispose` the call here returns at once, and only the freeing is left. It
// can't be left to the base destructor, which runs when the members of this class are already
// destroyed.
Level::~Level() {
    Level::Dispose();
    FreeInstances(); // while the clock and the scheduler are still there
}

std::vector<Data::IGameInstanceState*> Level::GatherStates() {
    using namespace Data::StateTable;
    // The table holds member pointers, not values, so one static copy serves every level. The
    // names take part in the sorting, so a changed string can move a state within the order.
    static const Fields<Level> fields{
        {"ClientSendRateState", Normal, {All, MinFrequency}, &Level::ClientSendRateState},
        {"generatorsLeftState", Normal, {All, MinFrequency}, &Level::generatorsLeftState}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

const DerivedCell<int>&
Level::CountSurvivors(DerivedCell<int>& counter, DerivedCell<bool> PlayerObject::*condition) const {
    // An empty cell means that nobody has asked yet. `counters` is mutable so that the const
    // getters can fill it.
    if (!counter) counter = MergeIntoConditionalCounter(survivors(), condition);
    return counter;
}

const DerivedCell<int>& Level::woundedSurvivors() const {
    return CountSurvivors(counters.wounded, &PlayerObject::isWounded);
}

const DerivedCell<int>& Level::deadSurvivors() const {
    return CountSurvivors(counters.dead, &PlayerObject::isDead);
}

const DerivedCell<int>& Level::escapedSurvivors() const {
    return CountSurvivors(counters.escaped, &PlayerObject::isEscaped);
}

const DerivedCell<int>& Level::activeSurvivors() const {
    return CountSurvivors(counters.active, &PlayerObject::isActive);
}

const DerivedCell<int>& Level::aliveSurvivors() const {
    return CountSurvivors(counters.alive, &PlayerObject::isAlive);
}

const DerivedCell<int>& Level::lockedSurvivors() const {
    return CountSurvivors(counters.locked, &PlayerObject::isLocked);
}

const DerivedCell<bool>& Level::noAlive() const {
    if (!counters.noAlive) {
        counters.noAlive = Quillmoss::Map(aliveSurvivors(), [](int alive) { return alive == 0; });
    }
    return counters.noAlive;
}

const DerivedCell<bool>& Level::survivorsLoose() const {
    if (!counters.survivorsLoose) {
        const auto haveLost = [](int active, int locked, bool anyBreaksOut) {
            // With nobody active and two locked, the match goes on while one of the survivors is
            // breaking out and is lost once none is. With nobody locked either, it is lost
            // whatever the third input says.
            return active == 0 && (locked == 0 || !anyBreaksOut);
        };
        counters.survivorsLoose =
            Merge(activeSurvivors(), lockedSurvivors(), AnyBreaksOut(survivors()), haveLost);
    }
    return counters.survivorsLoose;
}

const DerivedCell<int>& Level::generatorsRepaired() const {
    if (!counters.generatorsRepaired) {
        counters.generatorsRepaired = MergeIntoConditionalCounter(generators(), &Generator::repaired);
    }
    return counters.generatorsRepaired;
}

const DerivedCell<int>& Level::generatorsLeft() const {
    if (!counters.generatorsLeft) {
        const auto stillNeeded = [](int repaired) { return generatorsNeeded - repaired; };
        // On the server 3 repaired generators give 2 left, and 7 give -2. Elsewhere the value
        // comes from the replicated state. The split also avoids a circle, since `InitStates`
        // makes this very cell the input of that state on the server.
        counters.generatorsLeft =
            isServer() ? Quillmoss::Map(generatorsRepaired(), stillNeeded) : Shared(generatorsLeftState);
    }
    return counters.generatorsLeft;
}

const DerivedCell<bool>& Level::powerOn() const {
    if (!counters.powerOn) {
        // Not a test for 0, because a sixth repaired generator gives -1 and the power must stay
        // on.
        counters.powerOn = Quillmoss::Map(generatorsLeft(), [](int left) { return left < 1; });
    }
    return counters.powerOn;
}

Data::SpawnData* Level::maniacSpawn() const {
    const auto isForManiac = [](const auto& point) { return point->type == Data::SpawnType::Maniac; };
    // The pointer is borrowed from `spawnPoints`, which `ClearLevel` empties.
    return Tools::Extensions::FirstMatch(spawnPoints, isForManiac).get();
}

Data::SpawnData* Level::GetRandomSpawnPoint() const { return Tools::Extensions::Random(spawnPoints).get(); }

Data::SpawnData* Level::GetRandomSpawnPoint(Data::SpawnType type, bool ignore) const {
    const auto qualifies = [=](const auto& point) {
        // The parameter decides whether the point's flag of the same name matters: if false,
        // flagged points can be drawn as well.
        return point->type == type && !(ignore && point->ignore);
    };
    return Tools::Extensions::Random(spawnPoints | std::views::filter(qualifies)).get();
}

void Level::SendNotification(const std::shared_ptr<Data::MinimapNotification>& notification) {
    for (PlayerObject* player : players()) player->SendNotification(notification);
}

void Level::AddInstance(std::shared_ptr<GameInstance> instance) {
    // Raised before use, so the first object gets 1. Ids are 16 bits wide, which allows for 32767
    // objects. `Deserialize` doesn't advance the counter, so ids given here could repeat those of
    // a message.
    instance->instanceId = ++instanceCounter;
    instance->level = this;
    Register(std::move(instance));
}

void Level::InitStates(std::int32_t clientSendRate) {
    // This builds the count of generators if nothing has yet, so they must all be registered by
    // now.
    if (isServer()) generatorsLeftState.SetInputCell(generatorsLeft());
    ClientSendRateState.value(clientSendRate);
}

void Level::InitDistancesAndVisibility(std::shared_ptr<IRaycaster> raycaster) {
    levelDistances = std::make_unique<LevelDistances>(instances(), UpdateGraph);
    // Visibility is built on the distances, so these must be made first.
    levelVisibility = std::make_unique<LevelVisibility>(*levelDistances, std::move(raycaster));
    updateGraphRoutine = scheduler.StartCoroutine(StepUpdateGraph());
}

Engine::Routine Level::StepUpdateGraph() {
    while (true) {
        // The pass comes before the wait, so the first one isn't held back by a period. The loop
        // has no end of its own; `ClearLevel` stops it.
        UpdateGraph.Update();
        co_yield scheduler.WaitSeconds(MainGraphUpdatePeriod);
    }
}

void Level::InitAll() {
    // Each stage is a loop of its own, so it is complete for all objects before the next begins.
    for (PlayerObject* player : players()) player->InitDependingOnLevelObjects();
    // The constructor lists the players' abilities and their targets just once, so both must be
    // known by now.
    levelAbilities = std::make_unique<LevelAbilities>(instances());
    for (GameInstance* instance : instances()) instance->Prepare();
    for (PlayerObject* player : players()) player->Start();
    for (GameInstance* instance : instances()) instance->Init();
    ReadyStream.value(true);
    for (PlayerObject* player : players()) player->playerStats->Init();
}

Events::StartGameMessage Level::SerializeAll() const {
    std::vector<GameInstance*> ordered = instances();
    // Works on a copy and keeps the order within both groups: player 1, drop 2, generator 3, drop
    // 4 become 2, 4, 1, 3.
    std::ranges::stable_partition(
        ordered, [](const GameInstance* each) { return each->GetInstanceType() == Events::Drop; });
    Events::StartGameMessage message;
    message.set_timestamp(timer.timeInMiliseconds());
    for (GameInstance* instance : ordered) *message.add_createdobjects() = instance->Create();
    return message;
}

void Level::Deserialize(const Events::StartGameMessage& message) {
    for (const Events::GameInstanceCreateInfo& info : message.createdobjects()) {
        // The level is among the objects of the message. This one takes over that entry, as a new
        // object would be a second level.
        auto instance = info.instancetype() == Events::Level ? shared_from_this()
                                                             : Data::GameInstanceFactory::Create(info);
        if (!instance) continue;
        instance->level = this;
        instance->Create(info);
        // Registered before the next entry is read, so an object can refer to those ahead of it in
        // the message.
        Register(std::move(instance));
    }
}

void Level::ApplyUpdate(const Events::UpdateStateMessage& message) {
    for (const Events::GameInstanceUpdateInfo& info : message.updatedobjects()) {
        if (GameInstance* const instance = GetTarget(info.instanceid())) instance->Deserialize(info, 0);
    }
    for (const Events::GameEventInfo& event : message.events()) {
        Multiplayer::EventDelivery::Deliver(*this, event);
    }
    // Sent last, so whoever listens finds the states and events of this message already applied.
    UpdateApplied.Send(message.id());
}

void Level::ClearLevel() {
    OrganizedCollection::ClearLevel();
    // The handle is empty if `InitDistancesAndVisibility` has not run.
    scheduler.StopCoroutine(std::move(updateGraphRoutine));
    spawnPoints.clear();
}

void Level::Dispose() {
    // The flag is set before any work, so a call made during disposal returns too, and the count
    // of rooms with bots is lowered only once.
    if (std::exchange(disposing, true)) return;
    StopAbilities();
    if (AnyBots) AI::PlayerAI::DecRoomsWithActiveBots();
    DisposeServices();
    DisposeInstances();
    ClearLevel();
    OrganizedCollection::Dispose();
    GameSimulation::Core::ClearProcessState();
}

// An ability that stops still talks to its target, so none may be running when the first object is disposed.
void Level::StopAbilities() {
    for (PlayerObject* player : players()) {
        if (player->playerAbilities) player->playerAbilities->Stop();
    }
}

void Level::DisposeServices() {
    // A level may be disposed before `InitDistancesAndVisibility` or `InitAll` has made these.
    if (levelDistances) levelDistances->Dispose();
    if (levelVisibility) levelVisibility->Dispose();
    if (levelAbilities) levelAbilities->Dispose();
    GameHost = nullptr;
    logger->Dispose();
    timer.Dispose();
    ReadyStream.Dispose();
    // Lets go of the derived cells before the objects they watch are disposed. A getter called
    // later would build a new one.
    counters = {};
    UpdateGraph.Dispose();
    scheduler.Dispose();
}

} // namespace GameCore::Common::Game
