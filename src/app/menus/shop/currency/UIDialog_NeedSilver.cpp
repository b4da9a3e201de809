/*
 * Trades gold for the silver that a purchase lacks. onStart turns the missing silver into a gold
 * price by the configured rate. Confirm passes that price to PurchaseForGold, along with a request
 * that carries the purchase's OnSuccess.
 */
#include "app/menus/shop/currency/UIDialog_NeedSilver.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/ports/ICurrencyDialogs.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

#include <cmath>

namespace GameCore::UI {

const Engine::FieldTable UIDialog_NeedSilver::fields =
    Engine::Describe<UIDialog_NeedSilver>("UIDialog_NeedSilver").Extends(CurrencyDialog::fields);

void UIDialog_NeedSilver::onStart() {
    const float missing = DTO<NeedSilverDTO>()->NotEnoughSilver;
    LocalizationManager::Bind(text, [missing] { return FormatTerm("DialogWindow_Text_BuySilver", missing); });

    const std::string term = "NeedSilver_payExtra";
    ShowButtons(UII2Localize::GetLocalization(term));
    const int rate = Data::Config::Inst().GetCommonProp(Data::CommonProp::ExchangeSilverRate);
    // Keeps a zero or negative rate out of the division below. There is no price then, so the main
    // button is hidden again after ShowButtons and goldPrice stays 0.
    if (rate < 1) return btnMain->object()->active(false);
    // The rate is the silver given for one gold, and a started gold counts as a whole one: 250
    // silver at a rate of 100 is 2.5, which costs 3 gold.
    goldPrice = Engine::Truncate(std::ceil(missing / static_cast<float>(rate)));
    btnMain->SetPrice(term, goldPrice, Data::Profile::Current().Gold());
}

void UIDialog_NeedSilver::Confirm() {
    AudioManager::Play(AudioList::MenuClick);
    // Copies the argument, so that the request doesn't rely on the dialog's own one.
    const auto exchange = [need = *DTO<NeedSilverDTO>()] {
        Net::Rest::RestClient::Inst().CallExchangeSilver(
            Engine::Truncate(need.NotEnoughSilver), need.OnSuccess);
    };
    Data::PurchaseController::PurchaseForGold(goldPrice, {connections, exchange});
}

} // namespace GameCore::UI
