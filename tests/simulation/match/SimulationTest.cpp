/*
 * Drives a simulation through its life as a host would: create a room, seat players, start in two
 * stages, tick, end, reset and dispose. The first StartGame takes the level data and options, and
 * the second, with a number, sets the match going. Several tests free the simulation inside its
 * own end event or while the host still owes an answer, so its methods must touch nothing of their
 * own after raising that event. The last tests run matches in a row to show that none leaves state
 * behind for the next.
 */
#include "simulation/match/Simulation.h"

#include "config/DevelopmentConfig.h"
#include "simulation/Arena.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/match/Scenario.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/LevelData.h"
#include "simulation/world/LevelVisibility.h"

#include <gmock/gmock.h>

namespace GameCore::Common::Game {
namespace {

using namespace Testing;
using GameSimulation::Core::Simulation;

/// A simulation as its host holds it: as the only owner of the match.
struct SimulationTest : testing::Test {
    // Fills the room with survivors 1 to 4 and maniac 5. A failed ASSERT leaves only this method,
    // so the calling test would run on.
    void Seat() {
        simulation->CreateOfflineRoom(Data::Maps::Map::Village);
        for (const std::int32_t id : {1, 2, 3, 4, 5}) {
            const auto record =
                std::make_shared<Data::PlayerData>(id == 5 ? ManiacRecord() : SurvivorRecord());
            record->userId = record->actorNr = id;
            // Keeps CheckRoom false until PlayerReady(1) is called.
            if (id == 1) record->ready = Data::PlayerReadyState::NotReady;
            ASSERT_TRUE(simulation->JoinRoom(record));
        }
        Data::Config::OfflineUserId = 1;
    }
    void Start() {
        Seat();
        simulation->StartGame(Arena().MakeLevelData(), {.doProfiling = true});
        simulation->StartGame(0);
    }
    // Frees the simulation from inside its own event, while the method that raised it is still on
    // the stack.
    void DestroyAtTheEnd() {
        simulation->OfflineGameEnded().Listen([this] { simulation = nullptr; }).AddTo(connections);
    }

