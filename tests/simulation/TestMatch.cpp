/*
 * Builds a match for a test and steps it by hand. The constructor installs the tuned
 * configuration, seeds the shared random numbers, seats the players in an offline room and starts
 * the level; with skipCountdown it then ticks until the maniac's start timer has run out. From
 * there Tick advances the clock and the simulation together, and Run and RunUntil repeat it in
 * fixed steps. Seating must precede the start, and the start sets the core that the accessors
 * dereference.
 */
#include "simulation/TestMatch.h"

#include "config/DevelopmentConfig.h"
#include "config/FreshGameDataStorage.h"
#include "messages/events.pb.h"
#include "simulation/Arena.h"
#include "simulation/match/GameCore.h"
#include "simulation/match/Simulation.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/LevelData.h"
#include "tools/Extensions.h"

#include <cmath>
#include <stdexcept>

namespace GameCore::Testing {

using Data::PlayerData;
using Data::PlayerObject;
using Data::Role;

namespace {

// Keeps user ids apart from actor numbers: actor 1 gets user id 1001.
constexpr std::int64_t UserIdOffset = 1000;

PlayerData Record(std::int32_t characterId, Data::AIRole aiRole, std::vector<Data::ItemSlot> items) {
    PlayerData record;
    record.characterId = characterId;
    record.level = 1;
    record.slots = 4;
    record.items = std::move(items);
    record.ready = Data::PlayerReadyState::GameReady;
    record.aiRole = aiRole;
    record.aiLevel = 5;
    return record;
}

struct Ground {
    Data::LevelData level;
    std::string graph;
};

Ground ArenaGround(const MatchSetup& setup) {
    const Arena arena = setup.arena.empty() ? Arena() : Arena(setup.arena);
    // The graph is baked only for bots; without them it stays empty.
    return {arena.MakeLevelData(), setup.botsOn ? arena.BakeGraph() : ""};
}

Ground ExportedGround(Data::Maps::Map map) {
    const std::string path = "config/" + std::string(ToText(map));
    return {
        Data::LevelData::FromJson(Engine::Resources::LoadText(path).value()),
        Engine::Resources::LoadBytes(path + "-graph").value()};
}

} // namespace

PlayerData SurvivorRecord(std::vector<Data::ItemSlot> items) {
    return Record(1, Data::AIRole::Engineer, std::move(items));
}

PlayerData ManiacRecord(std::vector<Data::ItemSlot> items) {
    return Record(101, Data::AIRole::Maniac, std::move(items));
}

MatchSetup WithSkills(Role local, std::vector<SkillStep> steps) {
    MatchSetup setup{.local = local, .tuning = {.skills = std::move(steps)}};
    PlayerData& carrier = local == Role::Maniac ? setup.maniac : setup.survivors.front();
    // The tuning gives the tree to all characters, so the skill level is what singles out the
    // carrier. Three steps give level 3, which unlocks all of them.
    carrier.skillLevel = static_cast<std::int32_t>(setup.tuning.skills.size());
    return setup;
}

struct TestMatch::Configuration {
    explicit Configuration(const MatchSetup& setup) {
        Net::Rest::GameConfig message = Data::DevelopmentConfig::message();
        setup.tuning.ApplyTo(message);
        // The member objects are constructed before this body runs, so they are in place when the
        // tuned copy of the message is synced.
        Data::Config::OnSync(&message);
        if (setup.botsOn) {
            GameSimulation::Core::Simulation::Init(Engine::Resources::LoadText("config/ai").value());
        }
    }

    Data::FreshConfig game;
    Data::FreshGameDataStorage bots;
};

TestMatch::TestMatch(const MatchSetup& setup)
    : configuration(std::make_unique<Configuration>(setup)),
      running(std::make_unique<GameSimulation::Core::Simulation>(host)) {
    // Seeded before the first player is seated, so that draws from the shared generator during
    // seating and start are repeatable too.
    Tools::Extensions::SharedRandom() = Engine::Random(setup.seed);
    Seat(setup);
    Start(setup);
    if (setup.skipCountdown) {
        while (core->ManiacStartTimer.value() > 0) Tick(0.5f);
    }
}

TestMatch::~TestMatch() = default;

void TestMatch::Seat(const MatchSetup& setup) {
    running->CreateOfflineRoom(Data::Maps::Map::Bunker);
    std::vector<PlayerData> records = setup.survivors;
    records.push_back(setup.maniac);
    std::int32_t actorNr = 0;
    for (PlayerData& record : records) {
        // Numbers run from 1 in seating order with the maniac last: after four survivors it is
        // actor 5 with user id 1005.
        record.actorNr = ++actorNr;
        record.userId = UserIdOffset + actorNr;
        if (!running->JoinRoom(std::make_shared<PlayerData>(record))) {
            throw std::logic_error("The room is full");
        }
    }
    // Read from the numbered copies, because the records in the setup never receive these ids.
    const PlayerData& local = setup.local == Role::Maniac ? records.back() : records.front();
    // Seated ids begin at 1001, so 0 matches no player and leaves the match without a local one.
    Data::Config::OfflineUserId = setup.local ? local.userId : 0;
}

void TestMatch::Start(const MatchSetup& setup) {
    auto [level, graph] = setup.map ? ExportedGround(*setup.map) : ArenaGround(setup);
    running->StartGame(
        std::move(level), {.botsOn = setup.botsOn, .pathfindingGraph = graph, .pathfindingSettings = "{}"});

    // The level is fetched after it has been handed over. Seeding and listening come before the
    // second StartGame call, so they already cover what that call sets off.
    core = std::static_pointer_cast<GameSimulation::Core::GameCore>(running->level());
    core->random = Tools::GameRandom(setup.seed);
    const auto record = [this](const Events::EndGameMessage& message) { endMessages.push_back(message); };
    core->OfflineGameEnded.Listen(record).AddTo(core->tails);
    running->StartGame(0);
}

Common::Game::Level& TestMatch::level() const { return *core; }
PlayerObject& TestMatch::survivor(std::size_t index) const { return *core->survivors().at(index); }
// Without a local player this also gives the first survivor.
PlayerObject& TestMatch::me() const { return maniac().isLocal ? maniac() : survivor(); }

// The clock moves before the simulation ticks, so the tick sees the new time. The default step of
// 0.05f becomes exactly 50 ms after rounding.
void TestMatch::Tick(float seconds) {
    // The match's clock counts whole milliseconds, which a float only approximates.
    time.Advance(std::round(static_cast<double>(seconds) * 1000) / 1000);
    running->Tick();
}

void TestMatch::Run(float seconds) {
    // Rounds to the nearest number of ticks: 2 s are 40 ticks, while 0.02 s are none.
    for (long ticks = std::lround(seconds / TickSeconds); ticks > 0; --ticks) Tick();
}

bool TestMatch::RunUntil(const std::function<bool()>& condition, float limitSeconds) {
    // The condition is tested before each tick, so one that already holds costs no time. It is
    // evaluated again for the result, which lets the last tick count, so it should have no side
    // effects.
    for (long ticks = std::lround(limitSeconds / TickSeconds); ticks > 0 && !condition(); --ticks) Tick();
    return condition();
}

} // namespace GameCore::Testing
