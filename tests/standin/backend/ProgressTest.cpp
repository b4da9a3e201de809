/*
 * Checks the rules of daily progress, premium, stock and workbenches by calling them directly on
 * an account in memory, without a server. A Player is a view of an account at one clock time: what
 * it changes stays in the account, where the next Player finds it. Tests therefore let time pass
 * by making another Player with a later clock, and the order of those steps matters. Refreshing
 * such a Player settles what has happened since, such as finished productions, midnight rewards
 * and the end of the premium.
 */
#include "config/DevelopmentConfig.h"
#include "standin/backend/rules/Accounts.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Matches.h"
#include "standin/backend/rules/Quests.h"
#include "standin/backend/rules/Shop.h"
#include "standin/backend/rules/Workshop.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>

namespace Standin {
namespace {

using Quests::Daily;

class ProgressTest : public testing::Test {
protected:
    static constexpr int Bandage = 1; // takes ten minutes

    ProgressTest() {
        Accounts::Create(player, 1, false);
        Accounts::Refresh(player);
    }

    // Starts and finishes the match at the same clock time, so it has no duration. The experience
    // goes under key 0 of the statistics, apart from the counters that the quests of kills or
    // escapes read.
    static void PlayMatch(
        Player& player, int character, const std::map<int, int>& counts, int experience, bool wins = false) {
        Rest::Game::StartMatch start;
        start.set_mapid(1);
        start.set_charid(character);
        Matches::Start(player, start);
        Rest::Game::Result result;
        result.mutable_result()->set_win(wins);
        for (const auto& [stat, count] : counts)
            Messages::Add(*result.mutable_result()->mutable_statscounter(), stat, count);
        Messages::Add(*result.mutable_result()->mutable_stats(), 0, experience);
        Matches::Finish(player, result);
    }

    /// The player as the next request finds it, with the system's clock at that time.
    Player At(std::int64_t clock) {
        // Refers to the fixture's account instead of copying it, so the refresh is kept and
        // successive calls build on each other. The fixture's own player keeps its old clock.
        Player later(account, player.config, clock);
        Accounts::Refresh(later);
        return later;
    }

    static void Craft(Player& crafter, int item) {
        Rest::User::Workshop::BuildItem build;
        build.set_workbenchid(1);
        build.set_itemid(item);
        Workshop::Build(crafter, build);
    }
    /// Collects what the first workbench has made, and returns the pieces.
    static int Collect(Player& collector) {
        // Counts pieces over all stacks, since the account may hold some already and it doesn't
        // matter which stack the new ones join.
        const auto stocked = [&] {
            int pieces = 0;
            for (const auto& stack : collector.user.itemssurvivor()) pieces += stack.value().count();
            return pieces;
        };
        const int before = stocked();
        Rest::User::Workshop::CollectItem collect;
        collect.set_workbenchid(1);
        Workshop::Collect(collector, collect);
        return stocked() - before;
    }

    // The state holds just a quest's id, so its type is looked up in the configuration. The type
    // must be among the player's current daily quests.
    int ProgressOf(Daily::DailyQuestType type) const {
        const auto isOfType = [&](const Rest::StateDailyQuest& quest) {
            return Lookup(player.config.dailyquests(), quest.id()).type() == type;
        };
        return std::ranges::find_if(player.user.dailyquests(), isOfType)->progress();
    }

