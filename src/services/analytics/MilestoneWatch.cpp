/*
 * Watches the profile and the play timer, and sends an event when a value reaches a milestone.
 * `SetSubscriptions` counts the session and attaches the listeners once a profile exists. Counts
 * of sessions and ads and the last lifetime day are kept in the preferences, so they continue
 * across runs; chapters and character levels are compared with what the profile held when watching
 * began. `CountAd` needs no subscription.
 */
#include "services/analytics/MilestoneWatch.h"

#include "backend/common/StoredInteger.h"
#include "backend/common/TimerInstance.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/Contains.h"
#include "engine/core/text/Format.h"
#include "services/analytics/FirebaseController.h"
#include "services/analytics/Statistic.h"
#include "services/analytics/TenjinWrapper.h"

#include <algorithm>
#include <array>

namespace GameCore::Statistics {
namespace {

using Data::ProfileModel::Character;

// Both ends belong to the range.
struct DayRange {
    int lowest, highest;

    bool Contains(int day) const { return lowest <= day && day <= highest; }
};

constexpr std::array ReportedSessions{2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
constexpr std::array ReportedMinutes{5, 10, 15, 20, 25, 30, 40, 50, 60, 70};
// Only these exact counts are reported: the fifth ad sends an event, the sixth doesn't.
constexpr std::array ReportedAdCounts{3, 5, 7, 10, 15};
constexpr DayRange RangesOfLifetimeDays[] = {{1, 1}, {2, 3}, {4, 7}, {8, 12}};
constexpr int LastReportedCharacterLevel = 5;
constexpr std::string_view LifetimeDaysKey = "LifetimeDays";

// Starts at 1 when nothing is stored, and saves at once so that the count survives a sudden end of
// the game.
int CountOneMore(std::string_view key) {
    Engine::Preferences& preferences = Engine::Preferences::Current();
    const int count = preferences.GetInt(key).value_or(0) + 1;
    preferences.SetInt(key, count);
    preferences.Save();
    return count;
}

// Each target gets its own form of the name: uptime 15 is "af_uptime_15" for `Statistic`,
// "fb__uptime_15" for Firebase and "_uptime_15" for Tenjin.
void SendMirrored(std::string_view milestone, const std::string& parameter, int number) {
    const std::string name = Engine::Format("_{0}_{1}", milestone, number);
    Statistic::Send("af" + name);
    FirebaseController::SendEvent("fb_" + name, {{parameter, static_cast<double>(number)}});
    TenjinWrapper::Instance()->SendEvent(name);
}

void OnUptime(int minutes) {
    if (Engine::Contains(ReportedMinutes, minutes)) SendMirrored("uptime", "uptime", minutes);
}

void OnLifetimeDays(int days) {
    // Read before the next line overwrites it, as the comparison below needs both days.
    const int previous = StoredInteger<int>(LifetimeDaysKey).value_or(0);
    Engine::Preferences::Current().SetText(LifetimeDaysKey, std::to_string(days));
    for (const DayRange& range : RangesOfLifetimeDays) {
        // Sends only on entering a range. Going from day 3 to 4 sends "af_retention_d4_7" and day
        // 5 sends nothing; a jump from 1 to 9 sends only "af_retention_d8_12".
        if (range.Contains(days) && !range.Contains(previous))
            Statistic::Send(Engine::Format("af_retention_d{0}_{1}", range.lowest, range.highest));
    }
}

void OnLevelUp(int level) { SendMirrored("level_up", "level", level); }

// A locked character counts as level 0, so unlocking it at level 1 is a rise.
int ReachedLevel(const Character& character) {
    return character.Unlocked().value() ? character.Level().value() : 0;
}

} // namespace

void MilestoneWatch::SetSubscriptions() {
    // The flag is set only once there is a profile, so an earlier call does nothing and may be
    // repeated.
    if (!Data::Profile::Inst().value() || std::exchange(subscriptionsIsSet, true)) return;
    const int session = CountOneMore("PlaySessions");
    if (Engine::Contains(ReportedSessions, session)) SendMirrored("playsession", "playtime", session);
    TimerInstance::Inst().MinutesFromStart().ListenUpdates(OnUptime).AddTo(connections);
    WatchProfile(Data::Profile::Current());
}

void MilestoneWatch::CountAd() {
    const int count = CountOneMore("AdsShown");
    if (Engine::Contains(ReportedAdCounts, count))
        Statistic::Send(Engine::Format("af_ads_watched_{0}", count));
}

void MilestoneWatch::WatchProfile(Data::Profile& profile) {
    const ICell<int>& chapter = profile.StoryQuests().CurrentChapter();
    // Chapter 3 in progress means 2 finished. Set before listening, so that chapters finished
    // earlier aren't reported.
    finishedChapters = std::max(chapter.value() - 1, 0);
    chapter.ListenUpdates([this](int v) { OnChapterChanged(v); }).AddTo(connections);
    profile.Level().ListenUpdates(OnLevelUp).AddTo(connections);
    profile.LifetimeDays().Bind(OnLifetimeDays).AddTo(connections);
    for (const auto& [id, configured] : Data::Config::Inst().Characters)
        WatchCharacter(profile.Characters().Get(id));
}

// Chapter 0 marks the end of the story: with 4 chapters finished it counts the fifth. Otherwise
// moving to chapter 4 means that 3 are finished. A number that doesn't exceed the last one is
// ignored.
void MilestoneWatch::OnChapterChanged(int chapter) {
    const bool isEndOfStory = chapter == 0;
    const int finished = isEndOfStory ? finishedChapters + 1 : chapter - 1;
    if (finished <= finishedChapters) return;
    finishedChapters = finished;
    Statistic::Send(Engine::Format("af_chapter_{0}", finished));
}

void MilestoneWatch::WatchCharacter(const Character& character) {
    lastLevels[character.Id()] = ReachedLevel(character);
    // Keeps a reference, so the character has to live as long as the connections.
    const auto check = [this, &character](auto) { OnCharacterChanged(character); };
    character.Unlocked().ListenUpdates(check).AddTo(connections);
    character.Level().ListenUpdates(check).AddTo(connections);
}

// Runs for changes of both the lock and the level, and the stored level keeps one rise from being
// sent twice. A jump from 2 to 4 sends only level 4; levels above 5 are remembered but not sent.
void MilestoneWatch::OnCharacterChanged(const Character& character) {
    const int level = ReachedLevel(character);
    if (level <= lastLevels[character.Id()]) return;
    lastLevels[character.Id()] = level;
    if (level <= LastReportedCharacterLevel)
        Statistic::Send(Engine::Format("af_char_{0}_level_{1}", character.Id(), level));
}

} // namespace GameCore::Statistics
