/*
 * Brings the HUD into crowded states for both roles and has ExpectGoodLayout judge each under its
 * own name. Each test is one sequence on the Village map, in which later states build on earlier
 * ones, so the order of the steps and the waits decide what is on the screen together.
 */
#include "app/match/hud/HudFixture.h"
#include "simulation/events/HitResultTypes.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/MinimapNotification.h"

namespace GameCore::UI {
namespace {

class HudLayoutTest : public HudFixture {
protected:
    static constexpr Data::Maps::Map Village = Data::Maps::Map::Village;

    static void Explode(Tools::Point offset) {
        const auto marker = Data::MinimapNotification::At(
            me().GetPosition() + offset, Data::MinimapEvent::Explode, "Map_message_explosion");
        // Long enough for the marker to be still there when the layout is judged.
        marker->time = 5;
        me().notifications.Add(marker);
    }
};

TEST_F(HudLayoutTest, FitsForASurvivor) {
    EnterWith({Bandage, EnergyDrink, Grenade, Lockpick}, 3, {.map = Village});
    Data::Generator& generator = GoToGenerator(me());
    PlaceNear(mate(1), me().GetPosition() + Tools::Point(2, -3));
    ui.Tap(AbilityButton("Repair"));
    ui.WaitUntil([&] { return generator.repairProgress.value() > 0.2f; }, 60);
    // Opened during the repair, so that the wheel, a bubble and the progress are seen together.
    ui.Tap("btnOpenEmotions");
    mate(1).ShowEmotion(2);
    ui.Wait(0.3);
    ExpectGoodLayout("hud-repair");

    // Slot1 holds the EnergyDrink, the second item in the list.
    ui.Tap("Slot1/button");
    LockUp(mate());
    Wound(mate(1));
    PlaceNear(maniac(), me().GetPosition() + Tools::Point(-3, -3));
    ui.Wait(3);
    Explode({-20, 20});
    // Sent after the wait, because the floating text would be gone by the end of it.
    me().expStream.Send(60);
    ExpectGoodLayout("hud-chase");

    LockUp(me());
    ui.Wait(2);
    // In the cage the lock takes the place of the generator as the thing to act on.
    EXPECT_FALSE(AbilityButton("Repair"));
    EXPECT_TRUE(AbilityButton("Pick the lock"));
    ExpectGoodLayout("hud-cage");
}

TEST_F(HudLayoutTest, FitsForTheManiac) {
    EnterWith({Stone, FuryPotion}, 3, {.role = Data::Role::Maniac, .map = Village});
    GoToGenerator(me()).repairProgress.value(0.5f);
    ui.Tap("Slot1/button");
    Stun(mate());
    PlaceNear(mate(), me().GetPosition() + Tools::Point(2, 2));
    Explode({20, 5});
    ui.Wait(1.5);
    ExpectGoodLayout("hud-maniac");

    PowerOn();
    me().playerEffects->StartEffect<Common::Game::Effects::FlashlightEffect>(3);
    me().successAttack.Send(Multiplayer::HitResultTypes::SuccessCritical);
    // Well within the 3 s of the effect, so that the dazzle and the hit are judged together.
    ui.Wait(0.5);
    ExpectGoodLayout("hud-dazzled");
}

} // namespace

} // namespace GameCore::UI
