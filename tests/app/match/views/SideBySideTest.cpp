/*
 * Checks that the figures of players who share one position are drawn apart while their simulated
 * positions stay the same. The tests put players on one spot, let the match run, and compare where
 * a model is drawn with where the simulation has its player. Stepping aside takes time, so a run
 * comes before the distances are measured. Several tests first assert that a figure stands aside,
 * since their later checks would prove nothing otherwise.
 */
#include "app/match/views/SideBySide.h"

#include "app/common/kit/layout/UIFollowTarget.h"
#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/views/StepController.h"
#include "app/match/views/ViewFixture.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/templates/Template.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/Step.h"

namespace GameCore {
namespace {

using Engine::Vector3;
using Tools::Point;
using namespace Common::Game::Effects;

class SideBySideTest : public ViewFixture {
protected:
    static Point DrawnAt(const Data::PlayerObject& player) {
        return Point::FromScene(ModelOf(player).animator->transform().position());
    }
    // Zero means that the figure is drawn exactly at its simulated position.
    static float Aside(const Data::PlayerObject& player) { return player.Distance(DrawnAt(player)); }
    // Next to the maniac the player no longer crowds the spot he left.
    void SendAway(Data::PlayerObject& player) { PlaceNear(player, maniac().GetPosition()); }
};

TEST_F(SideBySideTest, SurvivorsInOnePlaceStepAsideAndDriftBackOnceAlone) {
    EnterMatch();
    const Point place = me().GetPosition();
    SendAway(me());
    Place(mate(0), place);
    mate(1).playerEffects->StartEffect<WoundedEffect>(Endless);
    Place(mate(1), place);
    // Taken before the first frame: that frame may move the figure by less than 0.03, though a
    // second later the two stand over 0.7 apart.
    const Point before = DrawnAt(mate(0));
    ui.Frame();
    EXPECT_LT(before.Distance(DrawnAt(mate(0))), 0.03f) << "nobody jumps";
    Run(1);
    EXPECT_GT(DrawnAt(mate(0)).Distance(DrawnAt(mate(1))), 0.7f);
    EXPECT_EQ(mate(0).GetPosition(), place);
    EXPECT_EQ(mate(1).GetPosition(), place);

    const auto there = DrawnAt(mate(0));
    ui.Frame();
    EXPECT_LT(there.Distance(DrawnAt(mate(0))), 0.005f) << "they stand still";

    SendAway(mate(1));
    Run(1);
    EXPECT_EQ(Aside(mate(0)), 0);
}

TEST_F(SideBySideTest, ThePlayersOwnFigureStaysAndTheOthersMakeRoom) {
    EnterMatch();
    for (int i = 0; i < 3; ++i) Place(mate(i), me().GetPosition());
    Run(1);
    EXPECT_EQ(Aside(me()), 0);
    for (int i = 0; i < 3; ++i) EXPECT_GT(me().Distance(DrawnAt(mate(i))), 0.5f);
}

TEST_F(SideBySideTest, NobodyMakesRoomForOneWhoLiesOrIsOutOfSight) {
    EnterMatch({.role = Data::Role::Maniac});
    const Point place = mate(0).GetPosition();
    Place(mate(1), place);
    Run(1);
    ASSERT_GT(Aside(mate(0)), 0.3f);

    // The effect lasts 2 seconds: the first run ends within it, the second ends at 3 seconds, when
    // the others must make room again.
    mate(1).playerEffects->StartEffect<InvisibilityEffect>(2);
    Run(1);
    EXPECT_EQ(Aside(mate(0)), 0) << "this would betray him";
    EXPECT_EQ(Aside(mate(1)), 0);
    Run(2);
    EXPECT_GT(Aside(mate(0)), 0.3f);

    Stun(mate(1));
    Run(1);
    EXPECT_EQ(Aside(mate(0)), 0);
    EXPECT_EQ(Aside(mate(1)), 0);
}

TEST_F(SideBySideTest, NoFigureEntersAWall) {
    EnterMatch();
    const Point place = me().GetPosition();
    SendAway(me());
    const Vector3 right = LevelController::instance()->cameraController->dynamicCamera->transform().right();
    const auto wall =
        Engine::Template::Parse(R"(<BoxShape size="0.2 6 20" turn="0 135 0" layer="Walls"/>)").Instantiate();
    wall->transform().position(place.ToScene() + right * 0.5f);
    for (int i = 0; i < 3; ++i) Place(mate(i), place);
    Run(1);
    for (int i = 0; i < 3; ++i) {
        // Along the camera's right the wall stands 0.5 from the shared spot, so a result above 0.4
        // lets a figure come less than 0.1 closer to it.
        const Vector3 toWall = wall->transform().position() - DrawnAt(mate(i)).ToScene();
        EXPECT_GT(Vector3::Dot(toWall, right), 0.4f);
        for (int other = 0; other < i; ++other)
            EXPECT_GT(DrawnAt(mate(i)).Distance(DrawnAt(mate(other))), 0.5f);
    }
}

TEST_F(SideBySideTest, SightAndFootprintsStayWhereTheSimulationHasThem) {
    EnterMatch();
    const Point place = me().GetPosition() + Point(2, 2);
    Place(mate(0), place);
    Place(mate(1), place);
    Run(1);
    ASSERT_GT(Aside(mate(0)), 0.3f);

    const Vector3 from = AnimationController::GetHead(me())->transform().position();
    const Vector3 to = AnimationController::GetHead(mate(0))->transform().position();
    const auto post = Engine::Template::Parse(R"(<BoxShape size="0.1 6 0.1" layer="Walls"/>)").Instantiate();
    // The post cuts the line between the drawn heads, so the plain raycast fails, while the
    // visibility check goes by the simulated positions and still succeeds.
    post->transform().position((from + to) / 2);
    ui.Frame();
    EXPECT_FALSE(GeomUtils::BasicRaycast(from, to, {"Walls"}));
    EXPECT_TRUE(GeomUtils::IsTargetVisible(me(), mate(0), 0, {"Walls"}));

    Point footprint;
    ConnectionCollector connections;
    LevelController::instance()
        ->steps.Listen([&](const std::shared_ptr<Data::Step>& step) { footprint = step->position; })
        .AddTo(connections);
    ModelOf(mate(0)).animator->object()->Get<StepController>()->Step(1);
    // The stepping figure was more than 0.3 aside, so a footprint within 0.25 of the place can't
    // come from the drawn position.
    EXPECT_LT(footprint.Distance(place), 0.25f);
}

TEST_F(SideBySideTest, WhatBelongsToTheFigureGoesWithIt) {
    EnterMatch();
    Place(mate(0), me().GetPosition());
    mate(0).damageStream.Send(Data::DamageType::Blood);
    Run(0.6f);
    ASSERT_GT(Aside(mate(0)), 0.4f);
    const Vector3 drawn = ModelOf(mate(0)).animator->transform().position();
    EXPECT_EQ(PartOf(mate(0), "Blood")->transform().position(), drawn);
    const Engine::Transform& tag = NameTagOf(mate(0))->transform();
    // The drawn position is converted to the tag's own coordinates before the comparison, which
    // leaves a tolerance of 1.
    EXPECT_NEAR(tag.localPosition().x, UI::UIFollowTarget::GetActualPosition(drawn, tag).x, 1);
}

} // namespace
} // namespace GameCore
