/*
 * Offers one unlock for gold, for a character or for a role. `onStart` picks the case from the
 * popup's arguments, the two `Init` methods set the texts, price and backend call of their case,
 * and `Offer` puts these on the button they share. The backend call is handed to the purchase as a
 * callback and is not made here directly.
 */
#include "app/menus/character/UIUnlockPopup.h"

#include "app/common/kit/UIUniversalButton.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIUnlockPopup::fields = Engine::Describe<UIUnlockPopup>("UIUnlockPopup")
    .Field("BuySlotHeaderLabel", &UIUnlockPopup::BuySlotHeaderLabel)
    .Field("BuySlotDescriptionLabel", &UIUnlockPopup::BuySlotDescriptionLabel)
    .Field("BuySlotBtn", &UIUnlockPopup::BuySlotBtn);
// clang-format on

void UIUnlockPopup::onStart() {
    const UnlockPopupDTO& sale = *DTO<UnlockPopupDTO>();
    // A character takes precedence if both are given. With neither, the popup gets no texts and no
    // price.
    if (sale.CharId)
        InitBuySlotPopUp(*sale.CharId);
    else if (sale.PlayerRole)
        InitBuyMachine(*sale.PlayerRole);
}

void UIUnlockPopup::InitBuySlotPopUp(int charId) {
    // Prices are indexed by the number of the slot on sale: with 2 slots open, the price is that
    // of entry 3.
    const int next = Data::Profile::Current().Characters().Get(charId).Slots().value() + 1;
    BuySlotHeaderLabel->term("BuySlot_Header");
    BuySlotDescriptionLabel->term("Popup_slotUnlock_description");
    Offer(Data::Config::Inst().SlotPrices[next].goldPrice, [charId] {
        Net::Rest::RestClient::Inst().CallUnlockCharacterSlot(charId);
    });
}

void UIUnlockPopup::InitBuyMachine(Data::Role role) {
    const int next = Data::Profile::Current().WorkbenchesOf(role).Slots().value() + 1;
    BuySlotHeaderLabel->term("Popup_MachineUnlock_Title");
    BuySlotDescriptionLabel->term("Popup_MachineUnlock_description");
    Offer(Data::Config::Inst().WorkbenchSlots[next].goldPrice, [role] {
        Net::Rest::RestClient::Inst().CallUnlockWorkbench(role);
    });
}

void UIUnlockPopup::Offer(int price, std::function<void()> unlock) {
    BuySlotBtn->SetPrice("CharacterSelection_OpenPlayer", price, Data::Profile::Current().Gold());
    // The price is captured with the handler, so the player is charged the amount that the button
    // was given.
    BuySlotBtn->button()->onClick.Add([this, price, unlock = std::move(unlock)] {
        Data::PurchaseController::PurchaseForGold(price, {connections, unlock});
        Close();
    });
}

} // namespace GameCore::UI
