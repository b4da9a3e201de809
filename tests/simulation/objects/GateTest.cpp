/*
 * Follows a gate from the first opener to the escape of a survivor behind it. StartOpening places
 * a survivor at its anchor, starts the OpenGate ability directly and ticks once, so the gate has
 * seen the opener when it returns. Tests that open the gate this way turn the power on first; the
 * escape test sets the progress itself.
 */
#include "simulation/objects/Gate.h"

#include "config/CharacterProperty.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/OpenGate.h"
#include "simulation/objects/Exit.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

using Tools::Point;

struct GateTest : ::testing::Test {
    void StartOpening(Data::PlayerObject& survivor) {
        match.Place(survivor, gate.GetAnchor(survivor));
        auto& abilities = *survivor.playerAbilities;
        abilities.StartAbilityImmediately(
            abilities.GetAbility<Common::Game::Abilities::OpenGate>(), &gate, nullptr);
        match.Tick();
    }

    TestMatch match;
    Data::Gate& gate = *match.level().gates()[0];
};

TEST_F(GateTest, IsOpeningUntilTheLastOpenerStops) {
    match.PowerOn();
    StartOpening(match.survivor(0));
    StartOpening(match.survivor(1));
    // Two openers cause a single notification, since the second joins an opening that is already
    // under way.
    ASSERT_EQ(match.maniac().notifications.size(), 1u);
    EXPECT_EQ(match.maniac().notifications[0]->tag, "Map_message_SurvivorOpenDoor");

    match.survivor(0).playerAbilities->TryCancelCurrentAbility(true);
    // One opener is left, so the gate still counts as opening.
    EXPECT_TRUE(gate.opening.value());
    match.survivor(1).playerAbilities->TryCancelCurrentAbility(true);
    EXPECT_FALSE(gate.opening.value());
}

TEST_F(GateTest, OpensItsExitAndThenSwingsForThreeSeconds) {
    match.PowerOn();
    StartOpening(match.survivor());
    ASSERT_TRUE(match.RunUntil([&] { return gate.opened->value(); }));
    EXPECT_TRUE(gate.exit()->active);
    EXPECT_EQ(gate.openTimer.value(), 3);

    // Two seconds longer than the swing needs, which shows that the timer stops near 0 and doesn't
    // run on to -2. The tolerance allows for the last tick not landing exactly on 0.
    match.Run(5);
    EXPECT_NEAR(gate.openTimer.value(), 0, 0.06);
    EXPECT_EQ((*match.survivor().playerStats)[Common::Game::Stats::PlayerStat::SurvivorOpenGate].count, 1);
}

TEST_F(GateTest, ASurvivorEscapesHalfAUnitBehindAnOpenOne) {
    Data::PlayerObject& survivor = match.survivor();
    match.Place(survivor, gate.GetPosition() - Point(0, 2));
    EXPECT_TRUE(survivor.IsBetweenSomeGateAndExit());
    // Being between the gate and its exit is not enough while the gate is closed.
    EXPECT_FALSE(survivor.isEscaped->value());

    // The survivor returns to the front before the gate opens; otherwise it would already stand
    // far enough behind an open gate to escape.
    match.Place(survivor, gate.GetPosition() + Point(0, 2));
    EXPECT_FALSE(survivor.IsBetweenSomeGateAndExit());
    gate.openProgress.value(1);
    // Exactly half a unit does not count yet, 0.6 does.
    match.Place(survivor, gate.GetPosition() - Point(0, 0.5f));
    EXPECT_FALSE(survivor.isEscaped->value());
    match.Place(survivor, gate.GetPosition() - Point(0, 0.6f));
    EXPECT_TRUE(survivor.isEscaped->value());
}

TEST(Gate, BelongsToTheFirstOfTheNearestExits) {
    // The gate has an exit on either side at the same distance, and the left one, at index 1,
    // wins. The far exit in the top row has index 0, so the result can't come from simply taking
    // the first in the list.
    const TestMatch match({.survivors = {SurvivorRecord()}, .arena = "E.....\n..E=E.\n.S..M.\n"});
    EXPECT_EQ(match.level().gates()[0]->exit(), match.level().exits()[1]);
}

} // namespace
} // namespace GameCore::Testing
