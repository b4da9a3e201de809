/*
 * Covers what a player object keeps about itself: its condition, notifications, screams,
 * footprints, recovery and the actors that heal it. Most tests change one survivor or the maniac
 * through the match or a direct call, let time run and read the reactive values. Limits in time
 * are tested from both sides, with one run ending shortly before them and a second one passing
 * them.
 */
#include "simulation/players/PlayerObject.h"

#include "config/Config.h"
#include "engine/core/Make.h"
#include "reactive/operators/Map.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/Anchor.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/Step.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

std::shared_ptr<MinimapNotification> CompassTo(const PlayerObject& target) {
    auto compass = std::make_shared<MinimapNotification>();
    // The marker shares the target's position cell instead of copying its value, so it follows the
    // target, and two compasses to the same player can be recognised as the same marker.
    compass->position = Shared(target.position);
    return compass;
}

struct PlayerObjectTest : ::testing::Test {
    Testing::TestMatch match;
    PlayerObject& survivor = match.survivor();
    PlayerObject& maniac = match.maniac();
};

TEST_F(PlayerObjectTest, ItsConditionIsTheLargestThatAnEffectClaims) {
    match.Wound(survivor);
    EXPECT_TRUE(survivor.isWounded->value());
    match.Stun(survivor);
    EXPECT_EQ(survivor.state.value(), PlayerState::Stunned);
    // A stunned survivor still counts as active; only the lock below ends that.
    EXPECT_TRUE(survivor.isActive->value());
    match.LockUp(survivor);
    EXPECT_EQ(survivor.state.value(), PlayerState::Locked);
    // The lock hides the lesser conditions: the survivor was wounded and stunned before, but
    // neither shows while it is locked.
    EXPECT_FALSE(survivor.isActive->value() || survivor.isWounded->value() || survivor.stunned.value());
    EXPECT_TRUE(survivor.isAlive->value());

    const std::vector any{PlayerState::Dead, PlayerState::Locked};
    EXPECT_TRUE(survivor.CheckState(any));
    EXPECT_FALSE(maniac.CheckState(any));
    // An empty list matches no state.
    EXPECT_FALSE(survivor.CheckState(std::vector<PlayerState>()));
}

TEST_F(PlayerObjectTest, ASecondNotificationOfTheSameMarkerOnlyRenewsItsTime) {
    maniac.SendNotification(MinimapNotification::At({1, 2}, MinimapEvent::Gate, ""), 1);
    maniac.SendNotification(MinimapNotification::At({1, 2}, MinimapEvent::Gate, ""), 4);
    maniac.SendNotification(CompassTo(survivor));
    maniac.SendNotification(CompassTo(survivor));
    // Four calls leave two markers, one for the gate and one for the compass. The gate's marker
    // has taken the later time of 4.
    ASSERT_EQ(maniac.notifications.size(), 2u);
    EXPECT_EQ(maniac.notifications[0]->time, 4);

    // Each of these differs from the markers already there in one respect, the position, the event
    // or the target, so all three are added: 2 + 3 = 5.
    maniac.SendNotification(MinimapNotification::At({1, 3}, MinimapEvent::Gate, ""));
    maniac.SendNotification(MinimapNotification::At({1, 2}, MinimapEvent::Explode, ""));
    maniac.SendNotification(CompassTo(match.survivor(1)));
    EXPECT_EQ(maniac.notifications.size(), 5u);
}

TEST_F(PlayerObjectTest, ANotificationRunsOutAfterItsDelayAndItsTime) {
    const auto compass = CompassTo(maniac);
    compass->delay = 1;
    survivor.SendNotification(compass, 2);
    // The delay of 1 comes on top of the time of 2, so the marker is still there at 2.8 seconds
    // and gone at 3.2.
    match.Run(2.8f);
    EXPECT_EQ(survivor.notifications.size(), 1u);
    match.Run(0.4f);
    EXPECT_EQ(survivor.notifications.size(), 0u);
}

TEST_F(PlayerObjectTest, AMarkersDistanceFallsIntoTheFirstBandAboveIt) {
    // A band excludes its upper limit: 4.9 is Disabled, but 5 is already Near, and 20 is Mid.
    for (const auto& [distance, band] :
         {std::pair{4.9f, "Disabled"},
          {5, "Near"},
          {19.9f, "Near"},
          {20, "Mid"},
          {50, "Far"},
          {250, "Far"}}) {
        const auto marker = MinimapNotification::At(survivor.GetPosition() + Point(0, distance), {}, "");
        EXPECT_EQ(marker->GetMinimapDistanceCell(survivor)->ToString(), band) << distance;
        // The marker lies straight along y from the survivor, and angles are counted in degrees
        // from the x axis.
        EXPECT_FLOAT_EQ(marker->GetDirectionCell(survivor)->value(), 90);
    }
}

TEST_F(PlayerObjectTest, ScreamsWhereAnotherIsHurt) {
    std::vector<Scream> screams;
    survivor.screamStream.Listen([&](const Scream& scream) { screams.push_back(scream); })
        .AddTo(maniac.tails);
    survivor.CheckPlayerHurt(maniac);
    ASSERT_EQ(screams.size(), 1u);
    // The scream belongs to the survivor who notices the hurt, but its position is that of the
    // hurt player.
    EXPECT_EQ(screams[0].player, &survivor);
    EXPECT_EQ(screams[0].type, ScreamType::Pain);
    EXPECT_EQ(screams[0].position, maniac.GetPosition());
}

