#pragma once

#include "backend/ports/IMetrics.h"
#include "config/Role.h"
#include "engine/core/Json.h"

#include <array>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace GameCore::Statistics {

enum class TutorialStep {
    MainScreen,
    StartGame1,
    RepairGenerator,
    WasCatch,
    FinishGame1,
    StartGame2,
    FinishGame2
};

constexpr std::string_view ToText(TutorialStep step) {
    constexpr auto names = std::to_array<std::string_view>(
        {"MainScreen",
         "StartGame1",
         "RepairGenerator",
         "WasCatch",
         "FinishGame1",
         "StartGame2",
         "FinishGame2"});
    return names.at(static_cast<std::size_t>(step));
}

/// The game's analytics events, which go to AppMetrica and to the kit's event sink. No sender throws.
namespace GameMetrics {

void SendPlayerLevel(int level);
void SendRealStoreBuy(std::string_view product);
void SendRewardedAds(std::string_view placement, std::string_view questId = {});
void SendInterstitialAds(std::string_view placement);
/// The action "completed" is reported once per quest; any other counts as an assignment.
void SendQuest(QuestType type, std::string_view action, int questId, bool withAds = false);

void SendLevelResult(int map, Data::Role role, int character, bool win);
/// The action is "item_taken" or "item_used".
void SendItemUse(Data::Role role, std::string_view action, std::string_view item);
void SendManiacCharacterEffectiveness(int character, int escapedCount);
/// `reason` is the name of the survivor's `EndGameReason`.
void SendSurvivorCharacterEffectiveness(int character, std::string_view reason);

void SendWorkbenchLevel(int level);
void SendWorkbenchCraft(int itemId);
void SendWorkbenchItem(std::string_view item, int level);

void SendCharacterLevel(int character, int level);
void SendCharacterRank(int character, int rank);
void SendCharacterSkill(int character, int skillLevel);

/// True until the preference "tutorial" is set.
bool IsTutorial();
/// These two send only during the tutorial. The second takes the name of an ability.
void SendTutorialStep(TutorialStep step);
void SendTutorialStep(std::string_view step);

// What the senders do

/// Both targets get the event. Its data is a tree of keys whose leaves are empty texts.
void SendEvent(const std::string& name, const Engine::Json& tree);
/// Sends to the kit only, and only with an internet connection.
void TrackSimpleEvent(
    const std::string& name, const Engine::Json& data, const std::optional<std::string>& description = {});
bool HasInternetConnection();
/// Returns false for a completion that has been reported before, and remembers this one.
bool CanSendQuest(QuestType type, int questId);
void ClearDailyQuests();

} // namespace GameMetrics
} // namespace GameCore::Statistics
