/*
 * Runs particular effects inside a whole TestMatch and checks how they behave over time: how they
 * react to other effects, abilities and events, and how their values grow or fade. A test
 * typically starts an effect through its carrier's PlayerEffects, advances the match, and then
 * reads property cells, notifications or the effect's own cells. Checks around a deadline leave a
 * small margin, because the match advances in steps.
 */
#include "engine/core/Make.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/items/ManiacItemAbilities.h"
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/effects/BloodRageEffect.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Effects {
namespace {

using namespace Abilities;
using Testing::TestMatch;

// Returns the object that the player's set holds, not a new one per start. The reference therefore
// stays usable after the effect ends and also shows later starts of the same class.
template <class TEffect>
TEffect& Started(PlayerObject& player, float duration) {
    player.playerEffects->StartEffect<TEffect>(duration);
    return *player.playerEffects->GetEffect<TEffect>();
}

/// Makes the ability current for a moment, which is all that the effects watch.
template <class TAbility>
void Flash(PlayerObject& player) {
    player.playerAbilities->CurrentAbility.value(player.playerAbilities->GetAbility<TAbility>());
    player.playerAbilities->CurrentAbility.value(nullptr);
}

bool IsOn(const BaseEffect& effect) { return effect.active()->value(); }

TEST(WoundedEffect, SlowsOnlyAfterTheAdrenalineRush) {
    TestMatch match;
    PlayerObject& survivor = match.survivor();
    const auto modifier = survivor.playerEffects->GetPropertyModifier(CharacterPropertyEnum::speed);
    match.Wound(survivor);
    // Equality means that the wound adds no slowdown of its own while the rush lasts, although
    // both begin with the same hit.
    EXPECT_EQ(modifier->value(), survivor.GetProperty(CharacterPropertyEnum::adrenaline_speed)->value());
    match.Run(survivor.GetProperty(CharacterPropertyEnum::adrenaline_duration)->value() + 0.1f);
    EXPECT_LT(modifier->value(), 0);
}

TEST(StunEffect, RaisesTheRecoveryToItsDuration) {
    TestMatch match;
    PlayerObject& maniac = match.maniac();
    maniac.Recover(2);
    maniac.expectingBeStunned.value(true);
    // Replaces the shorter recovery of 2 by 4 and clears the expectation of a stun.
    Started<GrenadeStunEffect>(maniac, 4);
    EXPECT_EQ(maniac.recovery.value(), 4);
    EXPECT_FALSE(maniac.expectingBeStunned.value());
}

TEST(EnergyDrinkEffect, EndsWhenItsCarrierIsOrGetsStunned) {
    TestMatch match;
    const auto& drink = Started<EnergyDrinkEffect>(match.survivor(), 10);
    match.Stun(match.survivor());
    EXPECT_FALSE(IsOn(drink));
    // Started during the stun, the drink has to be off again by the time the call returns.
    EXPECT_FALSE(IsOn(Started<EnergyDrinkEffect>(match.survivor(), 10)));

    // Without lifting the stun first, the next start would end at once as well.
    match.survivor().playerEffects->CancelEffect<StunnedEffect>();
    EXPECT_TRUE(IsOn(Started<EnergyDrinkEffect>(match.survivor(), 10)));
    match.Stun(match.survivor());
    EXPECT_FALSE(IsOn(drink));
}

TEST(HolyWaterEffect, HoldsTheManiacForASecondAndThenFades) {
    TestMatch match;
    const auto speed = match.maniac().playerProperties->speed();
    const float full = speed->value();
    Started<HolyWaterEffect>(match.maniac(), 4);
    match.Run(0.9f);
    EXPECT_EQ(speed->value(), 0);
    match.Run(1.1f);
    // At 2 of 4 s half the speed is back. A fade spread evenly over the 3 s after the hold would
    // have returned only a third by now.
    EXPECT_NEAR(speed->value(), full / 2, 0.1);
}

TEST(StealthEffects, EndOnlyWithAConspicuousAbilityAndTakeTheHeartIconAlong) {
    TestMatch match;
    PlayerObject& maniac = match.maniac();
    for (const std::type_index type :
         {std::type_index(typeid(DrakulaCloakEffect)), {typeid(AncientMaskEffect)}}) {
        maniac.playerEffects->StartEffect(type, 10);
        Flash<UseManiacCompassAbility>(maniac);
        EXPECT_TRUE(IsOn(*maniac.playerEffects->GetEffect(type)));
        EXPECT_TRUE(maniac.playerEffects->HasEffect<BaseBrokenHeartEffect>());
        // The icon comes from the base class alone; BrokenHeartEffect, which fades the fear, must
        // not be started with it.
        EXPECT_FALSE(maniac.playerEffects->HasEffect<BrokenHeartEffect>());

        Flash<UseStoneAbility>(maniac);
        EXPECT_FALSE(IsOn(*maniac.playerEffects->GetEffect(type)));
        EXPECT_FALSE(maniac.playerEffects->HasEffect<BaseBrokenHeartEffect>());
    }
}

TEST(InvisibilityProtectionEffect, FollowsItsProtectorsHalfASecondLate) {
    TestMatch match;
    auto& protection = *match.survivor().playerEffects->GetEffect<InvisibilityProtectionEffect>();
    // Brackets the delay of half a second: after 0.4 s the old state must still hold, after 0.6 s
    // the new one.
    const auto expectChangeTo = [&](bool on) {
        match.Run(0.4f);
        EXPECT_NE(IsOn(protection), on);
        match.Run(0.2f);
        EXPECT_EQ(IsOn(protection), on);
    };
    protection.EffectorCount.value(1);
    expectChangeTo(true);
    // The count stays at 1, yet the ability switches the protection off at once, and it returns
    // after the same delay.
    Flash<UseGrenadeAbility>(match.survivor());
    expectChangeTo(true);
    protection.EffectorCount.value(0);
    expectChangeTo(false);
}

TEST(AncientMaskEffect, DisguisesTheManiacAsASurvivor) {
    TestMatch match;
    auto& mask = Started<AncientMaskEffect>(match.maniac(), 10);
    EXPECT_EQ(mask.charaId.value(), match.survivor().playerData()->characterId);
    // Pins the order of the two cells: charaId has to keep the lower index.
    EXPECT_LT(mask.charaId.Index(), mask.durationSync.Index());
    mask.Cancel();
    EXPECT_EQ(mask.charaId.value(), match.maniac().playerData()->characterId);
}

TEST(CompassEffect, MarksTheNearestSurvivorOnHisFeetForAsLongAsItLasts) {
    TestMatch match({.local = Data::Role::Maniac});
    PlayerObject& maniac = match.maniac();
    PlayerObject& shown = match.survivor(2);
    // This survivor is nearer, 3.5 away against 6, but the stun below rules him out, so the marker
    // has to go to the other one.
    match.Place(match.survivor(0), maniac.GetPosition() + Point(0, -3.5f));
    match.Place(shown, maniac.GetPosition() + Point(-6, 0));
    match.Stun(match.survivor(0));
    // Looks the marker up afresh on each call, since the list owns it and may drop it; null means
    // that there is none.
    const auto compassMarker = [&]() -> const Data::MinimapNotification* {
        for (const auto& marker : maniac.notifications) {
            if (marker->tag == "Map_message_survivorCompass") return marker.get();
        }
        return nullptr;
    };

    auto& compass = Started<ShowSurvivorEffect>(maniac, 12);
    match.Run(7);
    ASSERT_NE(compassMarker(), nullptr);
    EXPECT_EQ(compassMarker()->position->value(), shown.GetPosition());
    EXPECT_TRUE(shown.position.IgnoreRange);

    compass.Cancel();
    // The marker is looked for one tick after the cancel, so its removal need not be immediate.
    match.Tick();
    EXPECT_EQ(compassMarker(), nullptr);
    EXPECT_FALSE(shown.position.IgnoreRange);
}

// With nobody to point at, the target stays 0 and no marker appears, and cancelling must cope with
// that too. The mask falls back to its carrier's own character.
TEST(CompassAndMask, DoNothingInALevelWithoutSurvivors) {
    TestMatch match({.local = Data::Role::Maniac, .survivors = {}, .skipCountdown = false});
    PlayerObject& maniac = match.maniac();
    auto& compass = Started<ShowSurvivorEffect>(maniac, 1);
    EXPECT_EQ(compass.targetPlayer.value(), 0);
    EXPECT_EQ(maniac.notifications.size(), 0u);
    compass.Cancel();
    EXPECT_EQ(Started<AncientMaskEffect>(maniac, 1).charaId.value(), maniac.playerData()->characterId);
}

TEST(BrokenHeartEffect, FadesTheFearUntilItIsCancelled) {
    TestMatch match;
    const auto multiplier = match.maniac().playerProperties->fearMultiplier();
    auto& heart = Started<BrokenHeartEffect>(match.maniac(), 10);
    match.Run(0.25f);
    EXPECT_GT(multiplier->value(), 0);
    // Both bounds are strict, so a multiplier that jumped straight to 0 would fail here.
    EXPECT_LT(multiplier->value(), 1);

    heart.Cancel();
    match.Run(0.25f);
    EXPECT_EQ(multiplier->value(), 1);

    heart.Start(10);
    match.Run(3);
    EXPECT_EQ(multiplier->value(), 0);
}

TEST(BloodRageEffect, GrowsOnFootstepsUpToItsLimitAndIsSetBack) {
    TestMatch match;
    PlayerObject& maniac = match.maniac();
    auto& rage = *maniac.playerEffects->GetEffect<BloodRageEffect>();
    const float rate = maniac.GetProperty(CharacterPropertyEnum::steps_speedup)->value();
    // Allows half a second's worth of growth either way, which covers the quarter second that the
    // check itself runs.
    const auto expectSoon = [&](float bonus) {
        match.Run(0.25f);
        EXPECT_NEAR(rage.speedUp.value(), bonus, rate / 2);
    };
    // Nothing calls Start here: footsteps alone make the effect show.
    rage.ManiacOnAnyStep.value(true);
    EXPECT_TRUE(rage.IsShown()->value());
    match.Run(2);
    expectSoon(2.25f * rate);
    // This time would be enough to reach 0.5 from zero, and 2.25 s of growth are already there, so
    // the exact value proves the cap.
    match.Run(0.5f / rate);
    EXPECT_EQ(rage.speedUp.value(), 0.5f);

    match.level().InterruptManiacStream.Send();
    expectSoon(0.35f);
    Started<HolyWaterEffect>(maniac, 1);
    expectSoon(0);

    // Lets the holy water run out and the bonus grow again, so that the wound has something to
    // reset.
    match.Run(3);
    match.Wound(match.survivor());
    expectSoon(0);

    match.Run(3);
    rage.ManiacOnAnyStep.value(false);
    EXPECT_TRUE(match.RunUntil([&] { return rage.speedUp.value() == 0; }, 30));
}

TEST(SpeedUps, CanBeMadeWithOtherLimits) {
    TestMatch match;
    const auto rage = Engine::Make<BloodRageEffect>(0.1f);
    const auto loneliness = Engine::Make<LonelinessEffect>(2.0f);
    // These two are made outside any player's set, so the test assigns their carriers itself,
    // before Init.
    rage->carrier = &match.maniac();
    loneliness->carrier = &match.survivor();
    rage->Init();
    loneliness->Init();

    rage->ManiacOnAnyStep.value(true);
    rage->Start(Endless);
    // The time needed to grow to 0.1 at the carrier's rate, plus a second in which the limit must
    // hold.
    match.Run(0.1f / match.maniac().GetProperty(CharacterPropertyEnum::steps_speedup)->value() + 1);
    EXPECT_EQ(rage->speedUp.value(), 0.1f);
    const float power = match.survivor().GetProperty(CharacterPropertyEnum::loneliness_power)->value();
    // Loneliness is never started here, yet its value must already be the given limit of 2 times
    // the carrier's power.
    EXPECT_EQ(loneliness->speedUp.value(), 2 * power);
}

} // namespace
} // namespace GameCore::Common::Game::Effects
