/*
 * Takes each quest from NotCompleted through Completed to Rewarded. The player's state holds two
 * lists with progress and state, while goals and rewards are looked up in the config by quest id.
 * Events arrive through Advance and CompleteIf, and Review reads facts such as levels from the
 * account; they all end in SetProgress, which alone completes a quest. Collecting pays and marks
 * it Rewarded. Those marks decide the next day's multiplier and whether a chapter can be closed.
 */
#include "standin/backend/rules/Quests.h"

#include "engine/core/Contains.h"
#include "standin/backend/rules/Upgrades.h"

#include <algorithm>
#include <array>

namespace Standin::Quests {
namespace {

using Quest = Rest::StateDailyQuest;
using QuestList = Messages::Entries<Quest>;

QuestList& ListOf(Player& player, bool isStory) {
    return *(isStory ? player.user.mutable_storyquests() : player.user.mutable_dailyquests());
}

// Checks requests that name a quest. An unknown id is refused like a wrong state, and demanding
// the exact state keeps a reward from being collected twice.
Quest& InState(Player& player, int id, bool isStory, Quest::DailyQuestState state) {
    QuestList& quests = ListOf(player, isStory);
    const auto found = std::ranges::find(quests, id, &Quest::id);
    Require(
        found != quests.end() && found->state() == state,
        Refusal::NotAvailable,
        "The quest is in another state");
    return *found;
}

// An ad skips only the quests that depend on how the others play. The rest show where they are done.

bool CanSkip(const Daily& quest) {
    constexpr std::array skippable{Daily::Escape, Daily::HelpEscape, Daily::Rating};
    return Engine::Contains(skippable, quest.type());
}

bool CanSkip(const Story& quest) {
    constexpr std::array skippable{
        Story::GameHeal,
        Story::GameFree,
        Story::GameHelpEscape,
        Story::GameEscapeNoDamage,
        Story::GameFreeSelf,
        Story::GameFlawlessVictory,
        Story::GameEscapeAllTimeTrial,
        Story::GameKillAllTimeTrial};
    return Engine::Contains(skippable, quest.type());
}

// Progress starts at 0. Whether the quest can be skipped is copied here, so a later change of the
// rule doesn't reach quests already assigned.
void Assign(QuestList& quests, int id, bool canSkip) {
    Quest& quest = *quests.Add();
    quest.set_id(id);
    quest.set_state(Quest::NotCompleted);
    quest.set_canskip(canSkip);
}

/// Progress never falls. It may already be past a goal that was lowered meanwhile.
void SetProgress(Quest& quest, std::int64_t progress, int goal) {
    // Finished quests stay as they are, so later events can't reopen one whose reward was
    // collected.
    if (quest.state() != Quest::NotCompleted) return;
    const std::int64_t furthest = std::max<std::int64_t>(progress, quest.progress());
    // Progress 4 plus 3 with a goal of 5 is stored as 5 and completes the quest. Capping at the
    // goal also makes the cast to int fit.
    quest.set_progress(static_cast<int>(std::min<std::int64_t>(furthest, goal)));
    if (quest.progress() == goal) quest.set_state(Quest::Completed);
}

void ForEachStoryQuest(Player& player, auto action) {
    for (Quest& quest : ListOf(player, true)) action(quest, Lookup(player.config.storyquests(), quest.id()));
}

/// The highest `measure` among the entries that the quest is about: its subject, or else all.
int HighestOf(const auto& entries, const Story& goal, auto measure) {
    // Stays 0 if the player has no matching entry, for example when the quest names a character
    // not yet owned.
    int highest = 0;
    for (const auto& entry : entries) {
        if (goal.subtype() == 0 || goal.subtype() == entry.key())
            highest = std::max(highest, std::invoke(measure, entry.value()));
    }
    return highest;
}

/// 0 for the quests that count events.
int Standing(const Player& player, const Story& goal) {
    const Rest::StateUser& user = player.user;
    switch (goal.type()) {
    case Story::CharacterLevelUp:
        return HighestOf(user.characters(), goal, &Rest::StateCharacter::level);
    case Story::CharacterRank:
        return HighestOf(user.characters(), goal, &Rest::StateCharacter::league);
    case Story::CharacterSkill:
        // Counts as 1 or 0, so a goal of 1 is met by having the skill.
        return Upgrades::HasSkill(player, goal.subtype());
    case Story::ItemLevelUp:
        return HighestOf(user.itemlevels(), goal, std::identity());
    case Story::AccountLevelUp:
        return user.level();
    case Story::WorkbenchLevelUp:
        // The best bench of either role counts, so both lists are searched.
        return std::max(
            HighestOf(user.survivorworkbenches(), goal, &Rest::StateWorkbench::weightlevel),
            HighestOf(user.maniacworkbenches(), goal, &Rest::StateWorkbench::weightlevel));
    case Story::WorkbenchUnlock:
        // The larger of the two numbers, not their sum: 2 and 3 benches give 3.
        return std::max(user.survivorworkbenches_size(), user.maniacworkbenches_size());
    default:
        return 0;
    }
}

void GrantChapterReward(Player& player, const Rest::GameConfig::StoryQuestReward& reward) {
    using Reward = Rest::GameConfig::StoryQuestReward;
    const int value = reward.value().empty() ? 0 : reward.value(0);
    // What brings nothing new falls through to the equivalent in gold. For map 4 with 4 maps
    // unlocked, the second test fails, the third sees that it is no character, and goldeq is paid.
    // The same happens when UnlockCharacter returns false.
    if (reward.type() == Reward::Gold)
        player.AddGold(value);
    else if (reward.type() == Reward::Map && value > player.user.unlockedmaps())
        player.user.set_unlockedmaps(value);
    else if (reward.type() != Reward::Character || !player.UnlockCharacter(value))
        player.AddGold(reward.goldeq());
}

void CollectChapter(Player& player) {
    const QuestList& quests = player.user.storyquests();
    // An empty list must not pass as finished: it means that the chapter has no quests yet, and
    // its rewards would be paid for nothing.
    const bool isDone =
        !quests.empty() && std::ranges::count(quests, Quest::Rewarded, &Quest::state) == quests.size();
    Require(isDone, Refusal::NotAvailable, "The chapter isn't finished");
    for (const auto& reward : player.config.storyquestrewards()) {
        if (reward.value().chapter() == player.account.chapter()) GrantChapterReward(player, reward.value());
    }
    // Comes last, since it changes the chapter by which the rewards above are chosen. If the
    // config has no such chapter, the list stays empty until Review finds one.
    StartChapter(player, player.account.chapter() + 1);
}

// A reward of 10 on a day with multiplier 3 pays 30.
void Collect(Player& player, Quest& quest, const Daily& goal) {
    quest.set_state(Quest::Rewarded);
    player.AddGold(goal.reward() * player.user.dailyquestsmultiplier());
}

/// Collects the rewards of the finished daily quests, unless that takes an ad.
void CollectTheRest(Player& player) {
    for (Quest& quest : ListOf(player, false)) {
        const auto* const goal = Messages::Find(player.config.dailyquests(), quest.id());
        // A quest that the config no longer has is passed over, as its reward is unknown.
        if (quest.state() != Quest::Completed || !goal) continue;
        // Quests that want an ad are collected only for players who have ads removed; for others
        // the reward is lost when the list is replaced.
        if (!goal->value().watchads() || player.user.noads()) Collect(player, quest, goal->value());
    }
}

} // namespace

void StartDay(Player& player, bool playedYesterday) {
    // Must come first: these rewards are still paid at the old multiplier, and they count among
    // the rewarded quests below.
    CollectTheRest(player);
    QuestList& quests = ListOf(player, false);
    const auto rewarded = playedYesterday ? std::ranges::count(quests, Quest::Rewarded, &Quest::state) : 0;
    // With settings of 3 and 5, four rewarded quests give 1 + 1 + 0 = 2 and five give 3. After a
    // day's absence the count is 0.
    player.user.set_dailyquestsmultiplier(
        1 + (rewarded >= player.Setting(CommonProp::DailyQuestsX2)) +
        (rewarded >= player.Setting(CommonProp::DailyQuestsX3)));
    quests.Clear();
    for (const auto& quest : player.config.dailyquests()) Assign(quests, quest.key(), CanSkip(quest.value()));
    // Needs the new list, so that today's return counts for today's quests.
    Advance(player, Daily::Return, 1);
}

// Only lists the quests. Those that the account already fulfils are completed by the next Review.
void StartChapter(Player& player, int chapter) {
    player.account.set_chapter(chapter);
    player.user.clear_storyquests();
    for (const auto& quest : player.config.storyquests()) {
        if (quest.value().chapter() == chapter)
            Assign(ListOf(player, true), quest.key(), CanSkip(quest.value()));
    }
}

void Review(Player& player) {
    // The list is empty before the first chapter, or when the story ran out. Trying the same
    // chapter again picks up quests that were added to the config since.
    if (player.user.storyquests().empty()) StartChapter(player, player.account.chapter());
    ForEachStoryQuest(player, [&](Quest& quest, const Story& goal) {
        // Quests that count events get 0 here, which leaves their progress alone because
        // SetProgress keeps the higher value.
        SetProgress(quest, Standing(player, goal), goal.value());
    });
}

void Advance(Player& player, Daily::DailyQuestType type, int amount) {
    for (Quest& quest : ListOf(player, false)) {
        const Daily& goal = Lookup(player.config.dailyquests(), quest.id());
        // Widened before the addition, so that a large amount can't overflow an int.
        if (goal.type() == type) SetProgress(quest, std::int64_t{quest.progress()} + amount, goal.value());
    }
}

void Advance(Player& player, Story::StoryQuestType type, int amount, int subject) {
    ForEachStoryQuest(player, [&](Quest& quest, const Story& goal) {
        // A quest with subtype 7 advances only for subject 7. The default subject 0 reaches just
        // the quests without a subtype.
        if (goal.type() == type && (goal.subtype() == 0 || goal.subtype() == subject))
            SetProgress(quest, std::int64_t{quest.progress()} + amount, goal.value());
    });
}

void CompleteIf(Player& player, Story::StoryQuestType type, const std::function<bool(int goal)>& isMet) {
    ForEachStoryQuest(player, [&](Quest& quest, const Story& goal) {
        // Passing the goal as the progress completes the quest at once, whatever it had reached.
        if (goal.type() == type && isMet(goal.value())) SetProgress(quest, goal.value(), goal.value());
    });
}

// Leaves the reward to be collected separately. A quest that is already completed or rewarded is
// refused.
void Complete(Player& player, int id, bool isStory) {
    const int goal = isStory ? Lookup(player.config.storyquests(), id).value()
                             : Lookup(player.config.dailyquests(), id).value();
    SetProgress(InState(player, id, isStory, Quest::NotCompleted), goal, goal);
}

void CollectDaily(Player& player, const Rest::User::DailyQuests::CollectReward& request) {
    Quest& quest = InState(player, request.id(), false, Quest::Completed);
    Collect(player, quest, Lookup(player.config.dailyquests(), request.id()));
}

void CollectStory(Player& player, const Rest::User::DailyQuests::CollectReward& request) {
    // Because 0 stands for the chapter, no story quest can be collected under that id.
    if (request.id() == 0) return CollectChapter(player);
    // The state changes before the rewards are paid, so a repeated request fails here. Unlike
    // daily gold, story rewards have no multiplier.
    InState(player, request.id(), true, Quest::Completed).set_state(Quest::Rewarded);
    const Story& quest = Lookup(player.config.storyquests(), request.id());
    player.AddGold(quest.rewardgold());
    player.AddSilver(quest.rewardsilver());
    player.AddExperience(quest.rewardexp());
}

void SkipForAds(Player& player, int id, bool isStory) {
    // Goes by the mark that Assign stored with the quest, not by the config.
    Require(
        InState(player, id, isStory, Quest::NotCompleted).canskip(),
        Refusal::NotAvailable,
        "The quest can't be skipped");
    Complete(player, id, isStory);
}

} // namespace Standin::Quests
