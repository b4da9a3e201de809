/*
 * Checks how a stunned survivor gets up by itself, and that a maniac nearby holds this back. The
 * maniac is moved from just inside the limit to exactly on it, and the time needed is worked out
 * from the property and its cost.
 */
#include "simulation/players/PlayerRecover.h"

#include "config/CharacterProperty.h"
#include "simulation/TestMatch.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/players/PlayerObject.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

TEST(PlayerRecover, AStunnedSurvivorGetsUpWhileTheManiacIsFiveUnitsAway) {
    constexpr auto recover = Data::CharacterPropertyEnum::recover;
    TestMatch match;
    Data::PlayerObject& survivor = match.survivor();
    match.Place(match.maniac(), survivor.GetPosition() + Tools::Point(4.9f, 0));
    match.Stun(survivor);
    match.Run(2);
    EXPECT_TRUE(survivor.playerRecover->Recovering.value());
    // Recovering is already on, but at 4.9 units the maniac keeps the progress at 0.
    EXPECT_EQ(survivor.recoverProgress.value(), 0);

    match.Place(match.maniac(), survivor.GetPosition() + Tools::Point(5, 0));
    // The whole recovery takes cost / property seconds, so this stops one second early.
    match.Run(
        static_cast<float>(Data::AbilityActors::Cost(recover)) / survivor.GetProperty(recover)->value() - 1);
    EXPECT_TRUE(survivor.stunned.value());
    match.Run(1);
    // Getting up leads to Wounded, not straight to Normal, and clears the progress for the next
    // stun.
    EXPECT_EQ(survivor.state.value(), Data::PlayerState::Wounded);
    EXPECT_FALSE(survivor.playerRecover->Recovering.value());
    EXPECT_EQ(survivor.recoverProgress.value(), 0);
}

} // namespace
} // namespace GameCore::Testing
