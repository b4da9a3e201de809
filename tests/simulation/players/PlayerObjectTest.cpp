#include "simulation/players/PlayerObject.h"

#include "engine/core/Make.h"
#include "reactive/operators/Map.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/players/Anchor.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/Step.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

std::shared_ptr<MinimapNotification> CompassTo(const PlayerObject& target) {
    auto compass = std::make_shared<MinimapNotification>();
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
    EXPECT_TRUE(survivor.isActive->value());
    match.LockUp(survivor);
    EXPECT_EQ(survivor.state.value(), PlayerState::Locked);
    EXPECT_FALSE(survivor.isActive->value() || survivor.isWounded->value() || survivor.stunned.value());
    EXPECT_TRUE(survivor.isAlive->value());
}

TEST_F(PlayerObjectTest, ASecondNotificationOfTheSameMarkerOnlyRenewsItsTime) {
    maniac.SendNotification(MinimapNotification::At({1, 2}, MinimapEvent::Gate, ""), 1);
    maniac.SendNotification(MinimapNotification::At({1, 2}, MinimapEvent::Gate, ""), 4);
    maniac.SendNotification(CompassTo(survivor));
    maniac.SendNotification(CompassTo(survivor));
    ASSERT_EQ(maniac.notifications.size(), 2u);
    EXPECT_EQ(maniac.notifications[0]->time, 4);

    maniac.SendNotification(MinimapNotification::At({1, 3}, MinimapEvent::Gate, ""));
    maniac.SendNotification(MinimapNotification::At({1, 2}, MinimapEvent::Explode, ""));
    maniac.SendNotification(CompassTo(match.survivor(1)));
    EXPECT_EQ(maniac.notifications.size(), 5u);
}

TEST_F(PlayerObjectTest, ANotificationRunsOutAfterItsDelayAndItsTime) {
    const auto compass = CompassTo(maniac);
    compass->delay = 1;
    survivor.SendNotification(compass, 2);
    match.Run(2.8f);
    EXPECT_EQ(survivor.notifications.size(), 1u);
    match.Run(0.4f);
    EXPECT_EQ(survivor.notifications.size(), 0u);
}

TEST_F(PlayerObjectTest, AMarkersDistanceFallsIntoTheFirstBandAboveIt) {
    using enum MinimapDistance;
    for (const auto& [distance, band] :
         {std::pair{4.9f, Disabled}, {5, Near}, {19.9f, Near}, {20, Mid}, {50, Far}, {250, Far}}) {
        const auto marker = MinimapNotification::At(survivor.GetPosition() + Point(0, distance), {}, "");
        EXPECT_EQ(BandOf(marker->GetDistanceCell(survivor)->value()), band) << distance;
        EXPECT_FLOAT_EQ(marker->GetDirectionCell(survivor)->value(), 90);
    }
}

TEST_F(PlayerObjectTest, KeepsAFootprintForItsTime) {
    for (const float time : {0.0f, 1.0f, 2.0f}) {
        const auto step = Engine::Make<Step>();
        step->time = time;
        maniac.AddStep(step);
    }
    EXPECT_EQ(maniac.steps.size(), 2u);
    match.Run(1.5f);
    EXPECT_EQ(maniac.steps.size(), 1u);
}

TEST_F(PlayerObjectTest, TheLongerRecoveryHolds) {
    maniac.Recover(3);
    maniac.Recover(2);
    match.Run(2.9f);
    EXPECT_TRUE(maniac.isRecovering());
    match.Run(0.2f);
    EXPECT_FALSE(maniac.isRecovering());
}

TEST_F(PlayerObjectTest, StopsExpectingAStunAfterThreeSeconds) {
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
    EXPECT_EQ(survivor.aiAction.value().str(), "3_MoveGenerator");
    EXPECT_EQ(maniac.aiAction.value().str(), "GoToSurvivor");
}

TEST_F(PlayerObjectTest, AnAnchorNoticesThatItStaysInPlace) {
    const Point start = survivor.GetPosition();
    const Anchor anchor(survivor, 5, 2);
    match.Run(4);
    match.Place(survivor, start + Point(2, 0));
    match.Run(1);
    EXPECT_TRUE(anchor.Active().value());

    match.Place(survivor, start + Point(2.5f, 0));
    match.Run(4);
    EXPECT_FALSE(anchor.Active().value());
}

} // namespace
} // namespace GameCore::Data
