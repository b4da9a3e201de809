/*
 * Turns game events into small trees of keys and sends them to two targets. Most senders only
 * choose the keys; `SendKeys` nests them and `SendEvent` passes the tree to AppMetrica and to the
 * kit, each under its own guard. Quests and the tutorial also depend on the preferences, which
 * remember the quests already reported as completed and whether the tutorial is over.
 */
#include "services/analytics/GameMetrics.h"

#include "backend/common/Guarded.h"
#include "config/Config.h"
#include "engine/core/Contains.h"
#include "engine/core/Preferences.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"
#include "engine/net/Device.h"
#include "services/common/JsonRecords.h"
#include "services/common/Texts.h"
#include "services/kit/events/QuendryKitEvents.h"
#include "services/sdk/IAppMetrica.h"

#include <ranges>

namespace GameCore::Statistics::GameMetrics {
namespace {

using Engine::Json;
using KeyPath = std::vector<std::string_view>;

constexpr int SurvivorsPerMatch = 4;

std::string Numbered(std::string_view name, int number) { return Engine::Format("{0}_{1}", name, number); }

// Flushes the buffer after each event instead of leaving it to be sent later. Before activation
// the event is logged as an error and dropped.
void ReportToAppMetrica(const std::string& name, const Json& tree) {
    Sdk::IAppMetrica& sdk = Sdk::IAppMetrica::Current();
    if (!sdk.IsActivated())
        return Engine::LogError("Try send event = " + name + ", but AppMetrica is not activated");
    sdk.ReportEvent(name, JsonRecords::Compact(tree));
    sdk.SendEventsBuffer();
}

// Nests the keys from the last to the first around an empty text: {"workbench_level", "level_3"}
// becomes {"workbench_level": {"level_3": ""}}.
void SendKeys(const std::string& name, const KeyPath& keys) {
    Json tree = "";
    for (const std::string_view key : std::views::reverse(keys)) tree = Json::object({{key, tree}});
    SendEvent(name, tree);
}

// These are preference keys on the player's device. Under a changed key the earlier completions
// would be forgotten and reported again.
std::string CompletedQuestsKey(QuestType type) {
    return type == QuestType::Daily ? "quest_Daily_list" : "quest_Story_list";
}

} // namespace

void SendPlayerLevel(int level) { SendKeys("player_level", {Numbered("level", level)}); }

void SendRealStoreBuy(std::string_view product) { SendKeys("realstore_buy", {product}); }

// A quest id adds a second level below the placement; without one, the placement is the leaf.
void SendRewardedAds(std::string_view placement, std::string_view questId) {
    SendKeys("rewarded_ads", questId.empty() ? KeyPath{placement} : KeyPath{placement, questId});
}

void SendInterstitialAds(std::string_view placement) { SendKeys("interstitial_ads", {placement}); }

// Assigning a daily quest empties the whole list of completed daily ones, so that an id that comes
// round again can be reported anew. `withAds` matters only for a completion. `CanSendQuest` also
// records the id, so it is asked only when the event is about to be sent.
void SendQuest(QuestType type, std::string_view action, int questId, bool withAds) {
    const std::string_view kind = type == QuestType::Daily ? "daily_quest" : "story_quest";
    const std::string quest = Numbered("quest", questId);
    if (action != "completed") {
        if (type == QuestType::Daily) ClearDailyQuests();
        SendKeys("quest", {kind, "quest_assigned", quest});
    } else if (CanSendQuest(type, questId)) {
        SendKeys("quest", {kind, "quest_completed", quest, withAds ? "accelerated_ads" : "completed"});
    }
}

void SendLevelResult(int map, Data::Role role, int character, bool win) {
    SendKeys(
        "level_result",
        {Numbered("map", map), win ? "win" : "lose", ToText(role), Numbered("character", character)});
}

void SendItemUse(Data::Role role, std::string_view action, std::string_view item) {
    SendKeys("item_use", {ToText(role), action, item});
}

// Reports catches, not escapes: with 1 of 4 survivors escaped the key is "3_caught". The count has
// to lie between 0 and 4.
void SendManiacCharacterEffectiveness(int character, int escapedCount) {
    const std::string caught = Engine::Format("{0}_caught", SurvivorsPerMatch - escapedCount);
    SendKeys("effectiveness", {Numbered("character", character), caught});
}

void SendSurvivorCharacterEffectiveness(int character, std::string_view reason) {
    SendKeys("effectiveness", {Numbered("character", character), reason});
}

void SendWorkbenchLevel(int level) { SendKeys("workbench", {"workbench_level", Numbered("level", level)}); }

// An id that the config doesn't know sends nothing.
void SendWorkbenchCraft(int itemId) {
    if (const auto* item = Data::Config::Inst().GetItemById(itemId))
        SendKeys("workbench", {"craft_item", item->name});
}

void SendWorkbenchItem(std::string_view item, int level) {
    SendKeys("workbench", {"item_level", item, Numbered("level", level)});
}

void SendCharacterLevel(int character, int level) {
    SendKeys("character_level", {Numbered("character", character), Numbered("level", level)});
}

void SendCharacterRank(int character, int rank) {
    SendKeys("character_rank", {Numbered("character", character), Numbered("rank", rank)});
}

void SendCharacterSkill(int character, int skillLevel) {
    SendKeys("character_skill", {Numbered("character", character), Numbered("skill", skillLevel)});
}

// A missing value and 0 both mean that the tutorial is still going on.
bool IsTutorial() { return Engine::Preferences::Current().GetInt("tutorial").value_or(0) == 0; }

void SendTutorialStep(TutorialStep step) { SendTutorialStep(ToText(step)); }

void SendTutorialStep(std::string_view step) {
    if (IsTutorial()) SendKeys("tutorial", {step});
}

// Two separate guards, so that an exception from AppMetrica doesn't keep the event from the kit.
void SendEvent(const std::string& name, const Json& tree) {
    Guarded("Sending an event to AppMetrica", [&] { ReportToAppMetrica(name, tree); });
    Guarded("Sending an event to the kit", [&] { TrackSimpleEvent(name, tree); });
}

// Handles only the kit's `NotInitialized`, which is logged as information. Other exceptions reach
// the caller; `SendEvent` has a guard for them.
void TrackSimpleEvent(
    const std::string& name, const Json& data, const std::optional<std::string>& description) try {
    if (!HasInternetConnection()) return;
    QuendryKit::Events::QuendryKitEvents::TrackSimpleEvent(
        {.type = name, .description = description, .data = data});
} catch (const QuendryKit::Events::QuendryKitEvents::NotInitialized& error) {
    Engine::LogInfo(error.what());
}

bool HasInternetConnection() {
    if (Engine::Device::Current().reachability() != Engine::Reachability::None) return true;
    Engine::LogInfo("Cannot send an event to QuendryKit, because there is no internet connection");
    return false;
}

// The ids are kept as one text with commas: "3,7" and quest 12 give "3,7,12" and true, and asking
// again for 12 gives false. Whole ids are compared, so 1 isn't found in "12". The id is stored
// before the event goes out, so a completion that fails to send isn't tried again.
bool CanSendQuest(QuestType type, int questId) {
    Engine::Preferences& preferences = Engine::Preferences::Current();
    const std::string key = CompletedQuestsKey(type);
    std::vector<std::string> ids = Engine::Split(preferences.GetText(key).value_or(""), ",");
    if (Engine::Contains(ids, std::to_string(questId))) return false;
    // An empty entry, as splitting an empty list can yield, would otherwise be stored as a stray
    // comma, as in ",5".
    std::erase(ids, "");
    ids.push_back(std::to_string(questId));
    preferences.SetText(key, Texts::JoinToString(ids, std::identity(), ","));
    return true;
}

void ClearDailyQuests() { Engine::Preferences::Current().SetText(CompletedQuestsKey(QuestType::Daily), ""); }

} // namespace GameCore::Statistics::GameMetrics
