/*
 * Follows a cage from locking to freeing, and through the death of its prisoner. The fixture's
 * LockUp puts the prisoner in a cage and returns the cage that the prisoner itself refers to. From
 * there the tests either run the Free ability of a team mate or set the progress values directly
 * and let the match tick.
 */
#include "simulation/objects/Cage.h"

#include "config/CharacterProperty.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

struct CageTest : ::testing::Test {
    Data::Cage& LockUp() {
        match.LockUp(prisoner);
        return *prisoner.LockedInCage.value();
    }

    // Must stay ahead of the two references, because members are initialised in the order of their
    // declaration.
    TestMatch match;
    Data::PlayerObject& rescuer = match.survivor(0);
    Data::PlayerObject& prisoner = match.survivor(1);
};

TEST_F(CageTest, HoldsASurvivorUntilATeamMateHasFreedIt) {
    Data::Cage& cage = LockUp();
    EXPECT_EQ(prisoner.GetPosition(), cage.GetPosition());
    EXPECT_EQ(cage.LockedPlayer.value(), &prisoner);

    match.Place(rescuer, cage.GetAnchor(rescuer));
    auto& abilities = *rescuer.playerAbilities;
    abilities.StartAbilityImmediately(abilities.GetAbility<Common::Game::Abilities::Free>(), &cage, nullptr);
    match.Run(1);
    EXPECT_TRUE(cage.opening.value());
    EXPECT_TRUE(cage.locked.value());

    ASSERT_TRUE(match.RunUntil([&] { return !cage.locked.value(); }));
    EXPECT_EQ(prisoner.state.value(), Data::PlayerState::Wounded);
    EXPECT_EQ(cage.LockedPlayer.value(), nullptr);
    EXPECT_EQ((*rescuer.playerStats)[Common::Game::Stats::PlayerStat::SurvivorFree].count, 1);
    match.Run(1);
    EXPECT_FALSE(cage.opening.value());
}

TEST_F(CageTest, StaysLockedAroundADeadSurvivor) {
    const Data::Cage& cage = LockUp();
    prisoner.deathProgress.value(1);
    match.Tick();

    EXPECT_TRUE(prisoner.isDead->value());
    // Death also drives the free progress to 1, but unlike a rescue it neither unlocks the cage
    // nor lets go of the prisoner.
    EXPECT_EQ(cage.freeProgress.value(), 1);
    EXPECT_TRUE(cage.locked.value());
    EXPECT_EQ(cage.LockedPlayer.value(), &prisoner);
}

TEST_F(CageTest, IsNotClosedByTheDeathOfAnEarlierPrisoner) {
    Data::Cage& cage = LockUp();
    cage.freeProgress.value(1);
    // The cage has a new prisoner now, so its progress starts from 0 again. When the first
    // prisoner dies after another LockUp, this cage must not be driven to 1.
    cage.Lock(rescuer);

    LockUp();
    prisoner.deathProgress.value(1);
    match.Tick();
    EXPECT_EQ(cage.freeProgress.value(), 0);
}

} // namespace
} // namespace GameCore::Testing
