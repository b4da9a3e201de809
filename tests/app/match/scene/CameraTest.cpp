/*
 * Checks where the match camera looks and what it hides or tints. OffCentre projects a player's
 * chest to the screen, which lets the tests tell a camera that has arrived from one still gliding.
 * Other tests switch the rig away from its classic set-up, lay a roof over the player, or bring
 * the maniac close.
 */
#include "engine/scene/rendering/Camera.h"

#include "app/MatchFixture.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/scene/camera/ColorAnimation.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Template.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {
namespace {

class CameraTest : public MatchFixture {
protected:
    static CameraController& rig() { return *LevelController::instance()->cameraController; }

    /// How far from the middle of the screen the player's chest is shown, in screen sizes.
    static float OffCentre(const Data::PlayerObject& player) {
        const Engine::Vector3 chest = ViewOf(player).transform().position() + Engine::Vector3::Up;
        const Engine::Vector3 shown = Engine::Camera::Main()->WorldToViewportPoint(chest);
        return std::hypot(shown.x - 0.5f, shown.y - 0.5f);
    }
};

TEST_F(CameraTest, StartsOnTheLocalPlayerAndGlidesToAnother) {
    StartForMatches();
    ui.ResizeScreen({1440, 720});
    EnterMatch({.skipCountdown = false});
    // The view keeps a width of 19.2, so at 1440 by 720 its height is 19.2 * 720 / 1440 = 9.6.
    EXPECT_FLOAT_EQ(Engine::Camera::Main()->fieldOfView, 9.6f);
    ui.Wait(0.6);
    EXPECT_LT(OffCentre(me()), 0.01f);

    LevelController::instance()->ShowNextPlayer(Data::Role::Maniac, true);
    ui.Frame();
    // After one frame the camera must still be on its way; a jump straight to the maniac would
    // fail here.
    EXPECT_GT(OffCentre(maniac()), 0.5f);
    ui.Wait(2);
    EXPECT_LT(OffCentre(maniac()), 0.01f);
}

TEST_F(CameraTest, ShowsTheSameWidthAfterAResize) {
    EnterMatch();
    for (const Engine::Vector2 screen : {Engine::Vector2{1680, 720}, {960, 720}}) {
        ui.ResizeScreen(screen);
        // For 1680 by 720 this gives about 8.23, and for 960 by 720 it gives 14.4.
        EXPECT_FLOAT_EQ(Engine::Camera::Main()->fieldOfView, 19.2f * screen.y / screen.x);
    }
}

TEST_F(CameraTest, TheOtherSetUpsFollowFromBehindAndFromInsideACage) {
    EnterMatch();
    const auto distance = [] {
        return rig().dynamicCamera->transform().position().Distance(ViewOf(me()).transform().position());
    };
    rig().alwaysClassic = false;
    ui.Wait(3);
    // The directions are compared by their dot product: above 0.8 the camera looks within about 37
    // degrees of where the player faces, so it stands behind.
    EXPECT_GT(
        Engine::Vector3::Dot(rig().dynamicCamera->transform().forward(), ViewOf(me()).transform().forward()),
        0.8f);
    EXPECT_GT(distance(), 40);

    LockUp(me());
    ui.Wait(2);
    EXPECT_LT(distance(), 2);
}

TEST_F(CameraTest, ARoofVanishesOnlyWhileItHidesTheShownPlayer) {
    EnterLoading();
    // Made during loading, before the level has a local player, and parked far below the ground
    // until the test moves it.
    const auto roof =
        Engine::Template::Parse(R"(<Box size="8 0.2 8" tag="Roof" with="BoxShape" at="0 -50 0"/>)")
            .Instantiate();
    const auto solid = roof->Get<Engine::Solid>();
    ui.WaitUntil([] { return LevelController::me() != nullptr; });

    roof->transform().position((me().GetPosition() + Tools::Point(5, 0)).ToScene(0.2f));
    ui.Wait(1.5);
    EXPECT_TRUE(solid->enabled()) << "it lies behind the player";

    roof->transform().position(me().GetPosition().ToScene(3));
    ui.Wait(1.5);
    // The roof is switched off altogether here, not just made fainter.
    EXPECT_FALSE(solid->enabled());

    LevelController::instance()->ShowNextPlayer(Data::Role::Maniac, true);
    ui.Wait(1.5);
    EXPECT_TRUE(solid->enabled());
    // Being enabled again is not enough: the roof must also have regained its full opacity.
    EXPECT_EQ(solid->material.alpha, 1);
}

TEST_F(CameraTest, FearReddensOnlyTheLocalSurvivor) {
    EnterMatch();
    const auto redness = [](const Data::PlayerObject& player) {
        return ViewOf(player).object()->Find<Engine::Solid>()->material.overlay.a;
    };
    const float whileFar = redness(me());
    PlaceNear(maniac(), me().GetPosition() + Tools::Point(3, 0));
    // Compared with the value from before the maniac came near, so some redness at a distance is
    // allowed for the local player, but none at all for the mate.
    EXPECT_GT(redness(me()), whileFar + 0.1f);
    EXPECT_EQ(redness(mate()), 0);

    EXPECT_FLOAT_EQ(ColorAnimation::AlphaOf(0.25f), 0.12f);
    // Not proportional to the input: three times 0.12 would be 0.36.
    EXPECT_FLOAT_EQ(ColorAnimation::AlphaOf(0.75f), 0.38f);
}

} // namespace
} // namespace GameCore
