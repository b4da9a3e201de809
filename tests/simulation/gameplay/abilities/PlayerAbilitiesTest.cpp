/*
 * Tests the set of abilities a player owns and the rules by which one use gives way to another. A
 * use begins with StartMovingToUsePosition, which either starts at once or waits in a walking
 * state until the player comes into range. An item used in the middle of work parks that work in
 * PreviousAbility, from which it can resume. The tests compare the exact history of started, done,
 * cancelled and ended events, so an unwanted extra start fails them as surely as a missing one.
 * Others cover stopping, disposing, bots and log lines.
 */
#include "config/Config.h"
#include "simulation/gameplay/abilities/AbilityFactory.h"
#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/hits/BreakGenerator.h"
#include "simulation/gameplay/abilities/hits/Hit.h"
#include "simulation/gameplay/abilities/hits/Teleport.h"
#include "simulation/gameplay/abilities/progress/HealSelf.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Door.h"
#include "tools/logging/Logger.h"

#include <algorithm>

namespace GameCore::Common::Game::Abilities {
namespace {

using namespace GameSimulation::Utils;

// Collects log entries in memory, so that a test can count lines after the fact.
class AbilityLines final : public LoggerStream {
public:
    AbilityLines() : LoggerStream(0) {
        Settings(LogSettings::Server | LogSettings::Abilities | LogSettings::Methods | LogSettings::Max);
    }

    // Compares whole entries, not parts of them, so an expected line has to match to the last
    // character.
    auto Count(const std::string& line) const { return std::ranges::count(cache, line, &Entry::text); }

private:
    // Does nothing on purpose: the entries have to stay in the cache, where Count reads them.
    void LogCache() override {}
};

class PlayerAbilitiesTest : public AbilityScenario {
protected:
    // Puts the player at the generator with the items already in hand. The explosion chance is
    // zero so that a failure of the generator can't add events to the history or interrupt the
    // repair.
    void BeginAtGeneratorWith(std::string_view itemName, int count = 1) {
        SetProperty(CharacterPropertyEnum::explosion_chance, 0);
        Give(setup.survivors.front(), itemName, count);
        Begin(Role::Survivor);
        StandAt(me(), generator());
    }

    // Makes the item be refused for a while without taking it away. Tests that use this run for 6
    // afterwards, longer than the 5 given here, so a use that was merely waiting for the cooldown
    // would show itself.
    void StartCooldownOfFirstItem() const {
        me().playerItems->GroupCooldowns->SetCooldown(firstItem()->CooldownGroup(), 5, 1);
    }

