/*
 * Plays matches with simulated fingers and keys and checks where the player ends up on the map.
 * Input goes to the engine, frames run through ui, and the position is then read back from the
 * simulation, not from the figure on the screen. Map and screen lie at an angle to each other, so
 * OnScreen and ScreenUp translate between them. Tests that depend on timing set ui.frameSeconds
 * and repeat at several frame rates.
 */
#include "engine/scene/Input.h"

#include "app/MatchFixture.h"
#include "app/common/flow/SettingsController.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/bottom/UIJoyStick.h"
#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/math/Mathf.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/templates/Template.h"
#include "messages/events.pb.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore {
namespace {

using Engine::Vector2;
using Tools::Point;

class InputTest : public MatchFixture {
protected:
    // The point is first raised to the height that the raycast finds there, since the camera
    // projects a scene position and not a flat map point. The depth of the result is dropped.
    static Vector2 OnScreen(Point point) {
        const Engine::Vector3 shown =
            Engine::Camera::Main()->WorldToScreenPoint(GeomUtils::HeightRaycast(point, point));
        return {shown.x, shown.y};
    }

    /// Holds a finger at one point of the screen, after it has come down on another.
    void Touch(Vector2 down, Vector2 held, double seconds) {
        Engine::Input& input = Engine::Input::Current();
        input.Press(0, down);
        // This frame lets the game see the press at its first point. Without it, press and move
        // would fall into the same frame and the finger would seem to have come down where it is
        // held.
        ui.Frame();
        input.Move(0, held);
        ui.Wait(seconds);
        input.Release(0, held);
        // The release also needs frames to take effect before the caller looks at the result.
        ui.Wait(0.04);
    }

    // The direction is one of the screen: {0, 1} pulls the stick 150 units up from its centre and
    // {1, 0} pulls it to the right.
    void Steer(Vector2 direction, double seconds) {
        const Vector2 base = ui.Reach(UI::UIMap::inst()->joystick->object());
        Touch(base, base + direction * 150, seconds);
    }

