/*
 * Checks how a match is set up, reset and ended, by driving a whole simulated match and reading
 * what its fake host received. The start tests look at the level right after construction. The end
 * tests bring the local player to an outcome, let simulated time pass the delay before the report,
 * and then compare the result given to the host with the end message. Both must exist exactly once
 * and agree, whichever way the match ended.
 */
#include "simulation/match/GameCore.h"

#include "messages/Entries.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/match/Scenario.h"
#include "simulation/match/Simulation.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/DropObject.h"
#include "simulation/objects/Generator.h"

#include <gmock/gmock.h>
#include <set>

namespace GameCore::Common::Game {
namespace {

using namespace Testing;
using Data::Role;
using GameSimulation::Core::EndGameReason;
using Stats::PlayerStat;

// Gives -1 for a stat without an entry, so that a missing entry can't be mistaken for one with the
// value 0.
std::int32_t ValueFor(PlayerStat stat, const auto& entries) {
    const auto* const entry = Messages::Find(entries, static_cast<std::int32_t>(stat));
    return entry ? entry->value() : -1;
}

// Call it once the match has reported its end. A failed ASSERT leaves this helper but not the test
// that called it.
void ExpectOneEnd(
    const TestMatch& match, EndGameReason reason, bool win, std::int32_t gold, std::int32_t exp) {
    ASSERT_EQ(match.host.results.size(), 1u);
    ASSERT_EQ(match.endMessages.size(), 1u);
    const auto& message = match.endMessages[0];
    EXPECT_EQ(message.reason(), static_cast<int>(reason));
    EXPECT_EQ(message.win(), win);
    EXPECT_EQ(message.gold(), gold);
    // The tolerance is a tenth in integer division: 250 may be off by 25, while an expected 0 has
    // to match exactly.
    EXPECT_NEAR(message.silver(), exp, exp / 10);

    const auto& result = match.host.results[0];
    EXPECT_EQ(result.userid(), match.me().playerData()->userId);
    EXPECT_EQ(result.charid(), match.me().playerData()->characterId);
    EXPECT_EQ(result.win(), win);
    EXPECT_EQ(result.quit(), reason == EndGameReason::PlayerLeft);
    EXPECT_EQ(result.gold(), gold);
    // Compared with the message instead of exp, because both sides must carry the same rounded
    // amount.
    EXPECT_EQ(result.silver(), message.silver());
}

// Ends the match by actor number, unlike Disconnect, which takes a user id and may leave a pending
// end alone.
void Quit(TestMatch& match) { match.game().ForceEndGame(match.me().playerData()->actorNr); }

TEST(GameCoreStart, RegistersPlayersThenMapObjectsThenItemsThenItself) {
    // Ids count up in order of registration, so each expected id also fixes how many objects came
    // before it. Generators start at 4 and doors at 11, for example, which leaves seven ids in
    // between. A change to the standard arena or to the number of players shifts these numbers.
    const TestMatch match({.survivors = {SurvivorRecord({{2, 3, 4}}), SurvivorRecord()}});
    const Level& level = match.level();
    EXPECT_EQ(match.maniac().instanceId, 3);
    EXPECT_EQ(level.generators().front()->instanceId, 4);
    EXPECT_EQ(level.doors().front()->instanceId, 11);
    EXPECT_EQ(level.cages().front()->instanceId, 15);
    EXPECT_EQ(level.exits().front()->instanceId, 20);
    EXPECT_EQ(level.drops().front()->instanceId, 21);
    EXPECT_EQ(level.instanceId, 22);
    EXPECT_FALSE(match.me().IsBot());
    EXPECT_TRUE(match.maniac().IsBot());
}

TEST(GameCoreStart, GivesEachPlayerASpawnPointOfItsOwnOrRefusesToStart) {
    constexpr std::string_view cramped = "S.S.S\n....M\n";
    // Construction itself throws, so it is wrapped in a callable for the matcher to run.
    const auto start = [&] { const TestMatch match({.arena = cramped}); };
    EXPECT_THAT(
        start,
        testing::ThrowsMessage<std::runtime_error>(
            "The map has 3 spawn points for 4 players of role Survivor"));

    // Three survivors just fit the three 'S' cells.
    const TestMatch match({.survivors = {3, SurvivorRecord()}, .arena = cramped});
    std::set<float> columns;
    for (const PlayerObject* survivor : match.level().survivors()) columns.insert(survivor->GetPosition().x);
    // The set drops duplicates, so three values prove three different spawn points. Cells are 2
    // units wide with positions at their centres: columns 0, 2 and 4 give 1, 5 and 9, and the
    // maniac in column 4 of row 1 stands at (9, 3).
    EXPECT_THAT(columns, testing::ElementsAre(1, 5, 9));
    EXPECT_EQ(match.maniac().GetPosition(), Point(9, 3));
}

TEST(GameCoreStart, TakesSevenGeneratorsThatLieApart) {
    // Fourteen candidates in seven pairs. The two of a pair are 2 units apart, while different
    // pairs are at least 10 units from each other, so a choice of seven that lie apart has to take
    // one from each pair.
    constexpr std::string_view sevenPairs = "GG......GG......GG......GG\n"
                                            "..........................\n"
                                            "SSSS.....................M\n"
                                            "..........................\n"
                                            "....GG......GG......GG....\n";
    for (const std::uint64_t seed : {1, 2, 3}) {
        const TestMatch match({.skipCountdown = false, .seed = seed, .arena = sevenPairs});
        const auto& chosen = match.level().generators();
        ASSERT_EQ(chosen.size(), 7u);
        for (const Generator* a : chosen) {
            // Each generator counts itself, so 1 means that no other chosen one is nearer than 3
            // units.
            EXPECT_EQ(
                std::ranges::count_if(chosen, [a](const Generator* b) { return a->Distance(*b) < 3; }), 1);
        }
    }
    // With fewer than seven candidates all are taken, even though these six touch each other.
    EXPECT_EQ(TestMatch({.arena = "GGGGGG\nSSSS.M\n"}).level().generators().size(), 6u);
}

TEST(GameCoreStart, PutsBroughtItemsIntoTheirSlotsAndLeavesOutUnknownOnes) {
    // The values of an item are its id, count and level, then whether it is unlimited. The default
    // item, the unknown id 999 and the count of 0 each leave their slot empty, and the last item
    // still lands in slot 3 instead of moving up. Of the three, the unknown id is the one that
    // gets logged.
    const TestMatch match({.survivors = {SurvivorRecord({{}, {999, 1, 1}, {2, 0, 1}, {2, 3, 4, true}})}});
    const auto& slots = match.me().playerItems->slots();
    for (const std::size_t empty : {0, 1, 2}) EXPECT_EQ(slots[empty]->value(), nullptr);
    const Items::BaseItem& item = *slots[3]->value();
    EXPECT_EQ(item.level, 4);
    EXPECT_EQ(item.count().value(), 3);
    EXPECT_TRUE(item.unlimited().value());
    EXPECT_THAT(match.host.log, testing::ElementsAre(testing::HasSubstr("unknown item 999")));
}

TEST(GameCore, AResetMatchIsEmptyAndStandsStill) {
    TestMatch match;
    Generator& generator = *match.level().generators().front();
    WorkOn<Abilities::Repair>(match, match.me(), generator);
    // Repair has to be under way before the reset, or the later check for unchanged progress would
    // prove nothing.
    ASSERT_TRUE(match.RunUntil([&] { return generator.repairProgress.value() > 0; }, 2));

    match.game().Reset();
    const float progress = generator.repairProgress.value();
    match.Run(1);
    EXPECT_EQ(generator.repairProgress.value(), progress);
    EXPECT_EQ(match.level().timer.time.value(), 0);
    EXPECT_THAT(match.level().instances(), testing::IsEmpty());
    EXPECT_FALSE(match.simulation().Started());
}

TEST(GameCore, TheFlashlightTestDazzlesTheManiacFor3Of4AndAHalfSeconds) {
    TestMatch match;
    match.simulation().StartCoroutine(match.game().FlashlightTest());
    for (int round = 0; round < 2; ++round) {
        match.Run(2.5f);
        EXPECT_TRUE(match.maniac().playerEffects->HasEffect<Effects::FlashlightEffect>());
        match.Run(1);
        EXPECT_FALSE(match.maniac().playerEffects->HasEffect<Effects::FlashlightEffect>());
        match.Run(1.1f);
    }
}

TEST(GameCore, BroadcastsToOneActorOrToAll) {
    TestMatch match;
    std::vector<std::int32_t> receivers;
    match.host.deliver = [&](std::int32_t actorNr, auto&&...) { receivers.push_back(actorNr); };
    // A target of 0 means everybody: the host gets the event code but no delivery to a single
    // actor. The next call names actor 5 and is delivered to that actor alone.
    match.game().BroadcastEvent(3, Events::EndGameMessage(), 0);
    match.game().BroadcastEvent(2, Events::UpdateStateMessage(), 5);
    EXPECT_THAT(match.host.eventCodes, testing::ElementsAre(3, 2));
    EXPECT_THAT(receivers, testing::ElementsAre(5));
}

TEST(GameCoreEnd, AnEscapedSurvivorWinsAfterThreeSeconds) {
    TestMatch match;
    match.host.rankBonus = 12;
    RunThroughGate(match, match.survivor(1));
    RunThroughGate(match, match.me());
    match.Run(2.9f);
    EXPECT_THAT(match.host.results, testing::IsEmpty());
    // Until the result is reported, the escaped player may still join again.
    EXPECT_TRUE(match.game().CheckPlayerCanJoin(match.me().playerData()->userId));
    match.Run(0.3f);

    // The rank bonus is reported beside the amounts and not added to them: 250 plus 12 percent
    // would be 280, outside the tolerance of 25.
    ExpectOneEnd(match, EndGameReason::Escaped, true, 3 + 1, 200 + 50);
    EXPECT_FALSE(match.game().CheckPlayerCanJoin(match.me().playerData()->userId));
    EXPECT_EQ(match.endMessages.at(0).time(), 8);
    EXPECT_EQ(match.endMessages.at(0).bonuspercents(), 12);
    const auto& result = match.host.results.at(0);
    EXPECT_EQ(result.bonuspercents(), 12);
    EXPECT_EQ(ValueFor(PlayerStat::SurvivorEscape, result.stats()), 200);
    EXPECT_EQ(ValueFor(PlayerStat::SurvivorNoWounds, result.statscounter()), 1);
}

TEST(GameCoreEnd, ADeadSurvivorLosesButKeepsWhatItHasEarned) {
    for (const bool quits : {false, true}) {
        TestMatch match;
        match.me().playerStats->AddStat(PlayerStat::SurvivorRepair, 1);
        KillInCage(match, match.me());
        match.Run(0.4f);
        EXPECT_THAT(match.host.results, testing::IsEmpty());
        // 0.4 s is still within the delay and 0.7 s is past it. Quitting in between brings the
        // report forward but keeps Dead as the reason, and the silver earned by repairing is kept
        // as well.
        quits ? Quit(match) : match.Run(0.3f);
        ExpectOneEnd(match, EndGameReason::Dead, false, 0, 120);
    }
}

TEST(GameCoreEnd, TheManiacWinsOnlyIfNobodyEscaped) {
    for (const auto& [oneEscapes, quits] :
         {std::pair(false, false), {true, false}, {false, true}, {true, true}}) {
        TestMatch match({.local = Role::Maniac});
        for (const std::size_t index : {0, 1, 2}) KillInCage(match, match.survivor(index));
        match.Run(1);
        // Three dead survivors don't end the match for the maniac while the fourth is still in
        // play.
        EXPECT_THAT(match.host.results, testing::IsEmpty());
        oneEscapes ? RunThroughGate(match, match.survivor(3)) : KillInCage(match, match.survivor(3));
        quits ? Quit(match) : match.Run(0.7f);
        // One escape is enough to turn the win into a loss, with 4 gold instead of 9 and 300
        // silver instead of 600. Quitting after the last survivor is gone changes neither the
        // reason nor the amounts.
        ExpectOneEnd(
            match,
            EndGameReason::NoAliveSurvivors,
            !oneEscapes,
            oneEscapes ? 4 : 6 + 3,
            oneEscapes ? 300 : 600);
        EXPECT_TRUE(match.survivor(0).playerData()->IsEndedGame);
    }
}

TEST(GameCoreEnd, LeavingIsALossAtOnce) {
    TestMatch match;
    // Neither the id 4711 nor that of a team mate ends the match for the local player.
    match.game().Disconnect(4711);
    match.game().Disconnect(match.survivor(1).playerData()->userId);
    EXPECT_THAT(match.host.results, testing::IsEmpty());
    match.game().Disconnect(match.me().playerData()->userId);
    // No time is run before this check, because leaving is reported without a delay.
    ExpectOneEnd(match, EndGameReason::PlayerLeft, false, 0, 0);
}

TEST(GameCoreEnd, QuittingWithinTheEscapeDelayIsReportedOnceAsAnEscape) {
    TestMatch match;
    match.Wound(match.me());
    RunThroughGate(match, match.me());
    // The escape already counts, so a disconnect during the delay is neither reported nor shown on
    // the player, who stays connected. An explicit quit is what brings the report forward.
    match.game().Disconnect(match.me().playerData()->userId);
    EXPECT_THAT(match.host.results, testing::IsEmpty());

    Quit(match);
    EXPECT_EQ(match.host.results.size(), 1u);
    // Runs past the three seconds of the escape delay, so that a timer still pending would show up
    // as a second result.
    match.Run(4);
    ExpectOneEnd(match, EndGameReason::Escaped, true, 3, 200);
    EXPECT_EQ(StatOf(match.me(), PlayerStat::SurvivorNoWounds).count, 0);
    EXPECT_TRUE(match.me().connected.value());
}

TEST(GameCoreEnd, TheEndMessageWaitsForTheHostToAcceptTheResult) {
    TestMatch match;
    match.host.acceptsResultsAtOnce = false;
    Quit(match);
    match.Run(1);
    EXPECT_THAT(match.endMessages, testing::IsEmpty());
    // The result reached the host on quitting. Accepting it is what releases the end message, so
    // both can be checked only from here on.
    match.host.AcceptResults();
    ExpectOneEnd(match, EndGameReason::PlayerLeft, false, 0, 0);
}

} // namespace
} // namespace GameCore::Common::Game