    // Members are destroyed from last to first: the listeners go before the simulation, and the
    // simulation before the host, the configuration and the clock.
    Engine::ManualTime time;
    Data::DevelopmentConfig config;
    RecordingHost host;
    std::unique_ptr<Simulation> simulation = std::make_unique<Simulation>(host);
    ConnectionCollector connections;
};

TEST_F(SimulationTest, WithoutARoomOrAMatchItRefusesWhatNeedsOne) {
    EXPECT_FALSE(simulation->JoinRoom(std::make_shared<Data::PlayerData>(SurvivorRecord())));
    EXPECT_FALSE(simulation->RestoreRoom("none"));
    EXPECT_FALSE(simulation->CheckRoom(Data::Role::Survivor));
    EXPECT_FALSE(simulation->CheckPlayerCanJoin(1));
    EXPECT_EQ(simulation->Map(), std::nullopt);
    EXPECT_THAT(simulation->GetPlayers(), testing::IsEmpty());
    EXPECT_THROW(simulation->StartGame(0), std::logic_error);
    simulation->Tick();
    simulation->LeaveRoom(1);
}

TEST_F(SimulationTest, StartsNoMatchWithoutAManiac) {
    simulation->CreateOfflineRoom(Data::Maps::Map::Village);
    ASSERT_TRUE(simulation->JoinRoom(std::make_shared<Data::PlayerData>(SurvivorRecord())));
    // The first stage doesn't look for a maniac; the second one does and throws.
    simulation->StartGame(Arena().MakeLevelData(), {});
    EXPECT_THAT(
        [this] { simulation->StartGame(0); },
        testing::ThrowsMessage<std::logic_error>("A match can't start without a maniac"));
    EXPECT_FALSE(simulation->Started());
}

TEST_F(SimulationTest, TheClockRunsFromTheSecondStageOfTheStart) {
    Seat();
    EXPECT_EQ(simulation->Map(), "Village");
    EXPECT_FALSE(simulation->CheckRoom());
    simulation->PlayerReady(1);
    EXPECT_TRUE(simulation->CheckRoom());

    int fetches = 0, readyNotices = 0;
    simulation->LevelReady.Listen([&] { ++readyNotices; }).AddTo(connections);
    simulation->StartGame(Arena().MakeLevelData(), {.fetchMessages = [&] { ++fetches; }});
    time.Advance(10);
    // Before the second stage a tick fetches messages but moves no clock, and an attempt to end
    // the game changes nothing.
    simulation->Tick();
    simulation->PlayerEndGame(1);
    EXPECT_FALSE(simulation->Started());
    EXPECT_EQ(fetches, 1);
    EXPECT_EQ(readyNotices, 0);
    EXPECT_TRUE(simulation->CheckPlayerCanJoin(77));

    simulation->StartGame(0);
    time.Advance(0.5);
    simulation->Tick();
    EXPECT_EQ(readyNotices, 1);
    EXPECT_FALSE(simulation->CheckRoom());
    EXPECT_FALSE(simulation->CheckPlayerCanJoin(77));
    // The 10 seconds before the second stage don't count, only the 0.5 after it.
    EXPECT_FLOAT_EQ(simulation->level()->timer.time.value(), 0.5f);
    EXPECT_TRUE(simulation->Started());
    simulation->ResetGame();
    EXPECT_FALSE(simulation->Started());
    EXPECT_FALSE(simulation->Disposed());
    simulation->Dispose();
    EXPECT_TRUE(simulation->Disposed());
}

TEST_F(SimulationTest, ALateAnswerOfTheHostFindsTheMatchDisposedOrFreedAndDoesNothing) {
    host.acceptsResultsAtOnce = false;
    for (const bool clientKeepsLevel : {true, false}) {
        Start();
        simulation->OfflineGameEnded().Listen([] { FAIL(); }).AddTo(connections);
        simulation->LeaveRoom(1);
        // A weak pointer watches the level without keeping it alive. In the first round the
        // pointer in kept holds the level, so the late answer meets a disposed one; in the second
        // round the level is gone with its simulation.
        const std::weak_ptr<Level> level = simulation->level();
        const auto kept = clientKeepsLevel ? level.lock() : nullptr;
        simulation = std::make_unique<Simulation>(host);
        EXPECT_EQ(level.expired(), !clientKeepsLevel);
        host.AcceptResults();
    }
    // One from each round: leaving had already reported the result before the simulation was
    // replaced.
    EXPECT_EQ(host.results.size(), 2u);
}

TEST_F(SimulationTest, TheHostMayDestroyItWhenTheMatchEndsInATick) {
    Start();
    DestroyAtTheEnd();
    const Level& level = *simulation->level();
    level.gates().front()->openProgress.value(1);
    level.survivors().front()->position.value(level.exits().front()->GetPosition());
    // The end may come in any of these ticks and takes the level with it, so the loop checks the
    // pointer each time and no longer uses the reference.
    for (int tick = 0; tick < 10 && simulation; ++tick) {
        time.Advance(1);
        simulation->Tick();
    }
    EXPECT_EQ(simulation, nullptr);
}

TEST_F(SimulationTest, TheHostMayDestroyItWhenThePlayerQuitsOrLeaves) {
    for (const bool quits : {true, false}) {
        simulation = std::make_unique<Simulation>(host);
        Start();
        DestroyAtTheEnd();
        quits ? simulation->PlayerEndGame(1) : simulation->LeaveRoom(1);
        EXPECT_EQ(simulation, nullptr);
    }
}

TEST(MatchesInARow, EachMayBeDisposedInTheMiddleOfSomething) {
    const std::function<void(TestMatch&)> situations[] = {
        [](TestMatch& match) {
            Generator& generator = *match.level().generators().front();
            WorkOn<Abilities::Repair>(match, match.me(), generator);
            ASSERT_TRUE(match.RunUntil([&] { return generator.repairProgress.value() > 0; }, 2));
        },
        [](TestMatch& match) {
            match.Place(match.me(), match.maniac().GetPosition() + Point(1, 0));
            ASSERT_TRUE(
                match.RunUntil([&] { return match.maniac().playerAbilities->CurrentAbility.value(); }, 2));
            match.maniac().hitStream.Send({.target = &match.me(), .damage = true});
        },
        [](TestMatch& match) {
            match.LockUp(match.survivor(1));
            RunThroughGate(match, match.me());
            match.Run(1);
        },
    };
    MatchSetup setup;
    setup.maniac.isBot = true; // so that it strikes by itself
    for (const auto& bringAbout : situations) {
        TestMatch match(setup);
        bringAbout(match);
        match.simulation().ResetGame();
        match.simulation().Dispose();
        // Anything still scheduled would go off in these 5 seconds and show in the checks below.
        match.Run(5);
        EXPECT_TRUE(match.level().Disposed());
        // A static pointer, so the next match would find one that was left over.
        EXPECT_EQ(LevelVisibility::Raycaster, nullptr);
        EXPECT_THAT(match.host.results, testing::IsEmpty());
    }
}

TEST(MatchesInARow, TheSameSeedGivesTheSameMatch) {
    const auto play = [](std::uint64_t seed) {
        TestMatch match({.botsOn = true, .seed = seed});
        match.Run(10);
        std::vector<Point> positions;
        for (const PlayerObject* player : match.level().players()) positions.push_back(player->GetPosition());
        return positions;
    };
    const std::vector<Point> first = play(1);
    // Seed 2 is played between the two runs of seed 1, so state that outlives a match would show
    // here too.
    EXPECT_NE(play(2), first);
    EXPECT_EQ(play(1), first);
}

} // namespace
} // namespace GameCore::Common::Game
