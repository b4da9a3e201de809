#include "simulation/world/LevelVisibility.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelDistances.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

struct WalledIn final : IRaycaster {
    VisibilityBlock Raycast(const GameInstance&, const GameInstance&, float, bool) override {
        ++rays;
        return VisibilityBlock::Walls;
    }

    int rays = 0;
};

struct SightTest : ::testing::Test {
    Testing::TestMatch match;
    LevelDistances& distances = *match.level().levelDistances;
    LevelVisibility& visibility = *match.level().levelVisibility;
    PlayerObject& survivor = match.survivor();
    PlayerObject& maniac = match.maniac();
    Generator& generator = *match.level().generators()[0];
};

TEST_F(SightTest, APairWithAPlayerHasOneDistanceCell) {
    EXPECT_EQ(distances.GetDistanceCell(survivor, maniac), distances.GetDistanceCell(maniac, survivor));
    EXPECT_EQ(distances.GetDistanceCell(survivor, generator), distances.GetDistanceCell(generator, survivor));
    EXPECT_EQ(distances.GetDistanceCell(*match.level().doors()[0], generator), nullptr);
    EXPECT_EQ(distances.GetDistanceCell(maniac, maniac), nullptr);
}

TEST_F(SightTest, ADistanceKeepsItsValueUntilTheNextStep) {
    const auto distance = distances.GetDistanceCell(survivor, maniac);
    const float before = distance->value();
    survivor.playerMovement->Teleport(maniac.GetPosition() + Point(3, 0));
    EXPECT_EQ(distance->value(), before);
    match.Run(0.3f);
    EXPECT_EQ(distance->value(), 3);
}

TEST_F(SightTest, ARayIsCastOnlyWithinTheVisionDistance) {
    const auto raycaster = std::make_shared<WalledIn>();
    LevelVisibility::Raycaster = raycaster;
    match.Place(survivor, generator.GetPosition() + Point(9, 0));
    const auto sight = visibility.GetVisibilityCell(survivor, generator);
    raycaster->rays = 0;
    EXPECT_EQ(sight->value(), VisibilityBlock::OutOfRange);
    EXPECT_EQ(raycaster->rays, 0);

    match.Place(survivor, generator.GetPosition() + Point(8, 0));
    EXPECT_EQ(sight->value(), VisibilityBlock::Walls);
}

TEST_F(SightTest, InvisibilityAddsItsFlagAtAnyDistance) {
    const auto sight = visibility.GetVisibilityCell(maniac, survivor);
    survivor.playerEffects->StartEffect<Effects::InvisibilityEffect>(10);
    EXPECT_EQ(sight->value(), VisibilityBlock::OutOfRange | VisibilityBlock::Invisibility);
    EXPECT_EQ(sight->ToString(), "OutOfRange, Invisibility");
    match.Place(maniac, survivor.GetPosition() + Point(4, 0));
    EXPECT_EQ(sight->value(), VisibilityBlock::Invisibility);
    EXPECT_EQ(Engine::ToText(VisibilityBlock::None), "None");
}

TEST_F(SightTest, OnlyPlayersSee) {
    EXPECT_THROW(visibility.GetVisibilityCell(generator, survivor), std::logic_error);
}

TEST(LevelVisibility, TheNextMatchDoesNotAskTheRayCasterOfTheLast) {
    const auto ofTheFirstScene = std::make_shared<WalledIn>();
    {
        const Testing::TestMatch first;
        LevelVisibility::Raycaster = ofTheFirstScene;
    }
    const Testing::TestMatch second;
    EXPECT_EQ(
        LevelVisibility::GetVisibility(second.survivor(0), second.survivor(1), 8, false),
        VisibilityBlock::None);
    EXPECT_EQ(ofTheFirstScene->rays, 0);
}

TEST(LevelVisibility, MapsOnlySingleLayersToFlags) {
    const auto flagOf = [](int layer) {
        return LevelVisibility::PhysicsLayersToVisibilityBlock(PhysicsLayers{layer});
    };
    EXPECT_EQ(flagOf(32), VisibilityBlock::ThorwableBlock);
    EXPECT_EQ(flagOf(3), VisibilityBlock::None);
    EXPECT_EQ(flagOf(64), VisibilityBlock::None);
}

} // namespace
} // namespace GameCore::Common::Game
