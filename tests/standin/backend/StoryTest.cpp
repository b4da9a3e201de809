/*
 * Checks that the story can be played through at a reasonable pace, that its chapters ask for what
 * the player has, and that older accounts and timed victories are handled. Career simulates a
 * player who has just the account: before each match it starts whatever the open quests need, then
 * replays a recorded result and collects the rewards, which opens the next chapter. Its requests
 * go through one function that drops the changes of a refused one, so it can simply try things.
 * The other tests set up a Player directly and call the rules on it.
 */
#include "config/DevelopmentConfig.h"
#include "engine/core/Contains.h"
#include "standin/backend/rules/Accounts.h"
#include "standin/backend/rules/Matches.h"
#include "standin/backend/rules/Quests.h"
#include "standin/backend/rules/Upgrades.h"
#include "standin/backend/rules/Workshop.h"

#include <algorithm>
#include <array>
#include <functional>
#include <gtest/gtest.h>
#include <map>
#include <set>
#include <vector>

namespace Standin {
namespace {

using Quests::Story;
using Quest = Rest::StateDailyQuest;

const Rest::GameConfig& Balance() { return GameCore::Data::DevelopmentConfig::message(); }
const Story& GoalOf(int quest) { return Lookup(Balance().storyquests(), quest); }

constexpr int Runner = 1, Butcher = 101, Bandage = 1;
constexpr int Destruct = 10108; // the skill that lets the Butcher destroy generators

/// What a bot achieved in the player's seat.
struct RecordedMatch {
    int experience;
    std::map<int, int> counts; ///< by the statistics' numbers
};
// Ten of each role whose averages are those of 170 and 42 matches, but the maniac wins four, since the
// backend's opponents adapt.
const std::vector<RecordedMatch> SurvivorMatches = {
    {539, {{3, 1}, {5, 1}, {6, 2}}},
    {796, {{1, 6}, {2, 3}, {3, 4}, {5, 1}, {6, 1}}},
    {470, {{1, 2}, {2, 1}, {3, 2}, {9, 1}}},
    {193, {{1, 1}, {3, 1}}},
    {586, {{1, 3}, {3, 2}, {5, 1}, {6, 2}, {8, 1}}},
    {668, {{3, 3}, {5, 1}, {6, 3}, {7, 1}, {8, 1}}},
    {479, {{1, 4}, {2, 1}, {3, 3}, {6, 3}}},
    {393, {{3, 2}, {5, 1}, {6, 1}}},
    {659, {{1, 2}, {2, 1}, {3, 3}, {5, 1}, {6, 1}}},
    {444, {{1, 1}, {2, 2}, {3, 1}}}};
// The four records with a count for 106 are the maniac's wins, in which nobody escaped.
const std::vector<RecordedMatch> ManiacMatches = {
    {430, {{101, 6}, {104, 6}}},
    {170, {{101, 1}, {104, 11}}},
    {1210, {{101, 16}, {104, 16}, {106, 1}, {109, 3}}},
    {210, {{101, 4}, {104, 2}}},
    {1160, {{101, 11}, {104, 3}, {106, 1}}},
    {1210, {{101, 16}, {104, 18}, {106, 1}, {109, 1}}},
    {810, {{101, 18}, {104, 18}}},
    {250, {{101, 2}, {104, 7}}},
    {1160, {{101, 15}, {104, 8}, {106, 1}, {109, 2}}},
    {360, {{101, 4}, {104, 10}}}};

/// The character that the quest is played with, or 0 if no match advances it.
int CharacterFor(const Story& goal) {
    constexpr std::array forManiacs{
        Story::GameHit,
        Story::GameBreakDoors,
        Story::GameCriticalHit,
        Story::GameFlawlessVictory,
        Story::GameKillAllTimeTrial,
        Story::GameDestroyGenerator};
    // This type names its character in the subtype, so either role is possible.
    if (goal.type() == Story::CharacterRank) return goal.subtype();
    // Must come before the test of the name, because these types begin with "Game" too and would
    // get the Runner. A new type for maniacs has to join the list for the same reason.
    if (Engine::Contains(forManiacs, goal.type())) return Butcher;
    return Story::StoryQuestType_Name(goal.type()).starts_with("Game") ? Runner : 0;
}

/// Follows the story without purchases or ads, and plays twelve matches a day.
class Career {
public:
    // The Player is temporary, but what it creates stays in the account.
    Career() {
        Player player(account, Balance(), now);
        Accounts::Create(player, 1, false);
    }

