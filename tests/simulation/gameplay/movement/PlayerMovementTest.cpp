/*
 * Follows an order from Input or SetFinalTarget through the next tick, where the path is taken up,
 * to the walk along it. The fixture stops the bots' own decisions, runs the match in and puts a
 * local player and a bot on two separate rows. The tests then check how orders replace, wait for
 * or cancel each other, what stops a player, and how the local player, bots and the maniac differ.
 * The last test needs no match: it measures distances along a bare PlayerPath.
 */
#include "simulation/gameplay/movement/PlayerMovement.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/match/AStarCarrier.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

/// Allows half of each step, and counts them.
struct HalvingValidator final : IMovementValidator {
    Point ValidateMovement(PlayerObject&, Point step, float, std::any&) override {
        ++steps;
        return step / 2;
    }
    int steps = 0;
};

/// The bots' brains are stopped, so that the tests give the orders.
struct PlayerMovementTest : ::testing::Test {
    PlayerMovementTest() {
        // Comes before the match is run, so that no bot sets off by itself during those seconds.
        for (PlayerObject* player : match.level().players()) player->playerAI->Stop();
        // The countdown is not skipped in this match, so time has to pass before the players are
        // placed for the tests.
        match.Run(6);
        match.Place(me, {11, 13});
        match.Place(bot, {11, 19});
    }

    void WalkToTheEnd(const PlayerObject& player) {
        // A failed ASSERT leaves this helper but not the test that called it, whose later checks
        // still run.
        ASSERT_TRUE(match.RunUntil([&] { return !player.playerMovement->followingPath(); }, 30));
    }

    // Declared first because the references below are taken from it.
    Testing::TestMatch match{{.botsOn = true, .skipCountdown = false}};
    PlayerObject& me = match.me();
    PlayerObject& bot = match.survivor(1);
    PlayerMovement& mine = *me.playerMovement;
    PlayerMovement& bots = *bot.playerMovement;
};

TEST_F(PlayerMovementTest, WalksAPathFromTheNextTickAtItsSpeedAndFacesIt) {
    mine.Input(Point(21, 13));
    // Input merely leaves a request behind; the path and the first step come with the next tick.
    EXPECT_TRUE(mine.waiting());
    match.Tick();
    // A single tick covers speed times TickSeconds, starting from x = 11.
    EXPECT_NEAR(me.GetPosition().x, 11 + me.speed.value() * match.TickSeconds, 0.01f);
    EXPECT_EQ(me.rotation.value(), 0);

    mine.Input(Point(11, 13));
    WalkToTheEnd(me);
    EXPECT_EQ(me.GetPosition(), Point(11, 13));
    // Facing back along x is 180 or -180 degrees, and both are right.
    EXPECT_EQ(std::abs(me.rotation.value()), 180);
}

TEST_F(PlayerMovementTest, EachPathOfABotIsCounted) {
    // The counter is static and keeps its value between matches, so the test compares with the
    // number before.
    const std::int32_t before = AStarCarrier::BotsReceivedPaths;
    mine.Input(Point(21, 13));
    match.Tick();
    EXPECT_EQ(AStarCarrier::BotsReceivedPaths, before);
    bots.Input(Point(21, 19));
    match.Tick();
    EXPECT_EQ(AStarCarrier::BotsReceivedPaths, before + 1);
}

TEST_F(PlayerMovementTest, ASecondOrderInTheSameTickReplacesTheFirst) {
    mine.Input(Point(21, 13));
    mine.Input(Point(5, 13));
    WalkToTheEnd(me);
    EXPECT_EQ(me.GetPosition(), Point(5, 13));
}

TEST_F(PlayerMovementTest, ABotReachesANearPointBeforeItRunsTheLatestRequest) {
    // A point 0.4 away is taken up at once, without a request, which is why nothing is waiting.
    // The two orders after it return true: they are held back, and the later one replaces the
    // earlier.
    EXPECT_FALSE(bots.Input(Point(11.4f, 19)));
    EXPECT_FALSE(bots.waiting());
    EXPECT_TRUE(bots.Input(Point(21, 19)));
    EXPECT_TRUE(bots.Input(Point(15, 15)));
    // A stop for this reason must not drop the step under way or the order held behind it.
    bots.StopMovement(StopReason::AIAgentDestroyedAction);

    // waiting() turns true when the near point is reached and the held order is finally requested.
    ASSERT_TRUE(match.RunUntil([&] { return bots.waiting(); }, 1));
    EXPECT_EQ(bot.GetPosition(), Point(11.4f, 19));
    WalkToTheEnd(bot);
    EXPECT_EQ(bot.GetPosition(), Point(15, 15));
}

TEST_F(PlayerMovementTest, ATeleportDropsEveryOrder) {
    // Leaves one order of each kind behind: a requested path, a near point being walked to, and
    // one held until that point is reached. Any survivor of the teleport would move the bot off
    // (41, 13) within the second.
    bots.Input(Point(21, 19));
    bots.Input(Point(11.4f, 19));
    EXPECT_TRUE(bots.Input(Point(15, 15))) << "it has to wait";
    bots.Teleport({41, 13});
    match.Run(1);
    EXPECT_EQ(bot.GetPosition(), Point(41, 13));
    // The line that the local player keeps for the bot must jump as a whole; a tail left behind
    // would still lie at the old place.
    EXPECT_EQ(mine.GetPosLineForPlayer(bot)->OldPosition(), Point(41, 13));
}

