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

TEST(AbilityActors, WeightsAreHandedOutAgainOnlyWhenAPropertyChanges) {
    Data::PlayerData veteran = SurvivorRecord();
    veteran.level = 30;
    TestMatch match({.survivors = {SurvivorRecord(), SurvivorRecord(), veteran, SurvivorRecord()}});
    const auto id = [&](int survivor) -> int { return match.survivor(survivor).instanceId; };
    AbilityActors actors(Data::CharacterPropertyEnum::repair);

    for (const int survivor : {0, 1, 0, 2}) actors.AddActor(match.survivor(survivor));
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(2), 1}, {id(0), 1}, {id(1), 0.75f}}));

    actors.RemoveActor(match.survivor(0));
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(2), 1}, {id(1), 0.75f}}));
    EXPECT_EQ(actors.GetIndex(match.survivor(0)), -1);

    actors.RemoveActor(match.survivor(2));
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(1), 0.75f}}));
    using Common::Game::Effects::AuraOfWisdomEffect;
    match.survivor(1).playerEffects->StartEffect<AuraOfWisdomEffect>(
        [](auto& aura) { aura.bonusValue.value(5); }, 1);
    EXPECT_EQ(IdsAndWeights(actors), (Ranking{{id(1), 1}}));
}

} // namespace
} // namespace GameCore::Testing