    /// The direction on the map in which the screen's top lies.
    static Point ScreenUp() {
        // The camera looks down at a slant, so its forward axis gets shorter when it is laid flat
        // on the map. Normalizing makes a factor such as 2 mean two units of the map.
        return Point::FromScene(Engine::Camera::Main()->transform().forward()).Normalize();
    }
};

TEST_F(InputTest, TheJoystickWalksAsTheScreenShowsItButNotDuringTheCountdown) {
    EnterMatch({.skipCountdown = false});
    const Point spawn = me().GetPosition();
    ui.Wait(0.6);
    // The key goes down and up again within the countdown, so the position must stay exactly the
    // same. The later wait of 4 seconds lets the countdown run out before the stick is tried.
    Engine::Input::Current().PressKey(Engine::Key::Up);
    ui.Wait(1);
    Engine::Input::Current().ReleaseKey(Engine::Key::Up);
    EXPECT_EQ(me().GetPosition(), spawn);
    ui.Wait(4);

    for (const Vector2 direction : {Vector2{0, 1}, {1, 0}, {-1, 0}}) {
        Place(me(), spawn);
        Steer(direction, 0.2);
        const Point stop = me().GetPosition();
        // Both points are projected, because the promise concerns the way seen on the screen. A
        // product above 0.95 allows about 18 degrees of deviation.
        EXPECT_GT(Vector2::Dot((OnScreen(stop) - OnScreen(spawn)).Normalized(), direction), 0.95f);
        ui.Wait(0.3);
        EXPECT_EQ(me().GetPosition(), stop);
    }
}

TEST_F(InputTest, TheMovementKeysRestWhileTheQuitDialogIsOpen) {
    EnterMatch();
    const Point spawn = me().GetPosition();
    ui.PressBack();
    ui.WaitFor("Popups/dialogs/SimpleDialog");
    // The key is not released again in this test. Once the dialog is closed, the same held key has
    // to move the player.
    Engine::Input::Current().PressKey(Engine::Key::Up);
    ui.Wait(1);
    EXPECT_EQ(me().GetPosition(), spawn);
    ui.TapText("Stay");
    ui.Wait(1);
    EXPECT_NE(me().GetPosition(), spawn);
}

TEST_F(InputTest, AfterASecondThePlayerWalksWhereTheStickPointsAtAnyFrameRate) {
    EnterMatch();
    Place(me(), {200, 200}); // off the map, where nothing is in the way
    const Vector2 base = ui.Reach(UI::UIMap::inst()->joystick->object());
    Engine::Input::Current().Press(0, base);
    float direction = 0; // clockwise from the screen's top
    for (const int rate : {30, 60, 165}) {
        ui.frameSeconds = 1. / rate;
        for (const float turn : {20.f, 45.f, 90.f, -135.f, 172.f, 180.f}) {
            // The turns add up to 20, 65, 155, 20, 192 and 372 degrees, and the next frame rate
            // goes on from there. The sum may pass 360, since the comparison below uses the
            // difference of angles.
            direction += turn;
            const Point stick = Point::FromAngle(direction);
            // Swapping the coordinates turns an angle counted from the x axis into one counted
            // from the top, so that 0 pulls the stick straight up.
            Engine::Input::Current().Move(0, base + Vector2{stick.y, stick.x} * 150);
            ui.Wait(1);
            // The second before this is for turning. Then a single frame's step is measured, so
            // the curve walked during the turn does not enter the result.
            const Point from = me().GetPosition();
            ui.Frame();
            const float walked = from.Direction(me().GetPosition());
            EXPECT_NEAR(Engine::Mathf::DeltaAngle(ScreenUp().Rotate(direction).Direction(), walked), 0, 2)
                << "after a turn of " << turn << " at " << rate;
        }
    }
}

TEST_F(InputTest, AWallStopsThePlayerAndItsCharacterAlike) {
    EnterMatch();
    const Point spawn = me().GetPosition();
    const auto wall =
        Engine::Template::Parse(R"(<BoxShape size="20 6 0.2" turn="0 135 0" layer="Walls"/>)").Instantiate();
    // The wall's centre is one unit ahead on the screen's upward line, and the wall is turned to
    // stand across it. The player has to stop between 0.4 and 0.7 units from the start, short of
    // the wall.
    wall->transform().position((spawn + ScreenUp()).ToScene());
    Steer({0, 1}, 1);
    EXPECT_NEAR(me().Distance(spawn), 0.55f, 0.15f);
    // The simulated player and its figure must stop together. A figure held back alone would leave
    // the two apart.
    EXPECT_LT(me().Distance(Point::FromScene(ViewOf(me()).transform().position())), 0.01f);
}

// The parameter is the number of frames per second.
class WayOutTest : public InputTest, public testing::WithParamInterface<int> {};

TEST_P(WayOutTest, ASurvivorWhoWalksThroughAnOpenGateEscapesButNotThroughAClosedOne) {
    EnterMatch();
    ui.frameSeconds = 1. / GetParam();
    Data::Gate& gate = *level().gates().front();
    const Point outward = (gate.exit()->GetPosition() - gate.GetPosition()).Normalize();
    // Two units on the inner side of the gate, so that walking outward leads through it.
    PlaceNear(me(), gate.GetPosition() - outward * 2);
    ui.Wait(1);
    // The stick takes a direction of the screen, not of the map. Rotating by -135 degrees and
    // negating y converts one into the other for the camera's heading in the match.
    const Point along = outward.Rotate(-135);
    Steer({along.x, -along.y}, 1.5);
    EXPECT_FALSE(me().IsBetweenSomeGateAndExit());

    PowerOn();
    gate.openProgress.value(1);
    ui.Wait(4);
    Steer({along.x, -along.y}, 1.5);
    // The escape ends the match without a call to quit, and the result is read after the teardown.
    WaitForTeardown();
    EXPECT_TRUE(LevelController::gameResult().win());
}

INSTANTIATE_TEST_SUITE_P(FramesPerSecond, WayOutTest, testing::Values(50, 165));

TEST_F(InputTest, ATapOnTheGroundWalksThereButAPressThatBeginsOnTheHudDoesNot) {
    StartForMatches();
    // Set before the match is entered, so that the match begins with touch control.
    SettingsController::controlType(ControlType::Touch);
    EnterMatch();
    const Point spawn = me().GetPosition();
    const Point goal = Point::FromScene(GeomUtils::HeightRaycast(spawn + ScreenUp() * 2));

    // The finger comes down on the button and slides to the goal before it is lifted. Where the
    // press began decides, not where it ended.
    Touch(ui.Reach(ui.Find("btnExit")), OnScreen(goal), 0.5);
    EXPECT_EQ(me().GetPosition(), spawn);

    Touch(OnScreen(goal), OnScreen(goal), 0);
    ui.Wait(3);
    EXPECT_LT(me().Distance(goal), 0.3f);
}

TEST_F(InputTest, TapsLeadThroughAnOpenGateToTheExit) {
    StartForMatches();
    SettingsController::controlType(ControlType::Touch);
    EnterMatch();
    Data::Gate& gate = *level().gates().front();
    const Point exit = gate.exit()->GetPosition();
    PlaceNear(me(), gate.GetAnchor(me()));
    PowerOn();
    gate.openProgress.value(1);
    ui.Wait(4);
    // Each tap aims 2.5 units further towards the exit. The controller's player is tested before
    // me() is used, because the escape can end the match, and with it the player, between two
    // taps.
    for (int tap = 0; tap < 8 && LevelController::me() && !me().isEscaped->value(); ++tap) {
        const Vector2 ahead = OnScreen(me().GetPosition() + (exit - me().GetPosition()).SetLength(2.5f));
        Touch(ahead, ahead, 0);
        ui.Wait(1);
    }
    WaitForTeardown();
    EXPECT_TRUE(LevelController::gameResult().win());
}

} // namespace
} // namespace GameCore
