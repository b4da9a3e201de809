/*
 * Watches the profile's daily and story quests and passes their changes on to metrics and popups.
 * Preferences keep the chapter last seen and the time of the last daily report, which decide
 * whether an assignment is reported on a later run. The connections belong to the profile's
 * lifetime.
 */
#include "backend/controllers/QuestsController.h"

#include "backend/common/DateTicks.h"
#include "backend/common/StoredInteger.h"
#include "backend/ports/IMetrics.h"
#include "backend/ports/IQuestPopups.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/time/TimeSource.h"

namespace GameCore::Data::Quests::QuestsController {
namespace {

constexpr std::string_view StoryQuestChapter = "StoryQuestChapter";
constexpr std::string_view DailyQuestRefreshTime = "DailyQuestRefreshTime";
constexpr std::string_view DailyQuestSaveTime = "DailyQuestSaveTime";
constexpr int QuestsPerChapter = 9;

void ReportAssigned(QuestType type, const ProfileModel::Quest& quest) {
    IMetrics::Current().SendQuest(type, "quest_assigned", quest.Id(), false);
}

// The callback holds a reference to the quest, so the quest must live until the profile's lifetime
// drops the connection.
template <class SomeQuest>
void WatchCompletion(QuestType type, SomeQuest& quest) {
    const auto announce = [type, &quest](ProfileModel::QuestState state) {
        if (state != ProfileModel::QuestState::Completed) return;
        IQuestPopups::Current().AddTile(quest);
        IMetrics::Current().SendQuest(type, "completed", quest.Id(), false);
    };
    quest.State().ListenUpdates(announce).AddTo(Profile::Current().lifetime());
}

void ReportNewDay(const std::vector<ProfileModel::DailyQuest*>& quests) {
    for (const auto* quest : quests) ReportAssigned(QuestType::Daily, *quest);
    SaveDailyQuestSendTime();
}

void OnChapter(int chapter) {
    Engine::Preferences& preferences = Engine::Preferences::Current();
    // With nothing stored the default -1 differs from a chapter such as 1, so a first run reports
    // it. The comparison must come before the new chapter is stored, or no chapter would ever look
    // new.
    const bool isNew = preferences.GetInt(StoryQuestChapter).value_or(-1) != chapter;
    preferences.SetInt(StoryQuestChapter, chapter);
    for (ProfileModel::StoryQuest* quest : Profile::Current().StoryQuests().OfChapter(chapter)) {
        // Completion is watched even for a chapter already reported, since connections don't
        // survive a restart.
        WatchCompletion(QuestType::Story, *quest);
        if (isNew) ReportAssigned(QuestType::Story, *quest);
    }
}

} // namespace

void PrepareDailyQuests() {
    Profile& profile = Profile::Current();
    const auto quests = profile.DailyQuests().GetAll();
    for (ProfileModel::DailyQuest* quest : quests) WatchCompletion(QuestType::Daily, *quest);
    if (CanSendDailyQuest()) ReportNewDay(quests);

    const auto onCountdown = [quests](int seconds) {
        if (seconds == 1) ReportNewDay(quests);
    };
    profile.DailyQuests().DailyQuestsTimeRemaining().Bind(onCountdown).AddTo(profile.lifetime());
}

void PrepareStoryQuests() {
    Profile& profile = Profile::Current();
    profile.StoryQuests().CurrentChapter().Bind(&OnChapter).AddTo(profile.lifetime());
    profile.StoryQuests().RewardedQuests().Bind([](int) { OfferChapterReward(); }).AddTo(profile.lifetime());
}

void OfferChapterReward() {
    const auto& story = Profile::Current().StoryQuests();
    // With fewer than 9 rewarded quests there is nothing to offer yet. The second test keeps a
    // repeated call from stacking another dialog.
    if (story.RewardedQuests().value() < QuestsPerChapter || IQuestPopups::Current().ChapterRewardExists())
        return;
    ChapterRewardDTO dialog{story.CurrentChapter().value(), {}};
    for (const auto& [id, reward] : Config::Inst().StoryQuestRewards)
        if (reward.chapter == dialog.Chapter) dialog.Rewards.push_back(reward);
    IQuestPopups::Current().ShowChapterReward(std::move(dialog));
}

// The clock counts in ticks and the day length in seconds, so both times are cut to whole seconds
// first. If 3600 seconds were left at saving, the result is false after 3600 seconds and true
// after 3601. A missing or damaged value counts as a day that is over.
bool CanSendDailyQuest() {
    constexpr std::int64_t second = Engine::TimeSource::TicksPerSecond;
    const auto savedAt = StoredInteger<std::int64_t>(DailyQuestSaveTime);
    const auto dayLength = StoredInteger<std::int32_t>(DailyQuestRefreshTime);
    return !savedAt || !dayLength || DateTicks::LocalNow() / second - *savedAt / second > *dayLength;
}

void SaveDailyQuestSendTime() {
    // This is the time left at this moment, not a full day, so a save in the middle of a day still
    // expires with that day.
    const int dayLength = Profile::Current().DailyQuests().DailyQuestsTimeRemaining().value();
    Engine::Preferences::Current().SetText(DailyQuestRefreshTime, std::to_string(dayLength));
    Engine::Preferences::Current().SetText(DailyQuestSaveTime, std::to_string(DateTicks::LocalNow()));
}

} // namespace GameCore::Data::Quests::QuestsController
