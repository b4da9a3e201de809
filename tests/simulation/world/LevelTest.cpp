#include "simulation/world/Level.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/abilities/progress/HealSelf.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/LevelAbilities.h"

#include <gtest/gtest.h>
#include <set>

namespace GameCore::Common::Game {
namespace {

struct LevelTest : ::testing::Test {
    Testing::TestMatch match;
    Level& level = match.level();
};

TEST_F(LevelTest, NumbersItsObjectsFromOneAndItselfLast) {
    EXPECT_EQ(level.GetTarget(0), nullptr);
    EXPECT_EQ(level.GetTarget(1), level.players()[0]);
    EXPECT_EQ(level.GetTarget(6), level.generators()[0]);
    EXPECT_EQ(level.instanceId, std::ssize(level.instances()));
    EXPECT_EQ(level.mapObjects().size(), level.instances().size() - 6);
    EXPECT_EQ(level.survivors().size(), 4u);
}

TEST(Level, ListsTheItemsThatItsDropsHold) {
    const Testing::TestMatch match({.survivors = {Testing::SurvivorRecord({{2, 1, 1}, {4, 1, 1}})}});
    const std::vector<Items::BaseItem*> items = match.level().items();
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[1]->item.id, 4);
}

TEST_F(LevelTest, ThePowerComesOnWithTheFifthGenerator) {
    for (int repaired = 1; repaired <= 6; ++repaired) {
        level.generators()[repaired]->ForceRepair();
        EXPECT_EQ(level.generatorsLeftState.value(), 5 - repaired);
        EXPECT_EQ(level.powerOn()->value(), repaired >= 5);
    }
}

TEST_F(LevelTest, CountsItsSurvivorsByCondition) {
    match.Wound(match.survivor(0));
    match.LockUp(match.survivor(1));
    match.LockUp(match.survivor(2));
    match.survivor(2).deathProgress.value(1);
    match.Tick();

    EXPECT_EQ(level.woundedSurvivors()->value(), 1);
    EXPECT_EQ(level.lockedSurvivors()->value(), 1);
    EXPECT_EQ(level.deadSurvivors()->value(), 1);
    EXPECT_EQ(level.activeSurvivors()->value(), 2);
    EXPECT_EQ(level.aliveSurvivors()->value(), 3);
    EXPECT_FALSE(level.noAlive()->value() || level.survivorsLoose()->value());
}

TEST_F(LevelTest, TheSurvivorsHaveNotLostWhileOneTriesToBreakOut) {
    for (const int survivor : {0, 1, 2}) match.LockUp(match.survivor(survivor));
    Abilities::PlayerAbilities& abilities = *match.survivor().playerAbilities;
    abilities.CurrentAbility.value(abilities.GetAbility<Abilities::FreeSelf>());
    match.LockUp(match.survivor(3));
    EXPECT_FALSE(level.survivorsLoose()->value());

    abilities.CurrentAbility.value(nullptr);
    EXPECT_TRUE(level.survivorsLoose()->value());
}

TEST_F(LevelTest, LeavesOutSpawnPointsThatAreTaken) {
    EXPECT_EQ(level.GetRandomSpawnPoint(Data::SpawnType::Survivor, true), nullptr);
    EXPECT_EQ(level.GetRandomSpawnPoint(Data::SpawnType::Maniac, false), level.maniacSpawn());
    std::set<Data::SpawnType> types;
    for (int draw = 0; draw < 100; ++draw) types.insert(level.GetRandomSpawnPoint()->type);
    EXPECT_GT(types.size(), 1u);
}

TEST_F(LevelTest, AnObjectIsATargetOfExactlyTheClassInUseOnceTheWalkIsOver) {
    PlayerObject& patient = match.survivor();
    const auto isHealed = level.levelAbilities->IsTargetOfAbility<Abilities::Heal>(patient);
    const auto healsItself = level.levelAbilities->IsTargetOfAbility<Abilities::HealSelf>(patient);
    Abilities::PlayerAbilities& abilities = *patient.playerAbilities;
    abilities.CurrentAbility.value(abilities.GetAbility<Abilities::HealSelf>());
    abilities.CurrentAbilityTarget.value(&patient);
    abilities.CurrentAbilityState.value(Abilities::AbilityStates::MovingToUsePosition);
    EXPECT_FALSE(healsItself->value());

    abilities.CurrentAbilityState.value(Abilities::AbilityStates::Using);
    EXPECT_TRUE(healsItself->value());
    EXPECT_FALSE(isHealed->value());

    const LevelAbilities& abilitiesInUse = *level.levelAbilities;
    EXPECT_EQ(abilitiesInUse.GetAbility(patient, patient)->value(), abilities.CurrentAbility.value());
    EXPECT_EQ(abilitiesInUse.GetAbility(match.survivor(1), patient)->value(), nullptr);
    EXPECT_EQ(abilitiesInUse.GetAbility(match.maniac(), *level.exits()[0]), nullptr);
}

TEST_F(LevelTest, DisposingReachesEveryObjectAndFreesNone) {
    const std::vector<GameInstance*> objects = level.instances();
    level.Dispose();
    level.Dispose();

    for (const GameInstance* object : objects) EXPECT_TRUE(object->Disposed()) << object->ToString();
    EXPECT_TRUE(level.players().empty());
}

} // namespace
} // namespace GameCore::Common::Game
