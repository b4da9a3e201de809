/*
 * Maps the connection events of the backend to popups. Each method picks a popup type and, where
 * needed, texts and a button callback, then leaves the showing to PopupManager. Apart from
 * BlockTaps, the methods need that manager to exist already.
 */
#include "app/startup/ports/ConnectionDialogs.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/UII2Localize.h"
#include "engine/core/text/Format.h"

namespace GameCore {
namespace {

using UI::PopupManager;
using UI::PopupType;

// Sets the callback as the dialog's one action, on ButtonExit, and passes no texts, so these are
// left to the popup type.
void OfferRetry(PopupType type, const Callback<>& onButton) {
    PopupManager::Instance()->InitializeErrorDialog(
        type, {.actions = {{UI::ButtonType::ButtonExit, onButton}}});
}

} // namespace

void ConnectionDialogs::ShowStandby(const ICell<bool>& close) {
    PopupManager::Instance()->InitializeStandbyScreen(PopupType::StandbyOfConnectionToServer, close);
}

void ConnectionDialogs::BlockTaps(bool blocked) {
    // A request may end with the application.
    if (const auto popups = PopupManager::Instance()) popups->BlockTaps(blocked);
}

void ConnectionDialogs::ShowNoConnection(Callback<> onButton) {
    OfferRetry(PopupType::ErrorOfNoConnection, onButton);
}

void ConnectionDialogs::ShowFullDisk(Callback<> onButton) {
    // There is no type of its own for a full disk: the one for a lost connection is reused, with
    // its header and description replaced.
    PopupManager::Instance()->InitializeErrorDialog(
        PopupType::ErrorOfNoConnection,
        {.header = UI::UII2Localize::GetLocalization("PD_FullDisk_Header"),
         .description = UI::UII2Localize::GetLocalization("PD_FullDisk_Description"),
         .actions = {{UI::ButtonType::ButtonExit, onButton}}});
}

void ConnectionDialogs::ShowServerUpdate(Callback<> onButton) {
    OfferRetry(PopupType::ErrorOfServerUpdate, onButton);
}

void ConnectionDialogs::ShowError() { PopupManager::Instance()->InitializeErrorDialog(PopupType::Error); }

void ConnectionDialogs::ShowQuit() {
    PopupManager::Instance()->InitializeErrorDialog(PopupType::ErrorOfQuit);
}

void ConnectionDialogs::ShowNewVersion(const std::string& market) {
    const std::string format = UI::UII2Localize::GetLocalization("PD_SimpleDialogOfNewVersion_Description");
    // The localized text serves as the format, so each translation decides where the market
    // appears in it.
    PopupManager::Instance()->InitializeSimpleDialog(
        PopupType::SimpleDialogOfNewVersion, {.description = Engine::Format(format, market)});
}

void ConnectionDialogs::ShowDebug(const std::string& header) {
    PopupManager::Instance()->InitializeSimpleDialog(PopupType::SimpleDialog, {.header = header});
}

} // namespace GameCore
