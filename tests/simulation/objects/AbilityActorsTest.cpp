/*
 * Checks how a list of actors for one character property orders them, and when it hands out their
 * weights anew. IdsAndWeights reads the list as pairs of player id and weight, so one comparison
 * covers both. RaiseAttributes changes the property from outside, by an effect on the survivor,
 * without touching the list.
 */
#include "simulation/objects/AbilityActors.h"

#include "config/CharacterProperty.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/players/PlayerObject.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

using Data::AbilityActors;
using Ranking = std::vector<std::pair<int, float>>;

Ranking IdsAndWeights(const AbilityActors& actors) {
    Ranking ranking;
    for (const AbilityActors::Actor& actor : actors)
        ranking.emplace_back(actor.Player->instanceId, actor.Power);
    return ranking;
}

void RaiseAttributes(Data::PlayerObject& survivor) {
    using Common::Game::Effects::AuraOfWisdomEffect;
    survivor.playerEffects->StartEffect<AuraOfWisdomEffect>([](auto& aura) { aura.bonusValue.value(5); }, 1);
}

TEST(AbilityActors, WeightsAreHandedOutAgainOnlyWhenAPropertyChanges) {
    Data::PlayerData veteran = SurvivorRecord();
    veteran.level = 30;
    TestMatch match({.survivors = {SurvivorRecord(), SurvivorRecord(), veteran, SurvivorRecord()}});
    const auto id = [&](int survivor) -> int { return match.survivor(survivor).instanceId; };
    AbilityActors actors(Data::CharacterPropertyEnum::repair);

    for (const int survivor : {0, 1, 0, 2}) actors.AddActor(match.survivor(survivor));
    // The second add of survivor 0 makes no second entry. The veteran joins last but sorts to the
    // front with weight 1, while the others keep the 1 and 0.75 they already had.
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(2), 1}, {id(0), 1}, {id(1), 0.75f}}));

    actors.RemoveActor(match.survivor(0));
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(2), 1}, {id(1), 0.75f}}));
    EXPECT_EQ(actors.GetIndex(match.survivor(0)), -1);
    EXPECT_EQ(actors[1].Player, &match.survivor(1));

    actors.RemoveActor(match.survivor(2));
    // Even alone in the list, survivor 1 keeps its old 0.75, since a removal hands out nothing.
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(1), 0.75f}}));
    RaiseAttributes(match.survivor(1));
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(1), 1}}));
}

TEST(AbilityActors, AClearedActorsPropertyStillSortsTheList) {
    const TestMatch match;
    AbilityActors actors(Data::CharacterPropertyEnum::repair);
    actors.AddActor(match.survivor(0));
    actors.ClearActors();
    for (const int survivor : {1, 2}) actors.AddActor(match.survivor(survivor));
    actors.RemoveActor(match.survivor(1));

    // Survivor 2 joined second, with 0.75. It reaches 1 only because the property of the cleared
    // survivor 0 still triggers a new hand-out.
    RaiseAttributes(match.survivor(0));

    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{match.survivor(2).instanceId, 1}}));
}

} // namespace
} // namespace GameCore::Testing
