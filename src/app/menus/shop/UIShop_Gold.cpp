#include "app/menus/shop/UIShop_Gold.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/testers/UILogList.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/menus/shop/UIShop_GoldElement.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

using ActionLabel = UIShop_GoldElement::ActionLabel;

constexpr std::size_t PopularPosition = 1;
constexpr std::size_t BestPosition = 5;

ActionLabel LabelOfOffer(const Data::NewBuyerOffer* offer) {
    if (!offer) return ActionLabel::None;
    return offer->bonus < 100 ? ActionLabel::BonusPlus50Percent : ActionLabel::BonusX3;
}

ActionLabel LabelOfPosition(std::size_t position) {
    if (position == PopularPosition) return ActionLabel::Popular;
    return position == BestPosition ? ActionLabel::Best : ActionLabel::None;
}

void ShowPurchaseDialog(int gold) {
    using UII2Localize::GetLocalization;
    PopupManager::Instance()->InitializeSimpleDialog(
        PopupType::SimpleDialog,
        {.header = GetLocalization("Shop_GoldWindow_Header_PurchaseCompletedSuccessfully"),
         .description = FormatTerm("Shop_GoldWindow_Text_PurchaseCompletedSuccessfully", gold),
         .buttonLabels = {
             {ButtonType::ButtonPositive, GetLocalization("MainMenu_DialogWindow_ButtonYes_Exit")}}});
}

} // namespace

// clang-format off
const Engine::FieldTable UIShop_Gold::fields = Engine::Describe<UIShop_Gold>("UIShop_Gold")
    .Field("elements", &UIShop_Gold::elements);
// clang-format on

void UIShop_Gold::PurchaseSuccess(const std::string& productId) {
    UILogList::Log("Покупка соврешена = " + productId, UILogList::Tag::Purchase);
    const auto& packs = PurchaseDataCollector::Instance()->GoldShop();
    const auto pack = std::ranges::find(packs, productId, &Data::GoldProduct::Id);
    if (pack == packs.end()) return;

    if (const auto position = static_cast<std::size_t>(pack - packs.begin()); position < elements.size()) {
        UILogList::Log("### ADD GOLD SHOW TOOLTIP ###", UILogList::Tag::Purchase);
        elements[position]->AnnouncePurchase();
    } else {
        UILogList::Log("### ADD GOLD SHOW STANDART DIALOG ###", UILogList::Tag::Purchase);
        ShowPurchaseDialog(pack->Gold);
    }
    boughtPacks.insert(productId);
    Init();
    UILogList::Log("### ADD GOLD = SAVED", UILogList::Tag::Purchase);
}

void UIShop_Gold::onCreate() {
    PurchaseDataCollector::Instance()->Updated().Listen([this] { Init(); }).AddTo(connections);
    Data::Profile::Current().UserId().OnChanged([this] { boughtPacks.clear(); }).AddTo(connections);
}

void UIShop_Gold::Init() {
    const auto& packs = PurchaseDataCollector::Instance()->GoldShop();
    const bool hasOffers =
        std::ranges::any_of(packs, [this](const auto& pack) { return HasNewBuyerOffer(pack); });

    for (std::size_t i = 0; i < elements.size(); ++i) {
        SetActiveSafe(elements[i], i < packs.size());
        if (i >= packs.size()) continue;
        const auto* offer = HasNewBuyerOffer(packs[i])
            ? Data::Config::Inst().NewBuyerOffers.Find(static_cast<int>(i) + 1)
            : nullptr;
        elements[i]->Init(packs[i], hasOffers ? LabelOfOffer(offer) : LabelOfPosition(i), offer);
    }
}

bool UIShop_Gold::HasNewBuyerOffer(const Data::GoldProduct& pack) const {
    const Data::GoldProduct* current = Data::Profile::Current().GoldProducts().GetProduct(pack.Id);
    return current && current->NewBuyer && !boughtPacks.contains(pack.Id);
}

} // namespace GameCore::UI
