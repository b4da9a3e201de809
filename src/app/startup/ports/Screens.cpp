/*
 * Opens menu screens for callers that know only the interface. The profile is a dialog that the
 * popup manager initializes; the shop, lobby and character selection are reached through their
 * instance, which has to exist by the time of the call.
 */
#include "app/startup/ports/Screens.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/match/lobby/UILobby.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/profile/UIPlayerProfile.h"
#include "app/menus/shop/UIShop.h"

namespace GameCore {

void Screens::OpenProfile() {
    UI::PopupManager::Instance()->InitializeDialog<UI::UIPlayerProfile>(UI::PriorityOfPopupDialog::Normal);
}

void Screens::OpenGoldPacks() { UI::UIShop::instance()->OpenGoldFolderForce(); }

void Screens::OpenSilverPacks() { UI::UIShop::instance()->OpenSilverFolderForce(); }

void Screens::OpenLobby() { UI::UILobby::instance()->InitScreen(); }

void Screens::OpenCharacters(Data::Role role) { UI::UICharacterSelection::instance()->InitScreen(role); }

} // namespace GameCore
