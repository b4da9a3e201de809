#pragma once

#include "backend/common/MonoSingleton.h"
#include "reactive/ConnectionCollector.h"

#include <map>

namespace GameCore::Data {
class Profile;
namespace ProfileModel {
class Character;
}
} // namespace GameCore::Data

namespace GameCore::Statistics {

/// Notices the milestones that `Statistic` sends: sessions, minutes of play, days, ads, chapters and levels.
class MilestoneWatch final : public MonoSingleton<MilestoneWatch> {
public:
    void SetSubscriptions();
    static void CountAd();

private:
    void WatchProfile(Data::Profile& profile);
    void OnChapterChanged(int chapter);
    void WatchCharacter(const Data::ProfileModel::Character& character);
    void OnCharacterChanged(const Data::ProfileModel::Character& character);

    bool subscriptionsIsSet = false;
    int finishedChapters = 0;
    std::map<int, int> lastLevels; ///< by character
    ConnectionCollector connections;
};

} // namespace GameCore::Statistics