    bool isOver() const { return account.user().storyquests().empty(); }

    /// Pursues the first open quest, those that no match advances last. Returns its id.
    int Play() {
        FinishUpgrades();
        int pursued = 0;
        for (const Quest& quest : Messages::Entries<Quest>(account.user().storyquests())) {
            if (quest.state() != Quest::NotCompleted) continue;
            const Story& goal = GoalOf(quest.id());
            Prepare(goal);
            // Keeps the first open quest unless no match advances it and this one can be advanced
            // by a match. With an unlock first and two match quests after it, the second quest is
            // pursued and the third doesn't replace it. Every open quest has been prepared by
            // then, whichever is chosen.
            if (pursued == 0 || (CharacterFor(GoalOf(pursued)) == 0 && CharacterFor(goal) != 0))
                pursued = quest.id();
        }
        PlayMatch(GoalOf(pursued));
        CollectRewards();
        return pursued;
    }

private:
    /// Returns false after a refusal, which changes nothing.
    bool Try(const std::function<void(Player&)>& request) {
        // The request works on a copy, which replaces the account on success. A refusal therefore
        // also discards the refresh and whatever the request had changed before it threw. Other
        // exceptions pass through and fail the test.
        Account changed = account;
        Player player(changed, Balance(), now);
        Accounts::Refresh(player);
        try {
            request(player);
        } catch (const Refusal&) {
            return false;
        }
        account = changed;
        return true;
    }

    bool Upgrade(Rest::UpgradeOperation operation, Rest::UpgradeType type, int subject) {
        Rest::User::Upgrade request;
        request.set_operation(operation);
        request.set_type(type);
        request.set_data(subject);
        return Try([&](Player& player) { Upgrades::Operate(player, request); });
    }
    void FinishUpgrades() {
        // A copy, because each successful upgrade replaces the account and with it the map that
        // would be iterated.
        const auto slots = account.user().upgrades();
        for (const auto& slot : slots) Upgrade(Rest::Complete, slot.value().type(), slot.value().data());
    }

    void Craft(int bench, int item) {
        Rest::User::Workshop::BuildItem request;
        request.set_workbenchid(bench);
        request.set_itemid(item);
        Try([&](Player& player) { Workshop::Build(player, request); });
    }

    void Prepare(const Story& goal) {
        const int subject = goal.subtype();
        switch (goal.type()) {
        case Story::CharacterLevelUp:
            Upgrade(Rest::Start, Rest::CharacterLevelUpgradeType, subject);
            break;
        case Story::CharacterSkill:
            // A skill's id is its character's id times 100 plus a number, so 10108 / 100 = 101,
            // the Butcher. If the skill upgrade is refused, the character's level is raised
            // instead, and the skill is tried again before the next match.
            if (!Upgrade(Rest::Start, Rest::CharacterSkillUpgradeType, subject / 100))
                Upgrade(Rest::Start, Rest::CharacterLevelUpgradeType, subject / 100);
            break;
        case Story::ItemLevelUp:
            Upgrade(Rest::Start, Rest::ItemLevelUpgradeType, subject);
            break;
        case Story::WorkbenchLevelUp:
            Upgrade(Rest::Start, Rest::WorkbenchWeightUpgradeType, 1);
            break;
        case Story::WorkbenchUnlock:
            Try([](Player& player) { Workshop::Unlock(player, {}); });
            break;
        case Story::CraftItem:
            Craft(IsManiacId(subject) ? 101 : 1, subject);
            break;
        case Story::GameUseItems:
            // Uses the second workbench so as not to replace what a crafting quest has put on the
            // first. An item of 0 means that the quest accepts any, and the same holds when the
            // item is used in the match.
            Craft(2, subject == 0 ? Bandage : subject);
            break;
        default:
            break;
        }
    }

