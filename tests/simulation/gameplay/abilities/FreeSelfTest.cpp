/*
 * Checks how a caged survivor frees itself: what it needs, how long a try takes, how its chance
 * grows, and how it excludes a rescue by a mate. Tests fill in items and properties first, then
 * BeginCaged starts the match and locks the local player up. The properties for chance and speed
 * make the outcomes predictable.
 */
#include "simulation/gameplay/abilities/hits/FreeSelf.h"

#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/objects/Cage.h"
#include "simulation/properties/PlayerStat.h"

namespace GameCore::Common::Game::Abilities {
namespace {

class FreeSelfTest : public AbilityScenario {
protected:
    // Call it after Give and SetProperty, because the match is built from the setup here. The cage
    // is dereferenced without a tick in between, so locking must take effect at once.
    Cage& BeginCaged() {
        Begin(Role::Survivor);
        match->LockUp(me());
        return *me().LockedInCage.value();
    }
    Data::PlayerData& myRecord() { return setup.survivors.front(); }
};

TEST_F(FreeSelfTest, NeedsSomethingThatAllowsIt) {
    Cage& cage = BeginCaged();
    EXPECT_FALSE(My<FreeSelf>()->IsActive()->value());
    EXPECT_FALSE(Can<FreeSelf>(cage));
    EXPECT_EQ(My<FreeSelf>()->LocalizationTagOfDisabledAbility(), "Map_message_abilityFreeDisabled");
}

TEST_F(FreeSelfTest, WaitsForTheNextLockpickAfterAFailure) {
    // A chance of 0 makes the try fail whatever the seed.
    SetProperty(CharacterPropertyEnum::unlock_chance, 0);
    SetProperty(CharacterPropertyEnum::free, 6);
    Give(myRecord(), "Lockpick", 2);
    Cage& cage = BeginCaged();
    Use<FreeSelf>(cage);
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_FALSE(My<FreeSelf>()->IsActive()->value());
    // The tag tells this wait apart from having nothing to use, which gives the disabled message
    // in the test above.
    EXPECT_EQ(My<FreeSelf>()->LocalizationTagOfDisabledAbility(), "Map_message_abilityNotReady");
}

TEST_F(FreeSelfTest, ASuccessfulTryOpensTheCageAndSpendsThePlainLockpick) {
    SetProperty(CharacterPropertyEnum::unlock_chance, 1);
    // A whole try therefore takes 3 s, and 1.5 s bring it to one half. The tolerance of 0.05 used
    // below equals three ticks, as each adds 2 * 0.05 / 6, about 0.017.
    SetProperty(CharacterPropertyEnum::free, 2); // a third of the cost
    Give(myRecord(), "GoldenLockpick");
    Give(myRecord(), "Lockpick");
    Cage& cage = BeginCaged();
    // Recording starts before the try; the reference shows results that arrive later.
    const auto& results = Record(me().freeSelfResultStream);
    ASSERT_EQ(My<FreeSelf>()->AvailableTargetStatus()->value(), &StatusOf<FreeSelf>(cage));

    Use<FreeSelf>(cage);
    match->Run(1.5f);
    EXPECT_NEAR(cage.freeSelfProgress.value(), 0.5f, 0.05f);
    EXPECT_EQ(me().activity.value(), PlayerActivity::Free);

    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(results, std::vector{true});
    EXPECT_FALSE(me().LockedInCage.value());
    EXPECT_EQ(cage.freeSelfProgress.value(), 0);
    EXPECT_EQ(CountOf(PlayerStat::SurvivorFreeSelf), 1);
    ASSERT_EQ(me().playerItems->items().size(), 1U);
    EXPECT_EQ(firstItem()->item.name, "GoldenLockpick");
}

TEST_F(FreeSelfTest, EachFailureRaisesTheChanceUntilASuccessResetsIt) {
    // An eighth is exact in binary, as are its multiples, so the chances can be compared for
    // equality.
    constexpr float base = 0.125f;
    SetProperty(CharacterPropertyEnum::unlock_chance, base);
    SetProperty(CharacterPropertyEnum::free, 6);
    Give(myRecord(), "Key");
    Cage& cage = BeginCaged();
    const auto& results = Record(me().freeSelfResultStream);

    // The chance goes 0.125, 0.25, 0.375 and so on. The eighth try reaches 1, so a ninth would
    // break the limit and end the test instead of looping forever. The single Key has to serve all
    // tries.
    for (float tries = 1; me().LockedInCage.value(); ++tries) {
        ASSERT_EQ(My<FreeSelf>()->Chance()->value(), tries * base);
        ASSERT_LE(tries * base, 1);
        Use<FreeSelf>(cage);
        ASSERT_TRUE(RunUntilIdle());
    }
    // A success on the first try would show no rise at all, so a different seed or draw order can
    // make this fail.
    EXPECT_FALSE(results.front()) << "the seed must give a failure";
    EXPECT_TRUE(results.back());
    EXPECT_EQ(My<FreeSelf>()->Chance()->value(), base);
}

TEST_F(FreeSelfTest, ATryAndARescueExcludeEachOther) {
    Give(myRecord(), "Key");
    Cage& cage = BeginCaged();
    StandAt(mate(), cage);
    const auto& mateCanFree = Of<Free>(mate())->GetAbilityTargetStatus(&cage)->CanTrigger();
    ASSERT_TRUE(mateCanFree->value());

    Use<FreeSelf>(cage);
    // No tick lies between the start of the try and this check, so the exclusion must work
    // immediately. The same holds for the rescue below.
    EXPECT_FALSE(mateCanFree->value());
    abilities().TryCancelCurrentAbility(true);

    Of<Free>(mate())->Trigger(&cage);
    EXPECT_FALSE(Can<FreeSelf>(cage));
}

TEST_F(FreeSelfTest, ATryAfterACancelledOneIsNoFaster) {
    // At this rate a try takes 6 s, so 3 s give one half. If the second before the cancellation
    // still counted, the progress would be about 0.67, well outside the tolerance.
    SetProperty(CharacterPropertyEnum::free, 1);
    Give(myRecord(), "Key");
    Cage& cage = BeginCaged();
    Use<FreeSelf>(cage);
    match->Run(1);
    abilities().TryCancelCurrentAbility(true);

    Use<FreeSelf>(cage);
    match->Run(3);
    EXPECT_NEAR(cage.freeSelfProgress.value(), 0.5f, 0.05f);
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
