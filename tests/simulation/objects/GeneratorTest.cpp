/*
 * Checks how repairers move a generator's progress, how hits undo it and when it explodes.
 * RepairedBy adds the given number of survivors as repair actors to the first generator and lets
 * no time pass, so a test can still set progress or attach a listener before it runs the match.
 * With zero survivors it just returns the generator.
 */
#include "simulation/objects/Generator.h"

#include "simulation/TestMatch.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

using Common::Game::Stats::PlayerStat;
using Data::CharacterPropertyEnum;

Data::Generator& RepairedBy(TestMatch& match, int survivors) {
    Data::Generator& generator = *match.level().generators()[0];
    for (int i = 0; i < survivors; ++i) generator.AddActor(match.survivor(i), CharacterPropertyEnum::repair);
    return generator;
}

TEST(Generator, EachFurtherRepairerCountsLess) {
    // The second number is the sum of the repairers' weights: two count 1 + 0.75 = 1.75, and the
    // third and fourth add another 0.75 between them.
    for (const auto& [repairers, weights] : {std::pair{0, 0.0f}, {1, 1.0f}, {2, 1.75f}, {4, 2.5f}}) {
        TestMatch match;
        const Data::Generator& generator = RepairedBy(match, repairers);
        match.Run(2);
        const float strength = match.survivor().GetProperty(CharacterPropertyEnum::repair)->value();
        const auto cost = static_cast<float>(Data::AbilityActors::Cost(CharacterPropertyEnum::repair));
        // Progress is the summed weight times the strength of one survivor and the two seconds,
        // divided by the cost of the whole repair. One strength serves for all, because the
        // survivors have the same record.
        const float expected = weights * strength * 2 / cost;
        EXPECT_NEAR(generator.repairProgress.value(), expected, 1e-4) << repairers;
    }
}

TEST(Generator, CompletingItCountsOnceForEachRepairer) {
    TestMatch match;
    Data::Generator& generator = RepairedBy(match, 2);
    // Starts just short of completion, so that two repairers finish well within the two seconds.
    generator.repairProgress.value(0.99f);
    match.Run(2);

    EXPECT_TRUE(generator.repaired.value());
    EXPECT_EQ(match.level().generatorsLeft()->value(), 4);
    // Both repairers get a full count, not a share, and survivor 2, who never joined, gets none.
    for (const auto& [survivor, count] : {std::pair{0, 1}, {1, 1}, {2, 0}}) {
        EXPECT_EQ((*match.survivor(survivor).playerStats)[PlayerStat::SurvivorRepair].count, count);
    }
}

TEST(Generator, AHitTakesProgressBackDownToZero) {
    TestMatch match;
    Data::Generator& generator = RepairedBy(match, 0);
    generator.ForceRepair();
    generator.Hit(0.8f, match.maniac());
    EXPECT_FALSE(generator.repaired.value());
    // The hits add up to 1.1, more than the full progress of 1, so the rest is cut off at 0
    // instead of going negative.
    generator.Hit(0.3f, match.maniac());
    EXPECT_EQ(generator.repairProgress.value(), 0);
}

TEST(Generator, ExplodesOnlyUnderARepairerWithoutGrounding) {
    // Only the first case explodes, three times in 3.5 seconds. The second lacks a repairer, the
    // third has one whose Grounding is at level 1.
    const struct { int repairers, skillLevel, explosions; } cases[] = {{1, 0, 3}, {0, 0, 0}, {1, 1, 0}};
    for (const auto& c : cases) {
        MatchSetup setup = WithSkills(Data::Role::Survivor, {CustomSkillTypes::Grounding});
        // A chance of 1 makes the outcome certain, so the number of explosions can be compared
        // exactly.
        setup.tuning.properties = {{CharacterPropertyEnum::explosion_chance, 1}};
        setup.survivors = {SurvivorRecord()};
        setup.survivors[0].skillLevel = c.skillLevel;
        TestMatch match(setup);
        int explosions = 0;
        ConnectionCollector connections;
        RepairedBy(match, c.repairers).explodeStream.Listen([&](bool) { ++explosions; }).AddTo(connections);
        match.Run(3.5f);

        EXPECT_EQ(explosions, c.explosions);
        // Explosions at one spot share a marker, which only the maniac sees.
        EXPECT_EQ(match.maniac().notifications.size(), c.explosions ? 1u : 0u);
        EXPECT_EQ(match.survivor().notifications.size(), 0u);
    }
}

} // namespace
} // namespace GameCore::Testing