    void PlayMatch(const Story& goal) {
        // Alternates the roles when the quest leaves the choice: the Runner plays at a tie, then
        // the Butcher catches up.
        const int anyone = asSurvivor <= asManiac ? Runner : Butcher;
        const int character = CharacterFor(goal) == 0 ? anyone : CharacterFor(goal);
        // The records repeat in order, so the eleventh match of a role is the first one again.
        const RecordedMatch& record = IsManiacId(character)
            ? ManiacMatches[asManiac++ % ManiacMatches.size()]
            : SurvivorMatches[asSurvivor++ % SurvivorMatches.size()];

        Rest::Game::Result result;
        auto& report = *result.mutable_result();
        for (const auto& [stat, count] : record.counts)
            Messages::Add(*report.mutable_statscounter(), stat, count);
        Messages::Add(*report.mutable_stats(), 0, record.experience);
        report.set_silver(record.experience);

        Rest::Game::StartMatch start;
        start.set_mapid(1);
        start.set_charid(character);
        Rest::Server::Game::UseItem use;
        use.set_itemid(goal.type() == Story::GameUseItems && goal.subtype() != 0 ? goal.subtype() : Bandage);
        EXPECT_TRUE(Try([&](Player& player) { Matches::Start(player, start); }));
        // Not checked, unlike the start and the finish, since a use may be refused without harm to
        // the match.
        for (int i = 0; i < 3; ++i) Try([&](Player& player) { Matches::UseItem(player, use); });
        // The match lasts 7 minutes, and the 113 after it make two hours in total, hence twelve
        // matches a day.
        now += 7 * 60;
        EXPECT_TRUE(Try([&](Player& player) {
            // The records don't contain this count, so it is set for a player who has learned the
            // skill. That is known only inside the request.
            if (Upgrades::HasSkill(player, Destruct)) Messages::Set(*report.mutable_statscounter(), 108, 1);
            Matches::Finish(player, result);
        }));
        now += 113 * 60;
    }

    void CollectRewards() {
        // The ids are gathered first because each collected reward replaces the account. The
        // chapter comes after its quests, whose rewards must have been taken before it. Quests
        // that are still open are refused, which changes nothing.
        std::vector<int> ids;
        for (const Quest& quest : account.user().storyquests()) ids.push_back(quest.id());
        ids.push_back(0); // the chapter
        for (const int id : ids) {
            Rest::User::DailyQuests::CollectReward request;
            request.set_id(id);
            Try([&](Player& player) { Quests::CollectStory(player, request); });
        }
    }

