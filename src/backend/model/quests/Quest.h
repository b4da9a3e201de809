#pragma once

#include "backend/common/Callback.h"
#include "backend/model/BaseElement.h"
#include "backend/model/Records.h"
#include "config/Quests.h"

#include <array>
#include <string_view>

namespace GameCore::Data::ProfileModel {

/// A completed quest's reward can be collected.
enum class QuestState { Disabled, NotCompleted, Completed, Rewarded };

constexpr std::string_view ToText(QuestState state) {
    return std::array{"Disabled", "NotCompleted", "Completed", "Rewarded"}.at(
        static_cast<std::size_t>(state));
}

/// What daily and story quests share. Only the backend changes a quest's state.
class Quest : public BaseElement {
public:
    explicit Quest(int questId);

    const ICell<QuestState>& State() const { return state; }
    const ICell<int>& Progress() const { return progress; }
    /// 1 in that state, else 0.
    const ICell<int>& Completed() const { return completed; }
    const ICell<int>& Rewarded() const { return rewarded; }
    /// Whether a watched ad may complete it.
    bool CanSkip() const { return canSkip; }

    void OnSync(const Net::Rest::StateDailyQuest& record);

private:
    bool canSkip = false;
    Cell<QuestState> state;
    Cell<int> progress;
    DerivedCell<int> completed;
    DerivedCell<int> rewarded;
};

class DailyQuest : public Quest {
public:
    using Quest::Quest;

    /// Null when it isn't configured.
    const Data::DailyQuest* Config() const;
    void Collect(Callback<bool> callback) const;
    void CompleteForAds() const;
};

class StoryQuest : public Quest {
public:
    using Quest::Quest;

    /// Null when it isn't configured.
    const Data::StoryQuest* Config() const;
    void Collect(Callback<bool> callback) const;
    void CompleteForAds() const;
};

} // namespace GameCore::Data::ProfileModel
