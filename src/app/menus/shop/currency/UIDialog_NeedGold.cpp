/*
 * Sends a player who lacks gold to the shop: the main button plays the click sound and opens the
 * gold folder, and the base class then closes the dialog.
 */
#include "app/menus/shop/currency/UIDialog_NeedGold.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/shop/UIShop.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable UIDialog_NeedGold::fields =
    Engine::Describe<UIDialog_NeedGold>("UIDialog_NeedGold").Extends(CurrencyDialog::fields);

void UIDialog_NeedGold::onStart() {
    const std::string term = "DialogWindow_ButtonYes_NotEnoughGold";
    // ShowButtons needs the translated text to see whether it is empty, while SetContent gets the
    // term itself.
    ShowButtons(UII2Localize::GetLocalization(term));
    btnMain->SetContent(term);
}

void UIDialog_NeedGold::Confirm() {
    AudioManager::Play(AudioList::MenuClick);
    UIShop::instance()->OpenGoldFolderForce();
}

} // namespace GameCore::UI