    Account account;
    std::int64_t now = 1000LL * Player::SecondsPerDay;
    std::size_t asSurvivor = 0, asManiac = 0; // matches played
};

TEST(StoryTest, NoQuestNeedsMoreThanAboutTenMatches) {
    Career career;
    std::map<int, int> matchesFor;
    while (!career.isOver()) {
        const int quest = career.Play();
        // Counts the matches played while a quest was the one pursued. The assertion also ends the
        // loop, which would otherwise run forever if a quest could not be completed.
        ASSERT_LE(++matchesFor[quest], 12) << "for quest " << quest;
    }
}

TEST(StoryTest, AChapterAsksOnlyForWhatThePlayerHas) {
    Account account;
    Player player(account, Balance(), 0);
    Accounts::Create(player, 1, false);
    std::set<int> kinds;
    for (int chapter = 1; chapter <= 9; ++chapter) {
        EXPECT_EQ(player.user.storyquests_size(), 9) << chapter;
        for (Quest& quest : *player.user.mutable_storyquests()) {
            const Story& goal = GoalOf(quest.id());
            kinds.insert(goal.type());
            // Marks the quest as done and paid without playing it, so that the chapter can be
            // collected below and the next one opens.
            quest.set_state(Quest::Rewarded);
            const int subject = goal.subtype();
            const bool isSkill = goal.type() == Story::CharacterSkill;
            // The subject of these types is a character, directly or as the leading digits of a
            // skill's id. Other subjects are items, which must have a level, and 0 names nothing
            // in particular.
            if (isSkill || goal.type() == Story::CharacterLevelUp || goal.type() == Story::CharacterRank) {
                const int character = isSkill ? subject / 100 : subject;
                EXPECT_TRUE(Messages::Find(player.user.characters(), character)) << quest.id();
            } else if (subject != 0) {
                EXPECT_GT(player.ItemLevel(subject), 0) << quest.id();
            }
        }
        EXPECT_EQ(
            std::ranges::count(
                Balance().storyquestrewards(),
                chapter,
                [](const auto& reward) { return reward.value().chapter(); }),
            2);
        // An empty request has the id 0, which stands for the chapter.
        Quests::CollectStory(player, {});
    }
    EXPECT_TRUE(player.user.storyquests().empty());
    EXPECT_EQ(kinds.size(), 24u); // all that the backend counts
}

TEST(StoryTest, AnAccountOfAnEarlierVersionGoesOn) {
    Account account;
    Player player(account, Balance(), 0);
    Accounts::Create(player, 1, false);

    Quests::StartChapter(player, 4);
    // More than the quest takes now, so the refresh must complete it and cut the progress down to
    // the present goal.
    player.user.mutable_storyquests(1)->set_progress(22); // of the 30 that it took then
    Accounts::Refresh(player);
    EXPECT_EQ(player.user.storyquests(1).state(), Quest::Completed);
    EXPECT_EQ(player.user.storyquests(1).progress(), GoalOf(32).value());

    // The account stands in a chapter but has no quests, as if the story had ended before it. The
    // refresh must fill in the chapter's nine.
    account.set_chapter(5); // which didn't exist
    player.user.clear_storyquests();
    Accounts::Refresh(player);
    ASSERT_EQ(player.user.storyquests_size(), 9);
    EXPECT_EQ(GoalOf(player.user.storyquests(0).id()).chapter(), 5);
}

TEST(StoryTest, ATimeTrialNeedsTheWholeTeamsVictoryInTime) {
    constexpr int Escape = 5, TeamEscape = 7, NobodyEscaped = 106;
    // Every match starts at clock time 0, so the seconds are its length. Exactly 15 and 10 minutes
    // still count, and 620 seconds pass where 660 fail. The first case is quick enough but reports
    // just an escape, not the team's.
    const struct {
        int chapter, quest, character, stat, seconds;
        bool completes;
    } cases[] = {
        {5, 41, Runner, Escape, 60, false},
        {5, 41, Runner, TeamEscape, 16 * 60, false},
        {5, 41, Runner, TeamEscape, 15 * 60, true},
        {2, 14, Butcher, NobodyEscaped, 11 * 60, false},
        {2, 14, Butcher, NobodyEscaped, 10 * 60, true},
        {2, 14, Butcher, NobodyEscaped, 10 * 60 + 20, true}, // of which it took 20 to load the map
    };
    for (const auto& each : cases) {
        Account account;
        Player player(account, Balance(), 0);
        Accounts::Create(player, 1, false);
        Quests::StartChapter(player, each.chapter);
        Rest::Game::StartMatch start;
        start.set_mapid(1);
        start.set_charid(each.character);
        Matches::Start(player, start);

        Rest::Game::Result result;
        // Set in every case, so a victory alone can't explain a completed quest: the counter and
        // the time decide.
        result.mutable_result()->set_win(true);
        Messages::Add(*result.mutable_result()->mutable_statscounter(), each.stat, 1);
        // A second Player with a later clock finishes the match that the first one started, which
        // it finds in the shared account.
        Player later(account, Balance(), each.seconds);
        Matches::Finish(later, result);
        const auto quest = std::ranges::find(account.user().storyquests(), each.quest, &Quest::id);
        EXPECT_EQ(quest->state() == Quest::Completed, each.completes) << each.quest << " " << each.seconds;
    }
}

} // namespace
} // namespace Standin
