/*
 * Fills a popup from two upgrades: the one that runs in the requested group, and the one that was
 * asked for. The running one supplies the header, the countdown and the first block, and the other
 * fills the second block. Each block gets a callback that closes the popup, and the popup also
 * closes when the running upgrade turns inactive. The bindings are gathered in one collector,
 * released on closing and on destruction.
 */
#include "app/menus/upgrades/UIOtherProgressResearch.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/StringTools.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/upgrades/UIBlockResearch.h"
#include "app/menus/upgrades/UpgradeTexts.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

namespace {

// Builds the header for the running upgrade; a type without a case gives an empty text. The item
// and workbench terms receive the colour tags as arguments, so the localized text decides where
// they go.
std::string GetDescription(Data::UpgradeTarget target) {
    const std::string white = "[ffffff]", gray = "[b7b7b7]";
    // Wrapped in a lambda so that the lookup happens only in the two character cases. For the
    // other types target.data is not a character id.
    const auto name = [&] { return white + CharacterDescription::GetCharShortNameToId(target.data) + gray; };
    const int level = UpgradeTexts::NextLevel(target);

    switch (target.type) {
    case Data::UpgradeType::CharacterLevelUpgradeType:
        return FormatTerm("OtherProgressResearch_levelUp", name(), level);
    case Data::UpgradeType::CharacterSkillUpgradeType:
        // NextSkill goes by the character's present skill level, so this names the skill being
        // trained only while that upgrade has yet to finish.
        return name() + ' ' + UII2Localize::GetLocalization("OtherProgressResearch_skillOpens") + white +
            ' ' + UpgradeTexts::QuotedTitle(UpgradeTexts::NextSkill(target.data));
    case Data::UpgradeType::ItemLevelUpgradeType:
        return FormatTerm("OtherProgressResearch_ItemUpgrade", white, gray, level);
    case Data::UpgradeType::WorkbenchWeightUpgradeType:
        return FormatTerm("OtherProgressResearch_WorkbenchUpgrade", white, gray, level);
    default:
        return {};
    }
}

} // namespace

// clang-format off
const Engine::FieldTable UIOtherProgressResearch::fields = Engine::Describe<UIOtherProgressResearch>("UIOtherProgressResearch")
    .Field("headerLable", &UIOtherProgressResearch::headerLable)
    .Field("timerLable", &UIOtherProgressResearch::timerLable)
    .Field("currentResearch", &UIOtherProgressResearch::currentResearch)
    .Field("nextResearch", &UIOtherProgressResearch::nextResearch);
// clang-format on

void UIOtherProgressResearch::onStart() {
    const OtherProgressResearchDTO& request = *DTO<OtherProgressResearchDTO>();
    const auto& running = Data::Profile::Current().Upgrades().GetUpgrade(request.UpgradeGroup);
    // The slot may already be free when the popup starts. Then it closes before anything is filled
    // in or bound.
    if (!running.IsActive().value()) return ClousePopup();

    headerLable->text(GetDescription(running));
    currentResearch->Init(running, true, tails, [this] { ClousePopup(); });
    nextResearch->Init(*request.NextUpgrade, false, tails, [this] { ClousePopup(); });
    running.TimeLeft()
        .Bind([this](int seconds) { timerLable->text(StringTools::SecondsToCooldownLocalize(seconds)); })
        .AddTo(tails);
    // Closes the popup once the upgrade turns inactive, whatever ended it.
    running.IsActive()
        .Bind([this](bool isActive) {
            if (!isActive) ClousePopup();
        })
        .AddTo(tails);
}

void UIOtherProgressResearch::ClousePopup() {
    // Released first, so that the countdown and the end of the upgrade no longer reach a popup
    // that is closing.
    tails.Dispose();
    AudioManager::Play(AudioList::MenuClick);
    Close();
}

} // namespace GameCore::UI
