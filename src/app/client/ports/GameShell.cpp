/*
 * Forwards requests for standby popups, sound and logging to the client's managers, so that
 * callers depend on the shell alone. It holds no state of its own.
 */
#include "app/client/ports/GameShell.h"

#include "app/client/audio/AudioManager.h"
#include "app/client/flow/ActionManager.h"
#include "app/client/flow/UILogList.h"
#include "app/screens/shop/UIShop.h"
#include "app/ui/framework/PopupManager.h"

namespace GameCore {

bool GameShell::isReleaseVersion() const { return ActionManager::isReleaseVersion(); }

bool GameShell::ADSEnabled() const {
    // Until there is an ActionManager, ads count as switched off.
    return ActionManager::Instance() && ActionManager::Instance()->ADSEnabled;
}

void GameShell::ShowAdStandby(const ICell<bool>& close) {
    // The popup manager gets the cell itself, not its present value, so it can follow a later
    // change.
    UI::PopupManager::Instance()->InitializeStandbyScreen(UI::PopupType::Standby, close);
}

void GameShell::ShowStoreStandby(const ICell<bool>& close) { UI::UIShop::StandbyOfResponceFromStore(close); }

void GameShell::MuteAudio(bool muted) { AudioManager::Mute(muted); }

void GameShell::LogRequest(const std::string& text) { UILogList::Log(text, UILogList::Tag::Request); }

} // namespace GameCore
