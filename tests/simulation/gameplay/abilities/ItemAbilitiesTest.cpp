/*
 * Checks the abilities behind usable items: when an item is spent, when a missile leaves the hand,
 * when it lands and what stops it. BeginFacing hands the item to the chosen role, begins the match
 * and places the opponent at a given distance; UseItem then triggers the first item as a player
 * would. From there the tests advance the clock in small steps to separate preparation, flight and
 * effect.
 */
#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/items/ManiacItemAbilities.h"
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/items/BaseItem.h"

namespace GameCore::Common::Game::Abilities {
namespace {

class ItemAbilitiesTest : public AbilityScenario {
protected:
    /// Returns the opponent, who stands at that distance.
    PlayerObject& BeginFacing(Role role, std::string_view itemName, float distance) {
        // The item goes into the setup, so this has to happen before Begin. For survivors it is
        // the first entry of the setup that stands for me().
        Give(role == Role::Maniac ? setup.maniac : setup.survivors.front(), itemName);
        Begin(role);
        PlayerObject& opponent = role == Role::Maniac ? mate() : maniac();
        match->Place(me(), Clearing);
        match->Place(opponent, Clearing + Point(distance, 0));
        return opponent;
    }

    // Returns whether the use was accepted, so that tests can check refusals as well as successes.
    bool UseItem() const { return me().playerItems->TriggerItem(firstItem()); }
};

TEST_F(ItemAbilitiesTest, AMissileIsReleasedAfterThePreparationAndLandsAfterItsFlight) {
    PlayerObject& victim = BeginFacing(Role::Maniac, "ThrowingKnife", 6);
    const auto& throws = Record(me().throwStream);
    ASSERT_TRUE(UseItem());
    // The item is gone as soon as the use is accepted, before the missile is released.
    EXPECT_FALSE(firstItem());
    EXPECT_FALSE(victim.expectingBeStunned.value());

    // At 0.2 nothing has been thrown. At 0.6 the knife is in the air and the ability is over,
    // though the victim is unharmed; at 0.9 it has landed.
    match->Run(0.2f);
    EXPECT_TRUE(throws.empty());
    match->Run(0.4f);
    ASSERT_EQ(throws.size(), 1U);
    EXPECT_EQ(throws[0].model, "ThrowingKnife");
    EXPECT_EQ(throws[0].to, &victim);
    EXPECT_FALSE(current());
    EXPECT_EQ(victim.state.value(), PlayerState::Normal);

    match->Run(0.3f);
    EXPECT_EQ(victim.state.value(), PlayerState::Wounded);
}

TEST_F(ItemAbilitiesTest, AMissileFollowsItsTargetAndOutlivesACancel) {
    PlayerObject& victim = BeginFacing(Role::Maniac, "Spear", 6);
    ASSERT_TRUE(UseItem());
    ASSERT_TRUE(RunUntilIdle());
    // The ability is already idle while the spear still flies, so this late cancel must not call
    // the spear back. Moving the victim afterwards shows that the spear follows its target and not
    // the point it was thrown at.
    My<UseSpearAbility>()->Cancel(false);
    match->Place(victim, Point(7, 31));
    EXPECT_EQ(victim.state.value(), PlayerState::Normal);

    match->Run(3);
    EXPECT_EQ(victim.state.value(), PlayerState::Stunned);
}

TEST_F(ItemAbilitiesTest, ACancelBeforeTheReleaseThrowsNothing) {
    PlayerObject& victim = BeginFacing(Role::Maniac, "ThrowingKnife", 6);
    ASSERT_TRUE(UseItem());
    // At 0.1 the knife is still in hand, since the first test finds no throw even at 0.2. The run
    // of 2 afterwards is longer than the 0.9 in which a thrown knife lands.
    match->Run(0.1f);
    abilities().TryCancelCurrentAbility(true);
    match->Run(2);
    EXPECT_EQ(victim.state.value(), PlayerState::Normal);
}

TEST_F(ItemAbilitiesTest, AThrowThatWillStunBlocksItsTargetAtOnce) {
    const std::pair<Role, const char*> cases[] = {
        {Role::Maniac, "ThrowingKnife"}, {Role::Maniac, "Spear"}, {Role::Survivor, "Grenade"}};
    for (const auto& [role, itemName] : cases) {
        SCOPED_TRACE(itemName);
        // The setup outlives a match, so without this reset the items of earlier cases would
        // remain and firstItem could be the wrong one.
        setup = {};
        PlayerObject& victim = BeginFacing(role, itemName, 6);
        // A knife merely wounds a healthy survivor, as the first test shows. Starting from a wound
        // makes the throw one that will stun, which is what sets expectingBeStunned at once.
        if (role == Role::Maniac) match->Wound(victim);
        ASSERT_TRUE(UseItem());
        EXPECT_TRUE(victim.expectingBeStunned.value());

        match->Run(1);
        EXPECT_EQ(victim.state.value(), PlayerState::Stunned);
        EXPECT_FALSE(victim.expectingBeStunned.value());
    }
}

TEST_F(ItemAbilitiesTest, TheFlashlightHasTheRangeOfItsItemAndAPreparation) {
    PlayerObject& target = BeginFacing(Role::Survivor, "Flashlight", 0);
    // The range can be read from the item once the match has begun, so the target starts at
    // distance 0 and is moved afterwards to 0.5 beyond and 0.5 within that range.
    const float range = firstItem()->Range();
    match->Place(target, Clearing + Point(range + 0.5f, 0));
    EXPECT_FALSE(UseItem());

    match->Place(target, Clearing + Point(range - 0.5f, 0));
    ASSERT_TRUE(UseItem());
    match->Run(0.2f);
    EXPECT_FALSE(target.stunned.value());
    match->Run(0.2f);
    EXPECT_TRUE(target.stunned.value());
}

TEST_F(ItemAbilitiesTest, ASilencedManiacUsesNoItems) {
    BeginFacing(Role::Maniac, "FuryPotion", 6);
    me().playerEffects->StartEffect<Effects::HolyWaterEffect>(5);
    // The effect lasts 5: at 3 the potion is refused, and at 6 it can be used. The refusal must
    // not spend it, or the second use would fail.
    match->Run(3);
    EXPECT_FALSE(UseItem());
    match->Run(3);
    EXPECT_TRUE(UseItem());
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