TEST_F(PlayerMovementTest, TheValidatorSeesEveryoneButStopsOnlyTheLocalPlayer) {
    const auto validator = std::make_shared<HalvingValidator>();
    // The validator is a static member shared by all movements, so it is set on the class and not
    // on a player.
    PlayerMovement::movementValidator = validator;
    mine.SetFinalTarget({21, 13});
    bots.SetFinalTarget({21, 19});
    match.Tick();

    // One tick with two walking players gives two calls, so the bot's step is seen as well.
    EXPECT_EQ(validator->steps, 2);
    // The local player gets the halved step while the bot keeps its full one, so he covers half
    // the bot's distance. The shortened step also ends his path, but not the bot's.
    EXPECT_NEAR(me.GetPosition().x - 11, (bot.GetPosition().x - 11) / 2, 1e-4f);
    EXPECT_FALSE(mine.followingPath());
    EXPECT_TRUE(bots.followingPath());
}

TEST_F(PlayerMovementTest, TheValidatorIsReleasedWithTheMatch) {
    PlayerMovement::movementValidator = std::make_shared<HalvingValidator>();
    // A weak pointer does not keep the validator alive, so it expires as soon as the static member
    // lets go.
    const std::weak_ptr<IMovementValidator> validator = PlayerMovement::movementValidator;
    match.level().Dispose();
    EXPECT_TRUE(validator.expired());
}

TEST_F(PlayerMovementTest, StandsWhileRecoveringOrStunnedAndAfterItsStop) {
    mine.SetFinalTarget({21, 13});
    me.Recover(1);
    // Half of the one second of recovery: the target is set, but he must not have moved yet.
    match.Run(0.5f);
    EXPECT_EQ(me.GetPosition(), Point(11, 13));

    match.Stun(bot);
    bots.Input(Point(21, 19));
    EXPECT_FALSE(bots.followingPath());

    mine.Stop();
    // Two seconds are well past the rest of the recovery, so it is Stop that keeps him in place
    // here.
    match.Run(2);
    EXPECT_EQ(me.GetPosition(), Point(11, 13));
}

TEST_F(PlayerMovementTest, TheServerSnapsToASyncedPositionThatIsFarOff) {
    // One unit off is tolerated and the local position stays at x = 11. Two units off, at x = 13,
    // is too far, and the local position jumps there.
    bot.position.value({12, 19});
    EXPECT_EQ(bots.localPosition().value(), Point(11, 19));
    bot.position.value({13, 19});
    EXPECT_EQ(bots.localPosition().value(), Point(13, 19));
}

TEST_F(PlayerMovementTest, WalksUpToUseAnAbilityUnlessToldToGoElsewhere) {
    Generator& generator = *match.level().generators().front();
    Abilities::BaseAbility& repair = *me.playerAbilities->GetAbility<Abilities::Repair>();
    // Far enough from the generator that he has to walk before the repair can begin.
    match.Place(me, generator.GetPosition() + Point(2, 3));

    mine.Input(repair, generator);
    match.Tick();
    // The stop takes away the ability he was walking to, but not the target.
    mine.StopMovement(StopReason::UsedJoystick);
    EXPECT_EQ(me.playerAbilities->CurrentAbility.value(), nullptr);
    EXPECT_FALSE(mine.CurrentTarget().value().empty());

    match.Tick();
    mine.Input(repair, generator);
    match.Tick();
    // A plain point replaces the order to repair, so no ability may start.
    mine.Input(me.GetPosition() + Point(0, 2));
    EXPECT_EQ(me.playerAbilities->CurrentAbility.value(), nullptr);

    match.Tick();
    mine.Input(repair, generator);
    // The third order is left alone, and within 5 seconds he has to arrive and make progress.
    EXPECT_TRUE(match.RunUntil([&] { return generator.repairProgress.value() > 0; }, 5));
}

TEST_F(PlayerMovementTest, OnlyAManiacBotNotesTheDoorsOnItsPath) {
    // The door at (9, 25) lies between this place and the target at (9, 29). The survivor bot is
    // sent to the same target, yet its list must stay empty.
    match.Place(match.maniac(), {9, 21});
    match.maniac().playerMovement->Input(Point(9, 29));
    bots.Input(Point(9, 29));
    match.Tick();
    ASSERT_FALSE(match.maniac().playerMovement->DoorsOnPath.empty());
    EXPECT_EQ(match.maniac().playerMovement->DoorsOnPath.front()->GetPosition(), Point(9, 25));
    EXPECT_TRUE(bots.DoorsOnPath.empty());
}

TEST(PlayerPath, ThePointAheadLiesOnThePathEvenAroundACorner) {
    PlayerPath path;
    // Without any points ahead, the answer is the position passed in.
    EXPECT_EQ(path.GetPointAfter(1, {3, 4}, Point::Empty), Point(3, 4));

    const Point points[]{{1, 2}, {5, 2}};
    path.Assign(points);
    // The way leads from (0, 0) by (1, 0) and (1, 2) to (5, 2), in legs of 1, 2 and 4. A distance
    // of 4 uses up the first two and one unit of the third, giving (2, 2), and 99 stops at the
    // end.
    const std::pair<float, Point> cases[]{
        {0, {0, 0}}, {0.5f, {0.5f, 0}}, {2, {1, 1}}, {4, {2, 2}}, {99, {5, 2}}};
    for (const auto& [distance, expected] : cases)
        EXPECT_EQ(path.GetPointAfter(distance, {0, 0}, {1, 0}), expected) << distance;
}

} // namespace
} // namespace GameCore::Common::Game