TEST_F(PlayerObjectTest, CanBeKilledInACageWhereverItIs) {
    match.LockUp(match.survivor(1));
    // The three players cover different starts: one never caged, one whose cage has full free
    // progress, and the maniac, on whom the call must have no effect.
    match.survivor(1).LockedInCage.value()->freeProgress.value(1);
    for (PlayerObject* player : {&survivor, &match.survivor(1), &maniac}) player->KillAndPlaceInCage();
    match.Tick();
    for (const PlayerObject* dead : {&survivor, &match.survivor(1)}) {
        EXPECT_TRUE(dead->isDead->value());
        EXPECT_TRUE(dead->LockedInCage.value());
    }
    EXPECT_EQ(maniac.state.value(), PlayerState::Normal);
}

TEST_F(PlayerObjectTest, TakesItsRoundTripTimeFromItsPingGetter) {
    // Without a getter the round trip time stays 0.
    survivor.OnPingChanged();
    EXPECT_EQ(survivor.playerRelay->RTT.value(), 0u);
    survivor.PingGetter = [] { return 70; };
    survivor.OnPingChanged();
    EXPECT_EQ(survivor.playerRelay->RTT.value(), 70u);
    match.level().Dispose();
    // Nothing is expected of the value here; the call only has to return once the level is
    // disposed.
    survivor.OnPingChanged();
}

TEST_F(PlayerObjectTest, HasTheHealsOnItAndTheirCosts) {
    // Both kinds of heal go through the same AddActor; the property decides which of the two lists
    // takes the actor.
    survivor.AddActor(match.survivor(1), CharacterPropertyEnum::heal);
    survivor.AddActor(survivor, CharacterPropertyEnum::heal_self);
    EXPECT_EQ(survivor.healActors()[0].Player, &match.survivor(1));
    EXPECT_EQ(survivor.healSelfActors()[0].Player, &survivor);
    for (const auto& [cost, property] :
         {std::pair{PlayerObject::healCost(), CharacterPropertyEnum::heal},
          {PlayerObject::healSelfCost(), CharacterPropertyEnum::heal_self},
          {Gate::cost(), CharacterPropertyEnum::open_gate},
          {Generator::cost(), CharacterPropertyEnum::repair}}) {
        EXPECT_EQ(cost, Config::Inst().CharacterProperties[property].cost);
    }
}

TEST_F(PlayerObjectTest, AThrowIsDescribedByItsItemAndItsEnds) {
    const ThrowInfo atNobody{.model = "Spear", .explosion = true, .from = &maniac};
    // The missing target leaves the text empty after "to: " instead of failing.
    EXPECT_EQ(ToText(atNobody), "\"Spear\", explosion: True, from: PlayerObject-5, to: ");
}

TEST_F(PlayerObjectTest, KeepsAFootprintForItsTime) {
    for (const float time : {0.0f, 1.0f, 2.0f}) {
        const auto step = Engine::Make<Step>();
        step->time = time;
        maniac.AddStep(step);
    }
    // The footprint with time 0 is never kept. Of the other two, the one with time 1 is gone after
    // 1.5 seconds.
    EXPECT_EQ(maniac.steps.size(), 2u);
    match.Run(1.5f);
    EXPECT_EQ(maniac.steps.size(), 1u);
}

TEST_F(PlayerObjectTest, TheLongerRecoveryHolds) {
    maniac.Recover(3);
    // The shorter recovery neither cuts the first one to 2 seconds nor extends it to 5: it ends at
    // 3.
    maniac.Recover(2);
    match.Run(2.9f);
    EXPECT_TRUE(maniac.isRecovering());
    match.Run(0.2f);
    EXPECT_FALSE(maniac.isRecovering());
}

TEST_F(PlayerObjectTest, StopsExpectingAStunAfterThreeSeconds) {
    // The second round shows that the three seconds start afresh each time the flag is set.
    for (int round = 0; round < 2; ++round) {
        survivor.expectingBeStunned.value(true);
        match.Run(2.8f);
        EXPECT_TRUE(survivor.expectingBeStunned.value());
        match.Run(0.5f);
        EXPECT_FALSE(survivor.expectingBeStunned.value());
    }
}

TEST_F(PlayerObjectTest, ShowsItsBotsActionWithASurvivorsRole) {
    EXPECT_EQ(survivor.aiAction.value().str(), "");
    survivor.playerData()->aiRole = AIRole::Engineer;
    survivor.playerAI->CurrentActionName.value(Engine::Text(std::string("AI_MoveGenerator")));
    maniac.playerAI->CurrentActionName.value(Engine::Text(std::string("AI_GoToSurvivor")));
    // The "AI_" in front is dropped. The survivor gets the number of its role instead, while the
    // maniac's action stands alone.
    EXPECT_EQ(survivor.aiAction.value().str(), "3_MoveGenerator");
    EXPECT_EQ(maniac.aiAction.value().str(), "GoToSurvivor");
}

TEST_F(PlayerObjectTest, AnAnchorNoticesThatItStaysInPlace) {
    const Point start = survivor.GetPosition();
    // Goes inactive after five seconds without a move of at least two units.
    const Anchor anchor(survivor, 5, 2);
    match.Run(4);
    // This move is just long enough to restart the count at second 4, so only one second has
    // passed when the anchor is checked below.
    match.Place(survivor, start + Point(2, 0));
    match.Run(1);
    EXPECT_TRUE(anchor.Active().value());

    // Only half a unit from the last spot, so the count goes on: 1 + 4 seconds reach the five.
    match.Place(survivor, start + Point(2.5f, 0));
    match.Run(4);
    EXPECT_FALSE(anchor.Active().value());
}

} // namespace
} // namespace GameCore::Data
