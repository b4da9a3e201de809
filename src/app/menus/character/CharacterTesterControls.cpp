/*
 * Connects the testers' buttons to two groups of actions. One group sends admin requests through
 * RestClient, most of them with the id of the selected character. The other changes the offline
 * bot levels and the dynamic flag right in the current profile. The captions of the three bot
 * buttons show these values and are rewritten after such a change, and also when one of the
 * profile's two bot level cells changes.
 */
#include "app/menus/character/CharacterTesterControls.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/UICharacterSelection.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {
namespace {

using Net::Rest::RestClient;

// Both limits are inclusive.
constexpr int MinBotLevel = 1;
constexpr int MaxBotLevel = 9;
/// The standby screen covers the button that closes it.
constexpr float StandbySeconds = 3;

// Called inside the click handlers, so a request uses the character selected at the click and not
// the one at the wiring. There must be a selection.
int SelectedId() { return UICharacterSelection::characterSelected().value()->Id(); }

} // namespace

// clang-format off
const Engine::FieldTable CharacterTesterControls::fields = Engine::Describe<CharacterTesterControls>("CharacterTesterControls")
    .Field("btnAdminLevelUp", &CharacterTesterControls::btnAdminLevelUp)
    .Field("btnAdminCharReset", &CharacterTesterControls::btnAdminCharReset)
    .Field("btnAdminInventoryClear", &CharacterTesterControls::btnAdminInventoryClear)
    .Field("btnAdminRankUp", &CharacterTesterControls::btnAdminRankUp)
    .Field("btnAdminRankDown", &CharacterTesterControls::btnAdminRankDown)
    .Field("btnAdminUpgradeSkill", &CharacterTesterControls::btnAdminUpgradeSkill)
    .Field("btnAdminResetSkill", &CharacterTesterControls::btnAdminResetSkill)
    .Field("btnAdminSwitchBotLevelS", &CharacterTesterControls::btnAdminSwitchBotLevelS)
    .Field("btnAdminSwitchBotLevelM", &CharacterTesterControls::btnAdminSwitchBotLevelM)
    .Field("btnAdminDynamicBotLevel", &CharacterTesterControls::btnAdminDynamicBotLevel);
// clang-format on

void CharacterTesterControls::onCreate() {
    WireRequests();
    WireBotLevels();
    const Data::Profile& profile = Data::Profile::Current();
    // The handler ignores the value it gets, because ShowBotLevels reads both cells and rewrites
    // the three captions together.
    for (const ICell<int>* level : {&profile.BotLevelSurvivor(), &profile.BotLevelManiac()})
        level->Bind([this](int) { ShowBotLevels(); }).AddTo(connections);
}

void CharacterTesterControls::WireRequests() {
    // The handlers send the request and leave the screen as it is. Clearing the inventory is the
    // one request here that takes no character id.
    OnTesterClick(btnAdminLevelUp, [] { RestClient::Inst().CallAdminLevelUp(SelectedId()); });
    OnTesterClick(btnAdminCharReset, [] { RestClient::Inst().CallAdminResetLevel(SelectedId()); });
    OnTesterClick(btnAdminInventoryClear, [] { RestClient::Inst().CallAdminClearInventory(); });
    OnTesterClick(btnAdminRankUp, [] { RestClient::Inst().CallAdminRankUp(SelectedId()); });
    OnTesterClick(btnAdminRankDown, [] { RestClient::Inst().CallAdminRankDown(SelectedId()); });
    OnTesterClick(btnAdminUpgradeSkill, [] { RestClient::Inst().CallAdminUpgradeSkill(SelectedId()); });
    OnTesterClick(btnAdminResetSkill, [] { RestClient::Inst().CallAdminResetSkill(SelectedId()); });
}

// Two of these buttons also exercise the error dialog and the standby screen.
void CharacterTesterControls::WireBotLevels() {
    OnTesterClick(btnAdminSwitchBotLevelS, [this] {
        // The level is passed by reference, so the profile's own field changes.
        SwitchBotLevel(Data::Profile::Current().OfflineBotLevelSurvivor);
    });
    OnTesterClick(btnAdminSwitchBotLevelM, [this] {
        SwitchBotLevel(Data::Profile::Current().OfflineBotLevelManiac);
        // The standby screen gets this same cell from the dynamic level button below.
        closeStandbyScreen.value(true);
        PopupManager::Instance()->InitializeErrorDialog(PopupType::Error);
    });
    OnTesterClick(btnAdminDynamicBotLevel, [this] {
        bool& isDynamic = Data::Profile::Current().IsDynamicBotLevel;
        isDynamic = !isDynamic;
        ShowBotLevels();
        // Reset before the screen receives the cell, since a click on the maniac level button
        // leaves it at true.
        closeStandbyScreen.value(false);
        PopupManager::Instance()->InitializeStandbyScreen(
            PopupType::Standby, closeStandbyScreen, StandbySeconds);
    });
}

void CharacterTesterControls::SwitchBotLevel(int& level) {
    // Steps up by one and wraps at the top: 8 becomes 9, and 9 becomes 1. A value above 9 also
    // returns to 1.
    level = level < MaxBotLevel ? level + 1 : MinBotLevel;
    ShowBotLevels();
}

void CharacterTesterControls::ShowBotLevels() {
    const Data::Profile& profile = Data::Profile::Current();
    // Finds the caption below the button even while it is inactive. The result is dereferenced, so
    // each of the three buttons needs a text label in its subtree.
    const auto label = [](const Button& button) {
        return button->object()->Find<Engine::TextLabel>(Engine::Inactive::Include);
    };
    label(btnAdminSwitchBotLevelS)
        ->text(Engine::Format("Switch BotLevelS: {0}", profile.OfflineBotLevelSurvivor));
    label(btnAdminSwitchBotLevelM)
        ->text(Engine::Format("Switch BotLevelM: {0}", profile.OfflineBotLevelManiac));
    // Unlike the two captions above, which show the offline levels, this one shows the values of
    // the cells, survivor first: with the flag on and levels 3 and 5 it reads "Вкл.: 3/5".
    label(btnAdminDynamicBotLevel)
        ->text(Engine::Format(
            "{0}: {1}/{2}",
            profile.IsDynamicBotLevel ? "Вкл." : "Выкл",
            profile.BotLevelSurvivor().value(),
            profile.BotLevelManiac().value()));
}

} // namespace GameCore::UI