    Account account;
    // The account must be declared first, because the player refers to it. The clock starts on a
    // whole multiple of a day, so adding days lands on midnight again.
    Player player{account, GameCore::Data::DevelopmentConfig::message(), 1000LL * Player::SecondsPerDay};
};

TEST_F(ProgressTest, MatchesAdvanceEveryDailyQuestThatTheyAreAbout) {
    constexpr int Runner = 1, Butcher = 101;
    constexpr int Escape = 5, HelpEscape = 6, Kill = 103; // in the report's statistics
    Rest::Server::Game::UseItem use;
    use.set_itemid(Bandage);
    for (int i = 0; i < 4; ++i) Matches::UseItem(player, use);
    PlayMatch(player, Runner, {{Escape, 1}, {HelpEscape, 2}}, 200);
    PlayMatch(player, Butcher, {{Kill, 3}}, 180);

    // The experience is the sum of both matches: 200 + 180 = 380.
    const std::pair<Daily::DailyQuestType, int> expected[] = {
        {Daily::Escape, 1},
        {Daily::HelpEscape, 2},
        {Daily::Kill, 3},
        {Daily::Items, 4},
        {Daily::Rating, 2}, // a star for each match
        {Daily::Exp, 380}};
    for (const auto& [type, progress] : expected)
        EXPECT_EQ(ProgressOf(type), progress) << Daily::DailyQuestType_Name(type);
}

TEST_F(ProgressTest, QuestsCountTheExperienceOfThePremiumAndStarsDoNot) {
    const auto& league = Lookup(player.config.leagues(), 1);
    account.set_premiumend(player.now() + Player::SecondsPerDay);
    // One point short of a star before the premium, but well past it afterwards. If a star took
    // 100, the report would say 99 and the player would gain 99 * 3 / 2 = 148, and still no star
    // may be counted.
    PlayMatch(player, 1, {}, league.incexp() - 1);
    const int gained = (league.incexp() - 1) * 3 / 2;
    EXPECT_EQ(player.user.experience(), gained);
    EXPECT_EQ(ProgressOf(Daily::Exp), gained);
    EXPECT_EQ(ProgressOf(Daily::Rating), 0);

    constexpr int Earn600InOneMatch = 44;
    Quests::StartChapter(player, Lookup(player.config.storyquests(), Earn600InOneMatch).chapter());
    // The premium still runs, so 400 becomes 400 * 3 / 2 = 600, just what the quest asks for.
    // Without the premium's share it would stay open.
    PlayMatch(player, 1, {}, 400);
    const auto quest =
        std::ranges::find(player.user.storyquests(), Earn600InOneMatch, &Rest::StateDailyQuest::id);
    EXPECT_EQ(quest->state(), Rest::StateDailyQuest::Completed);
}

TEST_F(ProgressTest, PremiumThatIsRenewedEarlyKeepsItsDays) {
    player.AddGold(1000);
    Rest::Shop::BuyPremium week;
    week.set_id(1);
    Shop::BuyPremium(player, week);
    // Two days into the first week five are left. The second week must be added to the old end,
    // which gives twelve days, and not to the present time, which would give seven.
    Player later(account, player.config, player.now() + 2 * Player::SecondsPerDay);
    Shop::BuyPremium(later, week);
    EXPECT_EQ(later.SecondsUntil(account.premiumend()), (5 + 7) * Player::SecondsPerDay);
}

TEST_F(ProgressTest, ABoughtItemTakesTheCellOfTheScarcestIfTheStockIsFull) {
    constexpr int InvisiblePotion = 5, Scarcest = 8, NextScarcest = 3;
    player.user.clear_itemssurvivor();
    for (int item = 1; item <= 13; ++item) {
        // Twelve kinds fill the stock and the offer brings two new ones. The second of these must
        // displace the kind with 21 pieces, although the first new one, with its 20, is scarcer by
        // then.
        if (item != InvisiblePotion) // the offer has 20 pieces of each kind
            Inventory::Add(player, item, item == Scarcest ? 1 : item == NextScarcest ? 21 : 30);
    }
    Shop::Deliver(player, "offer_super");
    std::map<int, int> cells;
    for (const auto& stack : player.user.itemssurvivor()) cells[stack.value().id()] = stack.key();
    EXPECT_EQ(cells.size(), 14u);
    // Compares both ways: the two scarcest kinds must lie beyond the stock's cells, and the other
    // twelve within them.
    for (const auto& [item, cell] : cells)
        EXPECT_EQ(cell > Inventory::StockSlots, item == Scarcest || item == NextScarcest) << item;
}

TEST_F(ProgressTest, AFullStockKeepsItsKindsAndLearnsWhatAnEmptyOneWould) {
    for (int item = 1; item <= Inventory::StockSlots; ++item) Inventory::Add(player, item, 1);
    // Copied once the stock is full, so the two accounts differ in nothing but their stock.
    Account withFreeCells = account;
    withFreeCells.mutable_user()->clear_itemssurvivor();
    // Works on the account passed in, with a Player of its own, and returns the ids of the items
    // that have a level afterwards.
    const auto winAndTakeGift = [this](Account& career) {
        Player winner(career, player.config, player.now());
        PlayMatch(winner, 1, {}, 0, true);
        Workshop::TakeGift(winner, {});
        std::set<int> unlocked;
        for (const auto& item : career.user().itemlevels()) unlocked.insert(item.key());
        return unlocked;
    };
    // Read before the win, which adds to the same list. Without the check that something was
    // learned, two unchanged sets would pass the comparison below.
    const int known = account.user().itemlevels_size();
    const std::set<int> learned = winAndTakeGift(account);
    EXPECT_GT(std::ssize(learned), known);
    EXPECT_EQ(learned, winAndTakeGift(withFreeCells));
    EXPECT_EQ(player.user.itemssurvivor_size(), Inventory::StockSlots);
}

TEST_F(ProgressTest, ARewardThatWaitsAtMidnightIsPaid) {
    Rest::User::DailyQuests::CollectReward collect;
    collect.set_id(1);
    // Both quests are complete but just the first is collected, so the second one's reward is
    // still waiting at midnight.
    for (const int quest : {1, 2}) Quests::Complete(player, quest, false);
    Quests::CollectDaily(player, collect);
    const int gold = player.user.balance().gold();
    // The first midnight pays the 3 gold. The second finds the same account and must not pay them
    // again.
    for (const int days : {1, 2}) {
        const Player later = At(player.now() + days * Player::SecondsPerDay);
        EXPECT_EQ(later.user.balance().gold(), gold + 3) << "after days: " << days;
    }
    player.user.set_noads(true); // then the reward for the return takes no ad either
    EXPECT_EQ(At(player.now() + 3 * Player::SecondsPerDay).user.balance().gold(), gold + 3 + 1);
}

TEST_F(ProgressTest, WhatMidnightPaysCountsForTheNextDaysMultiplier) {
    // None of the three rewards is collected by hand, so the multiplier can rise only through what
    // midnight pays.
    for (const int quest : {1, 2, 3}) Quests::Complete(player, quest, false);
    EXPECT_EQ(At(player.now() + Player::SecondsPerDay).user.dailyquestsmultiplier(), 2);
}

TEST_F(ProgressTest, AClockThatWasWrongForAWhileTakesNoDaysOfThePremium) {
    const std::int64_t start = player.now();
    account.set_premiumend(start + 30 * Player::SecondsPerDay);
    // A clock that jumps back doesn't take the account's time back. From there the time that
    // passes is added, so 100 seconds later it is start + 100. When the clock is right again the
    // two agree, instead of adding the whole jump, which would use up the 30 days.
    EXPECT_EQ(At(0).now(), start);
    EXPECT_EQ(At(100).now(), start + 100);
    EXPECT_EQ(At(start + 200).now(), start + 200);
    EXPECT_TRUE(At(start + 300).premium());
}

TEST_F(ProgressTest, WhatWasCraftedWithPremiumStaysWhenThePremiumEnds) {
    constexpr int Hour = 3600;
    const std::int64_t start = player.now();
    account.set_premiumend(start + Hour);
    Craft(player, Bandage);
    // Refreshes just before and just after the premium's end, and once more, since each settles
    // the production anew and must neither lose nor recount pieces.
    for (const int seconds : {Hour - 1, Hour + 1, Hour + 2}) At(start + seconds);
    Player later = At(start + Hour + 600);
    // Eight pieces from the hour with premium, where ten minutes each would give six, and one from
    // the ten minutes after it.
    EXPECT_EQ(Collect(later), 8 + 1);
}

TEST_F(ProgressTest, AnItemThatIsDroppedOnItsOwnWorkbenchKeepsItsProgress) {
    const std::int64_t start = player.now();
    Craft(player, Bandage);
    Player later = At(start + 599);
    // One second is missing from the ten minutes. If building the same item started over, nothing
    // could be collected a second later.
    Craft(later, Bandage);
    Player last = At(start + 600);
    EXPECT_EQ(Collect(last), 1);
}

TEST_F(ProgressTest, AProductionMovesAndTheWorkbenchesKeepTheirLevels) {
    Workshop::Bench(player, 1).set_weightlevel(3);
    Craft(player, Bandage);
    Rest::User::Workshop::MoveItem move;
    move.set_from(1);
    move.set_to(2);
    Workshop::Move(player, move);

    // The item moves but the level belongs to the workbench. Exchanging the whole entries would
    // give the second one level 3.
    EXPECT_EQ(Workshop::Bench(player, 1).itemid(), 0);
    EXPECT_EQ(Workshop::Bench(player, 1).weightlevel(), 3);
    EXPECT_EQ(Workshop::Bench(player, 2).itemid(), Bandage);
    EXPECT_EQ(Workshop::Bench(player, 2).weightlevel(), 1);
}

} // namespace
} // namespace Standin
