/*
 * Connects the services to the running game by forwarding each call to the manager or screen in
 * charge: popups, shop, audio or the request log.
 */
#include "app/startup/ports/GameShell.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/testers/UILogList.h"
#include "app/menus/shop/UIShop.h"

namespace GameCore {

bool GameShell::isReleaseVersion() const { return ActionManager::isReleaseVersion(); }

bool GameShell::ADSEnabled() const {
    // Without an ActionManager the answer is no. StartUp sets the flag when the main menu first
    // opens.
    return ActionManager::Instance() && ActionManager::Instance()->ADSEnabled;
}

void GameShell::ShowAdStandby(const ICell<bool>& close) {
    UI::PopupManager::Instance()->InitializeStandbyScreen(UI::PopupType::Standby, close);
}

void GameShell::ShowStoreStandby(const ICell<bool>& close) { UI::UIShop::StandbyOfResponceFromStore(close); }

void GameShell::MuteAudio(bool muted) { AudioManager::Mute(muted); }

void GameShell::LogRequest(const std::string& text) { UILogList::Log(text, UILogList::Tag::Request); }

} // namespace GameCore
