#include "app/menus/quests/UIDailyQuests.h"

#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/menus/quests/CollectedQuestsBar.h"
#include "app/menus/quests/UIDailyQuestsTile.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {
namespace {

constexpr int QuestsPerDay = 9;

/// How many collected quests lead to the next multiplier.
int GetQuestCounters(int multiplier) {
    if (multiplier == 1) return Data::Config::Inst().GetCommonProp(Data::CommonProp::DailyQuestsX2);
    if (multiplier == 2) return Data::Config::Inst().GetCommonProp(Data::CommonProp::DailyQuestsX3);
    return 0;
}

} // namespace

// clang-format off
const Engine::FieldTable UIDailyQuests::fields = Engine::Describe<UIDailyQuests>("UIDailyQuests")
    .Extends(QuestScreen::fields)
    .Field("Multipliers", &UIDailyQuests::Multipliers)
    .Field("DescriptionLabel", &UIDailyQuests::DescriptionLabel)
    .Field("Collected", &UIDailyQuests::Collected)
    .Field("Grid", &UIDailyQuests::Grid)
    .Field("tile", &UIDailyQuests::tile);
// clang-format on

void UIDailyQuests::Follow(Data::Profile& profile) {
    auto& quests = profile.DailyQuests();
    for (const auto& old : Grid->children()) old->Destroy();
    for (const auto& [id, record] : Data::Config::Inst().DailyQuests)
        tile.Instantiate(Grid)->Get<UIDailyQuestsTile>()->Init(quests.Get(id));

    quests.Multiplier().Bind([this](int multiplier) { ShowMultiplier(multiplier); }).AddTo(_collector);
    quests.RewardedQuests()
        .Bind([this](int count) { Collected->Show(count, QuestsPerDay); })
        .AddTo(_collector);
}

void UIDailyQuests::ShowMultiplier(int multiplier) {
    for (int factor = 1; const auto& badge : Multipliers) badge->active(factor++ == multiplier);
    LocalizationManager::Bind(DescriptionLabel, [multiplier] {
        return FormatTerm("DailyQuest_hint_x" + std::to_string(multiplier), GetQuestCounters(multiplier));
    });
}

} // namespace GameCore::UI