    // Keeps the order in which the set is iterated, and the test below compares that order too.
    static std::vector<int> IdsOf(const PlayerObject& player) {
        std::vector<int> ids;
        for (const BaseAbility* ability : *player.playerAbilities) ids.push_back(ability->ability.id);
        return ids;
    }
};

TEST_F(PlayerAbilitiesTest, APlayerHasTheConfiguredAbilitiesAndTheItemAbilitiesOfItsRole) {
    Begin(Role::Maniac);
    // The survivor has seven abilities with low ids and then ten from 1000 on. The maniac has five
    // from 102 on, eight from 1100 on and finally 101, so its order isn't sorted by id.
    EXPECT_EQ(
        IdsOf(mate()),
        (std::vector{1, 2, 3, 4, 5, 6, 7, 1000, 1001, 1002, 1003, 1004, 1005, 1006, 1007, 1008, 1009}));
    EXPECT_EQ(
        IdsOf(me()),
        (std::vector{102, 103, 104, 105, 106, 1100, 1101, 1102, 1103, 1104, 1105, 1106, 1107, 101}));
    EXPECT_EQ(abilities().GetAbilityById(1102)->ToString(), "UseSpearAbility");
    // Id 6 belongs to a survivor, so the maniac's lookup yields nothing.
    EXPECT_FALSE(abilities().GetAbilityById(6));

    std::vector<BaseAbility*> visited;
    abilities().ForEachAbility([&](BaseAbility& ability) { visited.push_back(&ability); });
    EXPECT_EQ(visited.size(), IdsOf(me()).size());
    EXPECT_EQ(visited.front(), My<Hit>());
}

TEST_F(PlayerAbilitiesTest, EveryConfiguredNameHasItsClass) {
    Begin(Role::Survivor);
    // Going through the configuration itself means that a newly configured ability is covered
    // without a change here: one without a class fails with its name.
    for (const auto& [id, data] : Data::Config::Inst().Abilities) {
        const auto ability = AbilityFactory::CreateAbility(data);
        ASSERT_TRUE(ability) << data.name;
        EXPECT_EQ(ability->ToString(), data.name);
    }
    // An unknown name gives an empty result and not a default ability.
    EXPECT_FALSE(AbilityFactory::CreateAbility({.name = "Fly"}));
}

TEST_F(PlayerAbilitiesTest, AUseStartsWhenTheWalkComesIntoRange) {
    Begin(Role::Survivor);
    // At 4 from its centre the generator is too far away to be repaired but near enough for the
    // walk to begin.
    match->Place(me(), generator().GetPosition() + Point(4, 0));
    int arrivals = 0;
    abilities().StartMovingToUsePosition(My<Repair>(), &generator(), [&] { ++arrivals; });
    EXPECT_EQ(abilities().CurrentAbilityState.value(), AbilityStates::MovingToUsePosition);
    EXPECT_EQ(me().activity.value(), PlayerActivity::Idle);
    EXPECT_EQ(arrivals, 0);

    // No time passes between the move and the checks, so it is the change of position itself that
    // starts the use and calls the arrival callback.
    StandAt(me(), generator());
    EXPECT_EQ(abilities().CurrentAbilityState.value(), AbilityStates::Using);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(history, Names{"Repair started"});
}

TEST_F(PlayerAbilitiesTest, AWalkThatWasGivenUpStartsNothing) {
    Begin(Role::Survivor);
    match->Place(me(), generator().GetPosition() + Point(4, 0));
    Use<Repair>(generator());
    abilities().CancelMovingToUsePosition();
    StandAt(me(), generator());
    EXPECT_TRUE(history.empty());
}

TEST_F(PlayerAbilitiesTest, AnotherActionEndsARepair) {
    BeginAtGeneratorWith("FirstAid");
    StandAt(mate(), generator());
    match->Wound(mate());
    match->Wound(me());
    Use<Repair>(generator());
    // Healing takes over although the repair was running, and the player has to leave the
    // generator's list of workers at the same moment.
    Use<Heal>(mate());
    EXPECT_EQ(current(), My<Heal>());
    EXPECT_EQ(generator().actors().Count(), 0U);

    Use<Repair>(generator());
    Use<HealSelf>(me());
    // Healing oneself first spends the kit as an item use. The run gives that item use time to
    // finish, after which HealSelf must follow and not the interrupted repair.
    match->Run(0.2f);
    EXPECT_EQ(current(), My<HealSelf>()); // and not the repair, as after other items
}

TEST_F(PlayerAbilitiesTest, ACagingEndsASabotageButIsNotEndedItself) {
    Begin(Role::Maniac);
    // A generator can be sabotaged while its repair has begun but isn't complete, so 0 or 1
    // wouldn't do here.
    generator().repairProgress.value(0.9f);
    StandAt(me(), generator());
    PlayerObject& other = match->survivor(2);
    // Both survivors are stunned at the maniac's feet, so the second one is refused because a
    // caging is already going on and not because it is out of reach.
    for (PlayerObject* victim : {&mate(), &other}) {
        match->Stun(*victim);
        match->Place(*victim, me().GetPosition());
    }
    Use<BreakGenerator>(generator());
    Use<Teleport>(mate());
    EXPECT_EQ(current(), My<Teleport>());
    Use<Teleport>(other);
    Use<BreakGenerator>(generator());
    // The target is still the first survivor after two more requests, one for another survivor and
    // one for the generator.
    EXPECT_EQ(abilities().CurrentAbilityTarget.value(), &mate());
}

TEST_F(PlayerAbilitiesTest, AHitReplacesAWalkAndIsTriggeredOnce) {
    SetProperty(CharacterPropertyEnum::dodge_chance, 0);
    Begin(Role::Maniac);
    generator().repairProgress.value(0.9f);
    StandAt(me(), generator());
    Use<BreakGenerator>(generator());
    abilities().TryCancelCurrentAbility(true);
    // From 4 away the renewed sabotage is a walk and not yet a strike, which is the state the hit
    // has to replace.
    match->Place(me(), generator().GetPosition() + Point(4, 0));
    Use<BreakGenerator>(generator());

    // Recording starts after the earlier sabotage attempts, so the list holds the swing at the
    // survivor alone. A second trigger within the run would add another entry.
    const auto& swings = Record(me().attackStream);
    match->Place(mate(), me().GetPosition() + Point(1, 0));
    match->Run(1);
    EXPECT_EQ(swings, std::vector<GameInstance*>{&mate()});
    EXPECT_FALSE(current());
}

TEST_F(PlayerAbilitiesTest, ARepairIsResumedAfterAnItem) {
    BeginAtGeneratorWith("EnergyDrink");
    Use<Repair>(generator());
    match->Run(1);

    ASSERT_TRUE(me().playerItems->TriggerItem(firstItem()));
    // Checked without running the clock: the repair lets go of the generator as soon as the item
    // is used.
    EXPECT_EQ(generator().actors().Count(), 0U);
    match->Run(0.2f);
    // There is no "Repair cancelled" between the two starts, because the repair was parked. Its
    // second start comes from the set itself, without a new request.
    EXPECT_EQ(
        history,
        (Names{
            "Repair started",
            "UseEnergyDrinkAbility started",
            "UseEnergyDrinkAbility done",
            "Repair started"}));
    EXPECT_EQ(generator().actors().Count(), 1U);
}

TEST_F(PlayerAbilitiesTest, ASabotageGoesOnWithItsNextStrikeAfterAnItem) {
    Give(setup.maniac, "FuryPotion");
    // Shows that the item delays the next strike but doesn't restart the cycle. The first strike
    // falls before 0.7, at 1.2 there is still just one, and by 1.7 the second has fallen.
    const auto expectNextStrike = [this](BaseAbility* sabotage, GameInstance& target) {
        StandAt(me(), target);
        const auto& swings = Record(me().attackStream);
        abilities().StartMovingToUsePosition(sabotage, &target);
        match->Run(0.7f);
        ASSERT_TRUE(me().playerItems->TriggerItem(firstItem()));
        match->Run(0.5f);
        EXPECT_EQ(swings.size(), 1U);
        match->Run(0.5f);
        EXPECT_EQ(swings.size(), 2U);
        EXPECT_EQ(current(), sabotage);
    };
    Begin(Role::Maniac);
    generator().repairProgress.value(0.9f);
    expectNextStrike(My<BreakGenerator>(), generator());
    // The second match begins from the same setup, so the maniac has a potion again although the
    // first one was drunk.
    Begin(Role::Maniac);
    expectNextStrike(My<BreakDoor>(), *match->level().doors().front());
}

TEST_F(PlayerAbilitiesTest, ARepairIsForgottenWithTheItemUseThatWasGivenUp) {
    BeginAtGeneratorWith("EnergyDrink");
    Use<Repair>(generator());
    ASSERT_TRUE(me().playerItems->TriggerItem(firstItem()));
    EXPECT_EQ(abilities().PreviousAbility.value(), My<Repair>());
    // Cancelling the item use must also clear the parked repair, or it could resume after
    // something unrelated.
    abilities().TryCancelCurrentAbility(true);
    EXPECT_FALSE(abilities().PreviousAbility.value());
}

TEST_F(PlayerAbilitiesTest, ARepairIsNotResumedAtTheCostOfInvisibility) {
    BeginAtGeneratorWith("InvisiblePotion");
    Use<Repair>(generator());
    ASSERT_TRUE(me().playerItems->TriggerItem(firstItem()));
    match->Run(1);
    // Unlike after the energy drink, the repair stays off here, and PreviousAbility is empty so
    // that it can't come back later either.
    EXPECT_FALSE(current());
    EXPECT_FALSE(abilities().PreviousAbility.value());
}

TEST_F(PlayerAbilitiesTest, AToolBoxIsConsumedBeforeARepairUnlessOneIsInEffect) {
    // Two boxes, so that one is left to show whether the second repair leaves it alone.
    BeginAtGeneratorWith("ToolBox", 2);
    int moveOrders = 0;
    // The third argument is an empty arrival callback, and the fourth counts the orders to move.
    // One request must give one order, even though it runs an item use and then the repair.
    abilities().StartMovingToUsePosition(My<Repair>(), &generator(), {}, [&] { ++moveOrders; });
    match->Run(0.2f);
    EXPECT_EQ(
        history, (Names{"UseRepairItemAbility started", "UseRepairItemAbility done", "Repair started"}));
    EXPECT_EQ(moveOrders, 1);
    EXPECT_TRUE(me().playerEffects->HasEffect<Effects::RepairItemEffect>());

    // The repair stops but the effect of the first box goes on, so the next repair starts directly
    // and the count stays at 1.
    abilities().TryCancelCurrentAbilityFromJoystick();
    Use<Repair>(generator());
    EXPECT_EQ(current(), My<Repair>());
    EXPECT_EQ(firstItem()->count().value(), 1);
}

TEST_F(PlayerAbilitiesTest, ARepairWhoseToolBoxIsRefusedGoesOnWithoutItAndIsNotParked) {
    BeginAtGeneratorWith("ToolBox");
    StartCooldownOfFirstItem();
    Use<Repair>(generator());
    match->Run(6);

    // A repair parked by mistake would start again after this cancel, and the following run gives
    // it time to do so. The item must also still be there, since it was refused.
    My<Repair>()->Cancel(false);
    match->Run(1);
    EXPECT_EQ(history, (Names{"Repair started", "Repair cancelled"}));
    EXPECT_TRUE(firstItem());
}

TEST_F(PlayerAbilitiesTest, ARefusedKitDoesNotHealForFree) {
    BeginAtGeneratorWith("FirstAid");
    match->Wound(me());
    StartCooldownOfFirstItem();
    // With the kit refused, healing must not begin, neither now nor once the cooldown has run out.
    Use<HealSelf>(me());
    match->Run(6);

    Use<Repair>(generator());
    // Ending another ability is the moment at which parked work resumes, so a HealSelf left
    // waiting would appear in the history here.
    My<Repair>()->Cancel(false);
    EXPECT_EQ(history, (Names{"Repair started", "Repair cancelled"}));
}

TEST_F(PlayerAbilitiesTest, AStoppedSetRefusesEveryUse) {
    BeginAtGeneratorWith("EnergyDrink");
    abilities().Stop();
    Use<Repair>(generator());
    EXPECT_TRUE(history.empty());

    // Calling Trigger goes past the check that refused the use above. The routine still ends as
    // cancelled, without a start and without progress on the generator.
    My<Repair>()->Trigger(&generator());
    match->Run(1);
    EXPECT_EQ(history, Names{"Repair cancelled"});
    EXPECT_EQ(generator().repairProgress.value(), 0);

    abilities().Start();
    Use<Repair>(generator());
    EXPECT_EQ(current(), My<Repair>());
}

TEST_F(PlayerAbilitiesTest, DisposingEndsAllRoutinesOfAnAbility) {
    Begin(Role::Maniac);
    const auto& results = Record(me().successAttack);
    My<Hit>()->Trigger(&mate());
    // The second trigger comes while the first is still running, so the ability has two routines
    // at once and disposing has to end both of them.
    My<Hit>()->Trigger(&mate());
    // The swing is still being prepared at 0.2, so a routine that survived would report a result
    // during the run below.
    match->Run(0.2f);

    abilities().Dispose();
    // A second call has to be harmless.
    abilities().Dispose();
    match->Run(1);
    EXPECT_TRUE(results.empty());
    EXPECT_TRUE(IdsOf(me()).empty());
}

TEST_F(PlayerAbilitiesTest, ABotStandsStillAndFacesItsTarget) {
    Begin(Role::Survivor);
    PlayerObject& bot = mate();
    bot.Bot.value(true);
    match->Place(bot, generator().GetPosition() + Point(0, 1));
    PlayerAbilities& set = *bot.playerAbilities;
    EXPECT_TRUE(set.AllowMovement->value());

    set.StartMovingToUsePosition(Of<Repair>(bot), &generator());
    EXPECT_FALSE(set.AllowMovement->value());
    // Turned away after the use began, so the bot has to correct its facing while it works and not
    // just at the start.
    bot.playerMovement->SetRotation(0);
    match->Run(3.2f);
    // The bot stands at (0, 1) from the generator, so the target lies in direction (0, -1), which
    // is -90 degrees.
    EXPECT_EQ(bot.playerMovement->localRotation().value(), -90);
}

TEST_F(PlayerAbilitiesTest, LogsCallsAndChanges) {
    BeginAtGeneratorWith("EnergyDrink");
    const auto log = std::make_shared<AbilityLines>();
    // Installed after Begin, so the lines written while the match was set up aren't counted.
    match->level().logger = std::make_shared<Logger>(std::vector<std::shared_ptr<LoggerStream>>{log});
    Use<Repair>(generator());
    // The player is already in range and no walk is cancelled, so the event is sent by hand to
    // check its line.
    abilities().CancelMovingToUseAbilityPoint.Send(My<Repair>(), &generator());

    const std::string use = "ability \"Repair\", target \"" + generator().ToString() + '"';
    const std::string prefix = "[L] player-" + std::to_string(me().instanceId) + ": ";
    const std::string expected[] = {
        "Invoke StartMovingToUsePosition: carrier \"" + me().ToString() + "\", " + use,
        prefix + "Ability State - MovingToUsePosition",
        prefix + "Activity - Repair",
        prefix + "AbilityTriggered: " + use,
        prefix + "CancelMovingToUseAbilityPoint: " + use};
    // Exactly one match is required, so a line logged twice fails as well as a missing one.
    for (const std::string& line : expected) EXPECT_EQ(log->Count(line), 1) << line;
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
