/*
 * Drives the lower part of the match HUD with simulated input and checks how it follows the
 * simulation. Most tests enter a match through HudFixture, then either tap widgets or change the
 * player's data directly, let time pass and read the widgets back by path. The waits are part of
 * the checks, since item slots, cooldowns and observer switches take effect over time.
 * JoystickTest differs: it shows the joystick prefab alone, without a match.
 */
#include "app/match/hud/HudFixture.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/bottom/Heartbeat.h"
#include "app/match/hud/bottom/UIJoyStick.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/Input.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/WidgetFixture.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/Cage.h"

namespace GameCore::UI {
namespace {

using BottomLineTest = HudFixture;
using Engine::Vector2;

TEST_F(BottomLineTest, TheJoystickJumpsToThePressAndReportsTheClampedOffset) {
    EnterMatch();
    const auto stick = UIMap::inst()->joystick;
    const auto root = Engine::UIRoot::Current();
    // A lambda, so that the position is read anew at each check. It is turned into screen
    // coordinates, the same as those of the presses.
    const auto base = [&] { return root->WorldToScreen(ui.Find("joystick/base")->transform().position()); };
    const Vector2 rest = base();
    const Vector2 press = rest + Vector2{40, 30};
    Engine::Input& input = Engine::Input::Current();

    input.Press(0, press);
    ui.Frame();
    EXPECT_LT(base().Distance(press), 0.1f);
    // Drags are in UI units and 100 of them are a full deflection: {30, 40} gives {0.3, 0.4},
    // while {250, 0} would give 2.5 and is clamped to 1.
    for (const auto& [drag, output] :
         {std::pair<Vector2, Vector2>{{250, 0}, {1, 0}}, {{30, 40}, {0.3f, 0.4f}}}) {
        // The drag counts from the press, not from the resting place, because the base has jumped
        // there.
        input.Move(0, press + drag * root->pixelsPerUnit());
        ui.Frame();
        EXPECT_LT(stick->GetTouchPosition().Distance(output), 0.001f);
    }
    input.Release(0, press);
    ui.Frame();
    EXPECT_EQ(stick->GetTouchPosition(), Vector2{});
    EXPECT_LT(base().Distance(rest), 0.1f);
}

using JoystickTest = Engine::WidgetFixture;

TEST_F(JoystickTest, TheMouseWheelMovesOnlyTheThumbAndOnlyWithAFactor) {
    // Returns where the thumb stands along x after a second. The pointer must hover over the
    // joystick before the wheel turns.
    const auto scroll = [this](float notches) {
        stage.input().Hover(ui.Reach(shown->FindNamed("joystick")));
        stage.input().Scroll(notches);
        ui.Wait(1);
        return The("target")->transform().localPosition().x;
    };
    Show(R"(<Prefabs.UI.Hud.Joystick name="joystick"/>)");
    EXPECT_EQ(scroll(10), 0);

    Show(R"(<Prefabs.UI.Hud.Joystick name="joystick" scrollWheelFactor="0.1"/>)");
    // One notch moves the thumb left by more than 1, and the opposite notch brings it back to
    // about 0. The second call therefore starts from where the first left the thumb.
    EXPECT_LT(scroll(1), -1);
    EXPECT_NEAR(scroll(-1), 0, 0.5f);
    // The wheel shifts the picture alone: the reported touch position stays zero, so scrolling
    // does not steer the player.
    EXPECT_EQ(The<UIJoyStick>("joystick")->GetTouchPosition(), Vector2{});
}

TEST_F(BottomLineTest, SlotsFillAfterASecondAndIgnoreTapsDuringTheCountdown) {
    // Two items give Slot0 and Slot1, hence no Slot2. The countdown has to run here, because the
    // test taps during it.
    EnterWith({EnergyDrink, Bandage}, 3, {.skipCountdown = false});
    EXPECT_TRUE(ui.IsShown("Slot1"));
    EXPECT_FALSE(ui.IsShown("Slot2"));
    EXPECT_THAT(ui.Texts("Items"), IsEmpty());

    ui.Wait(1.1);
    // A reference to the live count, while the next line copies its value. Comparing the two at
    // the end shows whether a unit was used.
    const auto& drinks = me().playerItems->items().front()->count();
    const int before = drinks.value();
    EXPECT_THAT(ui.Texts("Slot0"), ElementsAre(std::to_string(before)));
    The<Engine::Button>("Slot0/button")->Click();
    // The long wait also catches a tap that was merely put off instead of ignored.
    ui.Wait(6);
    EXPECT_EQ(drinks.value(), before);
}

TEST_F(BottomLineTest, ATapUsesAnItemWhichThenCoolsDown) {
    EnterWith({EnergyDrink}, 3);
    const auto& drink = *me().playerItems->items().front();
    // Worked out before the tap, since the tap lowers the count.
    const std::string oneLess = std::to_string(drink.count().value() - 1);
    ui.Tap("Slot0/button");
    ui.Wait(2);
    EXPECT_THAT(ui.Texts("Slot0"), ElementsAre(oneLess));
    EXPECT_THAT(ui.Texts("effects"), ElementsAre("Energy"));
    EXPECT_FALSE(ui.IsShown("messageLine"));
    EXPECT_LT(The("Slot0/cooldownRing")->fillAmount, 0.5f);

    // Declared after the first use, so that the exact list below holds nothing but the sound of
    // the second tap.
    Engine::SoundJournal sounds;
    ui.Tap("Slot0/button");
    // A tap during the cooldown makes this one sound. The last check of the test shows that it
    // took no further unit.
    EXPECT_THAT(sounds.Take(), ElementsAre("menu_item_fly"));
    ui.WaitUntil([&] { return drink.GetCooldown().value() <= 0; }, 120);
    // Contains instead of an exact list, because other sounds may play during the long wait for
    // the cooldown to end.
    EXPECT_THAT(sounds.Take(), Contains("menu_click"));
    EXPECT_FALSE(The("Slot0/icon")->isGrey);
    EXPECT_THAT(ui.Texts("Slot0"), ElementsAre(oneLess));
}

TEST_F(BottomLineTest, ASlotMarksTheAutoCastItemAndEmptiesWithItsLastUnit) {
    EnterWith({Grenade}, 1);
    auto& grenade = *me().playerItems->items().front();
    EXPECT_FALSE(ui.IsShown("Slot0/selection"));
    grenade.SelectedAsAutoCastItem.value(true);
    EXPECT_TRUE(ui.IsShown("Slot0/selection"));

    while (grenade.count().value() > 0) me().playerItems->UseItem(grenade);
    // The slot itself stays when the last unit is gone; its button is what disappears.
    EXPECT_TRUE(ui.IsShown("Slot0"));
    EXPECT_FALSE(ui.IsShown("Slot0/button"));
}

TEST_F(BottomLineTest, ACagedSurvivorKeepsOnlyTheLockpickAndWatchesTheOthers) {
    // The order of the items decides the slots: Bandage lies in Slot0 and Lockpick in Slot1.
    EnterWith({Bandage, Lockpick}, 2);
    LockUp(me());
    EXPECT_FALSE(ui.IsShown("joystick"));
    EXPECT_FALSE(ui.IsShown("Slot0"));
    EXPECT_TRUE(ui.IsShown("Slot1"));

    // A reference to the controller's own field, so it follows every switch. The copy in the loop
    // keeps the player watched before the tap.
    const auto& shown = LevelController::instance()->cameraController->currentPlayer;
    for (const char* const button : {"btnSwitchObserverChar", "btnSwitch"}) {
        const auto before = shown;
        ui.Tap(button);
        ui.Wait(0.5);
        EXPECT_NE(shown, before) << button;
    }
    Data::PlayerObject& watched = *shown->playerObject();
    const std::string name = watched.playerData()->username;
    EXPECT_TRUE(ui.IsShown("stateLine"));
    EXPECT_THAT(ui.Texts("stateLine"), ElementsAre("Watching " + name));
    // An earlier message has to leave the line first, or the wait below would end on that one
    // instead of the news about the watched player.
    ui.WaitUntil([this] { return !ui.IsShown("messageLine"); });
    LockUp(watched);
    ui.WaitFor("messageLine");
    EXPECT_THAT(ui.Texts("messageLine"), ElementsAre("The maniac has caught " + name));

    // Full progress opens the cage. The player's own controls then come back and the observer's
    // parts go.
    me().LockedInCage.value()->freeProgress.value(1);
    ui.Wait(1);
    EXPECT_TRUE(ui.IsShown("joystick"));
    EXPECT_TRUE(ui.IsShown("Slot0"));
    EXPECT_FALSE(ui.IsShown("eyeObserver"));
    EXPECT_FALSE(ui.IsShown("stateLine"));
}

TEST_F(BottomLineTest, TheHeartBeatsFasterWithFear) {
    EnterMatch();
    const auto heart = The<Heartbeat>("heart");
    Engine::SoundJournal sounds;
    // 8 s hold 4 beats of 1.68 s and the sound of a fifth, or 10 beats of 0.8 s. At 1 no beat begins.
    for (const auto& [fear, beats] : {std::pair{0.1f, 0}, {1.f, 0}, {0.75f, 10}, {0.2f, 5}}) {
        me().fear.value(fear);
        // Steps the heart by hand, 400 times for the 8 s, which makes 0.02 s a step.
        for (int frame = 0; frame < 400; ++frame) heart->Step(me());
        EXPECT_EQ(std::ssize(sounds.Take()), beats) << fear;
    }
}

TEST_F(BottomLineTest, TheManiacHasNoHeartEmotionsOrNameTags) {
    EnterMatch({.role = Data::Role::Maniac});
    // Shows that the HUD is up, so that the missing parts below are missing because of the role.
    EXPECT_TRUE(ui.IsShown("joystick"));
    EXPECT_FALSE(ui.IsShown("heart"));
    EXPECT_FALSE(ui.IsShown("btnOpenEmotions"));
    EXPECT_THAT(ui.Texts("nameTags"), IsEmpty());
}

} // namespace

} // namespace GameCore::UI
