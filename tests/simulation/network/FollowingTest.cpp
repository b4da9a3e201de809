/*
 * Runs a host with two clients, and compares objects on the host with their copies on the clients.
 * A test acts on one end, lets the network run so that messages can cross, and then looks at the
 * other ends; looking sooner could find the old state. References into a client's level last only
 * until that client gets a new start message. A few tests skip the network and call the speed
 * correction, ApplyUpdate or the start of a follower directly, with values made by hand.
 */
#include "engine/core/Log.h"
#include "messages/Encoding.h"
#include "simulation/events/GameEvents.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/movement/RemoteFollower.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/network/NetworkScenario.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "tools/logging/ConsoleLoggerStream.h"
#include "tools/logging/Logger.h"

#include <limits>

namespace GameCore::Testing {
namespace {

using FollowingTest = NetworkScenario;

TEST_F(FollowingTest, ARepairShowsOnAllEndsUntilTheHostCompletesIt) {
    StartRepairing();
    const std::vector<const PlayerObject*> copies{&hosted, &net.survivor.me(), &net.maniac.CopyOf(hosted)};
    for (const PlayerObject* copy : copies) EXPECT_EQ(copy->activity.value(), Data::PlayerActivity::Repair);
    EXPECT_GT(net.survivor.CopyOf(generator).repairProgress.value(), 0);

    // Completed on the host alone; the clients learn of it from the updates that follow.
    generator.ForceRepair();
    net.Run(0.5f);
    for (const PlayerObject* copy : copies) EXPECT_FALSE(CurrentOf(*copy));
    EXPECT_EQ(net.maniac.level().generatorsLeft()->value(), 4);
}

TEST_F(FollowingTest, AnItemInterruptsARepairWhichThenResumes) {
    StartRepairing();
    for (const int left : {1, 0}) {
        Common::Game::Items::BaseItem& drink = ItemOf(net.survivor.me(), 0);
        ASSERT_TRUE(net.survivor.me().playerItems->TriggerItem(&drink));
        net.Run(3);
        EXPECT_EQ(drink.count().value(), left);
        EXPECT_EQ(CurrentOf(hosted), &RepairOf(hosted));
        // The resumed repair counts its player once, not a second time.
        EXPECT_EQ(generator.actors().Count(), 1);
        // Sets the repair back, so that it isn't complete before the second drink is tried.
        generator.repairProgress.value(0);
        // Both ends keep their own cooldowns, and either one could hold up the second drink.
        for (PlayerObject* copy : {&hosted, &net.survivor.me()})
            copy->playerItems->GroupCooldowns->Update(1000);
        net.Run(20);
    }
    // The slot is emptied with the last drink, not left with a count of 0.
    EXPECT_FALSE(net.survivor.me().playerItems->slots().front()->value());
}

TEST_F(FollowingTest, TheAnswersOfTheHostAreLoggedOnTheChannelOfTheCopy) {
    using namespace GameSimulation::Utils;
    struct Console final : IConsole {
        void Log(std::string_view line) override { text += line; }
        std::string text;
    } console;
    PlayerObject& me = net.survivor.me();
    EXPECT_EQ(hosted.playerMovement->GetPeerTypeLogSettings(), LogSettings::Server);
    EXPECT_EQ(net.maniac.CopyOf(hosted).playerMovement->GetPeerTypeLogSettings(), LogSettings::Remote);
    const LogSettings channel = me.playerMovement->GetPeerTypeLogSettings();
    const auto stream = std::make_shared<ConsoleLoggerStream>(&console, 0.0f);
    stream->Settings(channel | LogSettings::Abilities | LogSettings::Methods);
    me.level->logger = std::make_shared<Logger>(std::vector<std::shared_ptr<LoggerStream>>{stream});

    // The host refuses this first use and accepts the one of StartRepairing below; both answers
    // must appear in the log.
    me.playerAbilities->StartAbilityImmediately(&RepairOf(me), &net.survivor.CopyOf(generator), nullptr);
    net.Run(2);
    EXPECT_THAT(console.text, testing::HasSubstr("Invoke ApplyValidationResult, invalid: carrier"));
    StartRepairing();
    EXPECT_THAT(console.text, testing::HasSubstr("Invoke ApplyValidationResult, valid: carrier"));
    stream->Dispose(); // the level outlives the console
}

TEST_F(FollowingTest, AUseIsAskedForFourTimesAndThenGivenUp) {
    auto& abilities = *net.survivor.me().playerAbilities;
    int asked = 0, givenUp = 0;
    abilities.AbilityStartedWaitingForServerApproval.Listen([&](auto...) { ++asked; }).AddTo(connections);
    abilities.AbilityFailedValidation.Listen([&](auto...) { ++givenUp; }).AddTo(connections);
    for (const int round : {1, 2}) {
        // The host refuses each request, and 2 seconds are enough for all four. The counts run on
        // over both rounds, 4 and then 8 requests, so the second use has to get its full number of
        // tries again.
        abilities.StartAbilityImmediately(
            &RepairOf(net.survivor.me()), &net.survivor.CopyOf(generator), nullptr);
        net.Run(2);
        EXPECT_EQ(asked, 4 * round);
        EXPECT_EQ(givenUp, round);
        EXPECT_FALSE(CurrentOf(net.survivor.me()));
    }
}

TEST_F(FollowingTest, TheManiacBreaksADoorCycleByCycleAndCanWalkOn) {
    Data::Door& door = *net.match.level().doors().front();
    const Point before = door.GetPosition() + Point(0, 1);
    net.Walk(net.maniac, before);
    PlayerObject& me = net.maniac.me();
    me.playerMovement->Input(
        *me.playerAbilities->GetAbility<Common::Game::Abilities::BreakDoor>(), net.maniac.CopyOf(door));
    ASSERT_TRUE(net.RunUntil([&] { return net.maniac.CopyOf(door).destructed->value(); }));
    net.Run(3);
    EXPECT_FALSE(CurrentOf(me));
    EXPECT_FALSE(CurrentOf(net.survivor.CopyOf(net.maniac.hosted)));
    // Leads away from the door, from 1 unit to 4 units off, so it tests that the maniac is free to
    // move, not that the doorway is open.
    EXPECT_NO_THROW(net.Walk(net.maniac, before + Point(0, 3)));
}

TEST_F(FollowingTest, ARejoinRestoresTheRepairAndAcceptsMovesAgain) {
    StartRepairing();
    net.Rejoin(net.survivor);
    net.Run(0.5f);
    // Asks for the player again, since a new start message replaces the level and ends the earlier
    // references.
    EXPECT_EQ(net.survivor.me().activity.value(), Data::PlayerActivity::Repair);
    EXPECT_EQ(hosted.lastHandledInput.value(), 9u);
    EXPECT_EQ(ItemOf(net.survivor.me(), 0).count().value(), 2);
}

TEST_F(FollowingTest, AForcedUpdateMakesUpForLostMessages) {
    hosted.gold.value(7);
    hosted.speed.value(9);
    // The server's passes put the changes into the queue, which is then cleared, so they are lost
    // on the way.
    for (int pass = 0; pass < 4; ++pass) net.server.RunPass();
    net.survivor.toClient.clear();
    net.Run(1);
    // Another second brings nothing either, since a change isn't sent again by itself; otherwise
    // the forced update would prove nothing.
    ASSERT_EQ(net.survivor.me().gold.value(), 0);

    simulation.ForceUpdate(SurvivorActor);
    net.Run(1);
    EXPECT_EQ(net.survivor.me().gold.value(), 7);
    EXPECT_EQ(net.survivor.me().speed.value(), 9);
}

TEST_F(FollowingTest, ACagedPlayerIsMovedAndSeesFromThePlayerThatItWatches) {
    net.match.LockUp(hosted);
    net.Run(1);
    const Data::Cage& cage = *hosted.LockedInCage.value();
    EXPECT_EQ(net.survivor.me().LockedInCage.value(), &net.survivor.CopyOf(cage));
    // Positions travel in hundredths, so each axis can be off by almost 0.01 and the distance by
    // about 0.014.
    EXPECT_LT(hosted.Distance(cage), 0.02f);

    const auto& generators = net.match.level().generators();
    // The generator farthest from the cage is hidden from the prisoner, so what it shows later
    // comes through the eyes of the watched player.
    const Data::Generator& far =
        *std::ranges::max(generators, {}, [&](const auto* g) { return hosted.Distance(*g); });
    EXPECT_TRUE(net.survivor.CopyOf(far).repairProgress.Unknown.value());
    net.match.Place(net.match.survivor(1), far.anchors().front());
    net.survivor.me().playerRelay->AddInspectPlayerInput(&net.survivor.CopyOf(net.match.survivor(1)));
    net.Run(1);
    EXPECT_FALSE(net.survivor.CopyOf(far).repairProgress.Unknown.value());
}

TEST_F(FollowingTest, ACageOpensForTheFreedAndNotForTheDeadAlsoFarAway) {
    PlayerObject& other = net.match.survivor(1);
    net.match.LockUp(hosted);
    net.match.LockUp(other);
    Data::Cage& opened = *hosted.LockedInCage.value();
    const Data::Cage& closed = *other.LockedInCage.value();
    net.Run(1);
    // The maniac can't see the progress of this cage, yet knows who is in it; the opening has to
    // reach it all the same.
    ASSERT_TRUE(net.maniac.CopyOf(opened).freeProgress.Unknown.value());
    ASSERT_TRUE(net.maniac.CopyOf(opened).LockedPlayer.value());

    opened.freeProgress.value(1);
    // A dead prisoner stays in the cage, also in the maniac's copy.
    other.playerEffects->StartEffect<Common::Game::Effects::DeadEffect>(Common::Game::Effects::Endless);
    net.Run(1);
    EXPECT_FALSE(net.maniac.CopyOf(opened).LockedPlayer.value());
    EXPECT_EQ(net.maniac.CopyOf(closed).LockedPlayer.value(), &net.maniac.CopyOf(other));
}

TEST_F(FollowingTest, ACopyWalksAlongWithoutJumpsAndStopsNearItsPlayer) {
    net.Walk(net.survivor, {10, 15});
    const auto& shown = *net.maniac.CopyOf(hosted).playerMovement;
    int jumps = 0;
    shown.forceUpdate.Listen([&](Point) { ++jumps; }).AddTo(connections);
    const auto& walked = net.survivor.me().playerMovement;
    walked->SetFinalTarget({30, 15});
    for (int tick = 0; tick < 200; ++tick) {
        net.Tick();
        // The copy trails the walker, and has to stay within 1.5 units in every tick, not just at
        // the end.
        ASSERT_LT(shown.localPosition().value().Distance(walked->localPosition().value()), 1.5f) << tick;
    }
    EXPECT_EQ(jumps, 0);
    EXPECT_LT(shown.localPosition().value().Distance({30, 15}), 1);
    EXPECT_FALSE(shown.StillMoving());
}

TEST(RemoteFollower, CorrectsItsStepOnlyWhereThatGivesOne) {
    const auto modify = Common::Game::RemoteFollower::ModifySpeed;
    // A last argument of 2000 instead of 1999 changes the factor: 0.25 doubles to 0.5, but 0.5
    // grows fourfold to 2. Where the result would be negative or not a number the step comes back
    // unchanged, while an infinite one is passed on.
    EXPECT_FLOAT_EQ(modify(0.25f, 2, 1, 1999), 0.5f);
    EXPECT_FLOAT_EQ(modify(0.5f, 2, 1, 2000), 2);
    EXPECT_EQ(modify(0.25f, 2, 0, 0), std::numeric_limits<float>::infinity());
    EXPECT_EQ(modify(0.25f, 2, 0.1f, 2000), 0.25f); // negative
    EXPECT_EQ(modify(0, 2, 0, 0), 0);               // not a number
}

TEST_F(FollowingTest, EventsReachObjectsOfTheirClassAndAreLoggedForOthers) {
    using namespace Multiplayer;
    PlayerObject& me = net.survivor.me();
    Data::Door& door = *me.level->doors().front();
    std::vector<std::string> heard;
    me.screamStream.Listen([&](const Data::Scream& scream) { heard.push_back(ToText(scream.position)); })
        .AddTo(connections);
    me.emotionStream.Listen([&](std::int32_t) { heard.push_back("emotion"); }).AddTo(connections);
    door.brokenStream.Listen([&](std::int16_t) { heard.push_back("door"); }).AddTo(connections);
    net.survivor.CopyOf(generator)
        .explodeStream.Listen([&](bool) { heard.push_back("explosion"); })
        .AddTo(connections);

    Events::UpdateStateMessage update;
    update.add_updatedobjects()->set_instanceid(999);
    const auto addForEachObject = [&](GameEvent&& event) {
        for (const int id : {int{me.instanceId}, int{door.instanceId}, int{generator.instanceId}, 0}) {
            event.instanceId = id;
            *update.add_events() = event.Serialize();
        }
    };
    ScreamEvent scream;
    // In hundredths: 1234 and -50 are heard as 12.34 and -0.5.
    scream.x.value(1234);
    scream.y.value(-50);
    addForEachObject(std::move(scream));
    addForEachObject(EmotionEvent());
    addForEachObject(DoorBrokenEvent());
    addForEachObject(ExplodeEvent());
    addForEachObject(TeleportEvent());

    const Engine::LogCapture log;
    me.level->ApplyUpdate(update);
    EXPECT_THAT(heard, testing::ElementsAre(ToText(Point(12.34f, -0.5f)), "emotion", "door", "explosion"));
    // Four kinds of event have a listener, and each misses three of the four ids, which makes 12
    // entries. The teleports and the record for object 999 account for the other 4.
    EXPECT_EQ(log.entries().size(), 16u);
}

TEST_F(FollowingTest, AStartMessageListsDropsFirstAndMustFitTheMapAndTheUser) {
    Events::StartGameMessage start = net.match.level().SerializeAll();
    // Index 7 still holds a drop, and the object with id 1 follows at index 8.
    EXPECT_EQ(start.createdobjects(7).instancetype(), Events::Drop);
    EXPECT_EQ(start.createdobjects(8).instanceid(), 1);
    const auto follow = [&](std::int64_t userId) {
        Follower(userId).Receive(Multiplayer::PhotonMessage::GAME_START, Messages::Encode(start));
    };
    // Comes before the change below, while only the user is wrong. The second call names a right
    // user, so that just the id of another map is left as the reason.
    EXPECT_THROW(follow(42), std::runtime_error);
    start.mutable_createdobjects(13)->set_uniqueid("of another map");
    EXPECT_THROW(follow(hosted.playerData()->userId), std::runtime_error);
}

} // namespace
} // namespace GameCore::Testing
