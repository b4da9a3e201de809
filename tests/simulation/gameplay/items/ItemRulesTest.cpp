/*
 * Checks the rules that set single items apart: when a use is refused, how far it reaches, and
 * which events spend a unit. Each case builds its own ItemMatch and acts through Use, or sends the
 * player's hit and escape results directly into their streams. Where an item is used twice, the
 * group cooldown is cleared in between, because it would otherwise refuse the second use before
 * the rule under test could show.
 */
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/ItemMatch.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Items {
namespace {

TEST(ItemTargets, OnlyTheLargerHealItemsCanBeUsedWhileTheirEffectLasts) {
    for (const std::string name :
         {"MedKit", "Bandage", "ToolBox", "Grenade", "Stone", "Spear", "FuryPotion"}) {
        ItemMatch match({name});
        ASSERT_TRUE(match.Use()) << name;
        // With the cooldown cleared and one of two units left, what remains to decide the second
        // use is the effect of the first. MedKit is accepted again, while Bandage, from the same
        // group, is not.
        match.EndCooldownOf(match.item());
        EXPECT_EQ(match.Use(), name == "MedKit") << name;
    }
}

TEST(ItemTargets, NoCloakGoesOverAnother) {
    ItemMatch match({"DraculaCloak", "InvisibleCloak"});
    ASSERT_TRUE(match.Use(0));
    // Both cloaks belong to the Maniac_Invisiblity group, so without this line the second would be
    // refused for its cooldown and the test would prove nothing about cloaks.
    match.EndCooldownOf(match.item());
    EXPECT_FALSE(match.Use(1));
}

TEST(ItemTargets, AManiacInStealthIsNoTarget) {
    ItemMatch match({"Grenade", "HolyWater"}, 1);
    match.maniac().playerEffects->StartEffect<Effects::AncientMaskEffect>(3);
    EXPECT_FALSE(match.Use(0));
    EXPECT_FALSE(match.Use(1));
    // The two refused uses took a second each, and 1.5 more make 3.5, which is past the 3 seconds
    // of the mask.
    match.Run(1.5f);
    EXPECT_TRUE(match.Use(0));
    EXPECT_TRUE(match.maniac().stunned.value()) << "the last grenade has no carrier when it lands";
}

TEST(ItemTargets, AreCheckedAfreshInEachMatch) {
    // The masked match stands between two plain ones, so a validation result carried over from one
    // match to the next would show up in either direction.
    for (const bool masked : {false, true, false}) {
        ItemMatch match({"Grenade"});
        if (masked) match.maniac().playerEffects->StartEffect<Effects::AncientMaskEffect>(10);
        EXPECT_EQ(match.Use(), !masked);
    }
}

TEST(Flashlight, ReachesFiveUnits) {
    ItemMatch match({"Flashlight"});
    // The distance out of reach comes first because a refusal costs nothing. An accepted use would
    // start the cooldown, and the second check would then fail for that reason.
    match.PlaceOpponentAt(5.01f);
    EXPECT_FALSE(match.Use());
    match.PlaceOpponentAt(5);
    EXPECT_TRUE(match.Use());
}

TEST(ThrowingKnife, WoundsFirstAndStunsNext) {
    ItemMatch match({"ThrowingKnife"});
    ASSERT_TRUE(match.Use());
    EXPECT_EQ(match.opponent().state.value(), PlayerState::Wounded);
    // The second knife needs the cooldown cleared and the second of the two default units. The
    // wound from the first one is still there, and that is what turns the next hit into a stun.
    match.EndCooldownOf(match.item());
    ASSERT_TRUE(match.Use());
    EXPECT_EQ(match.opponent().state.value(), PlayerState::Stunned);
}

TEST(EnergyDrink, InterruptsAManiacWithinFiveUnits) {
    for (const float distance : {5.0f, 5.01f}) {
        ItemMatch match({"EnergyDrink"});
        bool interrupted = false;
        ConnectionCollector connections;
        // Has to listen before the drink is used, as the interruption is sent in the course of the
        // use.
        match.level().InterruptManiacStream.Listen([&] { interrupted = true; }).AddTo(connections);
        match.PlaceOpponentAt(distance);
        ASSERT_TRUE(match.Use());
        EXPECT_EQ(interrupted, distance == 5);
    }
}

TEST(MassacrePotion, MakesOneHitCriticalPerCharge) {
    ItemMatch match({"MassacrePotion"}, 1);
    const auto allowed = match.me().playerProperties->IsAllowed<Properties::IInstantStunProperty>();
    // A normal hit leaves the charge in place, so the property must still be allowed afterwards.
    match.me().successAttack.Send(HitResultTypes::SuccessNormal);
    EXPECT_TRUE(allowed->value());

    // Two critical hits meet a single charge. The first spends it, and the second must not push
    // the count below 0.
    for (int hits = 0; hits < 2; ++hits) match.me().successAttack.Send(HitResultTypes::SuccessCritical);
    EXPECT_FALSE(allowed->value());
    EXPECT_EQ(match.item().count().value(), 0);
    // A charge spent by a hit is not reported to the host, unlike a use through TriggerItem.
    EXPECT_TRUE(match.host.usedItems.empty());
}

TEST(Lockpick, AllowsATryAndRaisesItsChanceOnlyWhileItsGroupIsIdle) {
    ItemMatch match({"Lockpick"});
    const auto bonus = match.items().GetPropertyBonus(CharacterPropertyEnum::unlock_chance);
    const auto allowed = match.me().playerAbilities->GetAbility<Abilities::FreeSelf>()->IsActive();
    EXPECT_FLOAT_EQ(bonus->value(), 0.2f);
    EXPECT_TRUE(allowed->value());

    // Triggers the item itself, without a cage or an attempt to get free, to start its group's
    // cooldown. The bonus of 0.2 and the permission go at once, and the permission is back 0.1 s
    // after the cooldown ends.
    match.item().Trigger();
    EXPECT_EQ(bonus->value(), 0);
    EXPECT_FALSE(allowed->value());
    match.Run(match.item().values().cooldown + 0.1f);
    EXPECT_TRUE(allowed->value());
}

TEST(Key, DoesNothingOutsideACage) {
    ItemMatch match({"Key"});
    EXPECT_FALSE(match.Use());
    // The refusal must come before any ability starts, and both units must still be there.
    EXPECT_EQ(match.me().playerAbilities->CurrentAbility.value(), nullptr);
    EXPECT_EQ(match.item().count().value(), 2);
}

TEST(Key, IsSpentOnlyByTheTryThatSucceeds) {
    ItemMatch match({"Key"}, 1);
    BaseItem& key = match.item();
    key.level = 5; // which isn't sold any more
    // The results are sent by hand, so no cage is needed. The failed try leaves the single key in
    // its slot, and the successful one takes it and empties the slot.
    match.me().freeSelfResultStream.Send(false);
    EXPECT_TRUE(match.items().HasItem(key));
    match.me().freeSelfResultStream.Send(true);
    EXPECT_FALSE(match.items().HasItem(key));
}

} // namespace
} // namespace GameCore::Common::Game::Items
