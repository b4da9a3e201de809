/*
 * Checks what a player earns: statistics are added or set on a player of a test match, and the
 * resulting experience, gold, silver and pop-ups are compared. The last test ends the game for a
 * survivor and looks at the statistics that this fills in from the state and position of the team.
 */
#include "simulation/properties/PlayerStats.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"

#include <gmock/gmock.h>

namespace GameCore::Common::Game::Stats {
namespace {

using namespace Testing;
using enum PlayerStat;

// Starts the effect directly, so a survivor counts as escaped without the match having to run.
void Escape(PlayerObject& survivor) {
    survivor.playerEffects->StartEffect<Effects::EscapedEffect>(Effects::Endless);
}

TEST(PlayerStats, ExperienceIsMultipliedAndCappedAtTheLimit) {
    const TestMatch match(WithSkills(
        Data::Role::Survivor,
        {{Data::SkillType::PropertyModifier, CharacterPropertyEnum::exp, 50},
         {Data::SkillType::PropertyModifier, CharacterPropertyEnum::exp_bonus_heal, 100}}));
    PlayerStats& stats = *match.me().playerStats;
    // Each call is worth 360, so the third would reach 1080 and is cut to 900. The fourth adds
    // nothing more.
    for (const float expected : {360.0f, 720.0f, 900.0f, 900.0f}) {
        stats.AddStat(SurvivorHeal, 2);
        EXPECT_FLOAT_EQ(stats[SurvivorHeal].exp, expected);
    }
    // The limit that healing has reached does not hold back another statistic, and half a unit
    // already earns experience.
    stats.AddStat(SurvivorRepair, 0.5f);
    EXPECT_FLOAT_EQ(stats[SurvivorRepair].exp, 90);
}

TEST(PlayerStats, GoldNeedsWholeUnitsAndStopsAtThePlayersLimit) {
    const TestMatch match;
    PlayerStats& stats = *match.me().playerStats;
    stats.AddStat(SurvivorEscapeOther, 0.9f);
    EXPECT_EQ(stats.GetGoldReward(), 0);
    // The sum is now 0.9 + 2 + 3 = 5.9, of which the 5 whole units pay.
    stats.AddStat(SurvivorEscapeOther, 2);
    stats.AddStat(SurvivorEscapeOther, 3);
    EXPECT_EQ(stats.GetGoldReward(), 5);
    // Setting replaces the 5.9 and does not add to it, so both gold and experience go down to what
    // 2 units are worth.
    stats.SetStat(SurvivorEscapeOther, 2);
    EXPECT_EQ(stats.GetGoldReward(), 2);
    EXPECT_FLOAT_EQ(stats[SurvivorEscapeOther].exp, 100);
    // No statistic changes after this, so the limit must be applied when the reward is read.
    match.me().playerData()->goldLimit = 1;
    EXPECT_EQ(stats.GetGoldReward(), 1);
}

TEST(PlayerStats, TheShownTotalLeavesOutFinalStatisticsButSilverDoesNot) {
    TestMatch match;
    PlayerStats& stats = *match.me().playerStats;
    std::vector<std::int32_t> popUps;
    match.me()
        .expStream.Listen([&](std::int32_t amount) { popUps.push_back(amount); })
        .AddTo(match.me().tails);
    stats.AddStat(SurvivorFree, 1);
    stats.SetStat(SurvivorEscape, 1);
    // Long enough for a large amount to pop up. Only the 100 for the added statistic appears,
    // while silver counts the other one too.
    match.Run(2.5f);
    EXPECT_THAT(popUps, testing::ElementsAre(100));
    EXPECT_NEAR(stats.GetSilverReward(), 300, 30);
}

TEST(PlayerStats, AStatisticOfTheOtherRoleIsLoggedAndIgnored) {
    const TestMatch match;
    match.me().playerStats->AddStatCount(ManiacCriticalHit, 1);
    match.me().playerStats->AddStat(None, 1);
    // The single entry also shows that None is ignored without a warning.
    EXPECT_THAT(match.host.log, testing::ElementsAre("[WARNING] no stat with key ManiacCriticalHit"));
}

TEST(PlayerStats, TeamMatesOnTheirFeetNearAnEscapedSurvivorCountAsEscaping) {
    const struct {
        bool escapes;
        float lastMateDistance;
        bool lastMateStunned;
        std::int32_t matesOut, wins;
    } cases[] = {
        {true, 10, false, 3, 1}, {true, 10.5f, false, 2, 0}, {true, 1, true, 2, 0}, {false, 1, false, 1, 0}};
    // Survivor 1 has always escaped and survivor 2 stays where the match puts it, near enough to
    // count. Survivor 3 decides the rest: it counts at a distance of 10, but not at 10.5 or when
    // stunned. If the player does not escape, only survivor 1 counts. The win needs all three.
    for (const auto& row : cases) {
        TestMatch match;
        Escape(match.survivor(1));
        match.Place(match.survivor(3), match.me().GetPosition() + Point(row.lastMateDistance, 0));
        if (row.lastMateStunned) match.Stun(match.survivor(3));
        if (row.escapes) Escape(match.me());

        PlayerStats& stats = *match.me().playerStats;
        stats.EndGame(row.escapes);
        EXPECT_EQ(stats[SurvivorEscape].count, row.escapes);
        EXPECT_EQ(stats[SurvivorNoWounds].count, row.escapes);
        EXPECT_EQ(stats[SurvivorEscapeOther].count, row.matesOut);
        EXPECT_EQ(stats[SurvivorWin].count, row.wins);
    }
}

} // namespace
} // namespace GameCore::Common::Game::Stats
