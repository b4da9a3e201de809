#include "app/menus/settings/SettingsTesterControls.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/SettingsController.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/rateus/RateUsController.h"
#include "app/common/rateus/UIRateUs.h"
#include "app/common/testers/HideAdminElements.h"
#include "app/common/testers/UILogList.h"
#include "backend/common/Log.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/Toggle.h"

namespace GameCore::UI {

namespace {

void WireSwitch(Engine::Toggle& toggle, bool isOn, void (*store)(bool)) {
    toggle.isOn(isOn);
    toggle.onValueChanged.Add([store](bool v) {
        AudioManager::Play(AudioList::MenuClick);
        store(v);
    });
}

} // namespace

// clang-format off
const Engine::FieldTable SettingsTesterControls::fields = Engine::Describe<SettingsTesterControls>("SettingsTesterControls")
    .Field("dialog", &SettingsTesterControls::dialog)
    .Field("btnLogsDisplay", &SettingsTesterControls::btnLogsDisplay)
    .Field("btnBotsOn", &SettingsTesterControls::btnBotsOn)
    .Field("btnShowAstralBody", &SettingsTesterControls::btnShowAstralBody)
    .Field("btnEnableFlashlight", &SettingsTesterControls::btnEnableFlashlight)
    .Field("btnLogs", &SettingsTesterControls::btnLogs)
    .Field("btnADS", &SettingsTesterControls::btnADS)
    .Field("btnUnlockAll", &SettingsTesterControls::btnUnlockAll)
    .Field("btnReset", &SettingsTesterControls::btnReset)
    .Field("btnResetRateUs", &SettingsTesterControls::btnResetRateUs)
    .Field("btnOpenRateUs", &SettingsTesterControls::btnOpenRateUs)
    .Field("btnClouseAdmBtn", &SettingsTesterControls::btnClouseAdmBtn);
// clang-format on

void SettingsTesterControls::onStart() {
    if (ActionManager::isReleaseVersion()) return;
    WireSwitches();
    WireButtons();
    SetADSLabel();
}

void SettingsTesterControls::WireSwitches() {
    WireSwitch(*btnLogsDisplay, UILogList::isShowLogsOnDisplay(), [](bool v) {
        Log::screenCleared.Raise();
        UILogList::isShowLogsOnDisplay(v);
    });
    WireSwitch(*btnBotsOn, SettingsController::isBotsOn(), SettingsController::isBotsOn);
    WireSwitch(*btnShowAstralBody, SettingsController::showAstralBody(), SettingsController::showAstralBody);
    WireSwitch(*btnEnableFlashlight, SettingsController::Instance()->EnableFlashLight, [](bool v) {
        SettingsController::Instance()->EnableFlashLight = v;
    });
}

void SettingsTesterControls::WireButtons() {
    OnMenuClick(btnLogs, [] { UILogList::instance()->Init(UILogList::Tag::All); });
    OnMenuClick(btnADS, [this] {
        ActionManager::Instance()->ADSEnabled = !ActionManager::Instance()->ADSEnabled;
        SetADSLabel();
    });
    OnMenuClick(btnUnlockAll, [] { Net::Rest::RestClient::Inst().CallAdminUnlockAll(); });
    OnMenuClick(btnReset, [] { Net::Rest::RestClient::Inst().CallAuthReset(); });
    OnMenuClick(btnResetRateUs, RateUsController::ResetRateUs);
    btnOpenRateUs->onClick.Add([this] {
        PopupManager::Instance()->InitializeDialog<UIRateUs>(PriorityOfPopupDialog::Normal);
        dialog->Close();
    });
    btnClouseAdmBtn->onClick.Add(HideAdminElements::HideAllAdminButton);
}

void SettingsTesterControls::SetADSLabel() {
    btnADS->object()->Find<Engine::TextLabel>()->text(
        ActionManager::Instance()->ADSEnabled ? "выключить рекламу" : "включить рекламу");
}

} // namespace GameCore::UI
