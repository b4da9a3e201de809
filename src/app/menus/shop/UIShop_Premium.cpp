#include "app/menus/shop/UIShop_Premium.h"

#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/StringTools.h"
#include "app/menus/shop/StorePurchase.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {
namespace {

constexpr int PremiumOnSale = 1;

// The numbers don't take the colour of their line.
constexpr std::string_view PlainNumber = "[c]{0}[/c]";
constexpr std::string_view AddedNumber = "[c]+{0}[/c]";
constexpr std::string_view AddedPercent = "[c]+{0}%[/c]";

void ShowBenefit(const Engine::Handle<Engine::TextLabel>& label, std::string term, auto... numbers) {
    LocalizationManager::Bind(label, [=] { return FormatTerm(term, numbers...); });
}

} // namespace

// clang-format off
const Engine::FieldTable UIShop_Premium::fields = Engine::Describe<UIShop_Premium>("UIShop_Premium")
    .Field("title", &UIShop_Premium::title)
    .Field("line1", &UIShop_Premium::line1)
    .Field("line2", &UIShop_Premium::line2)
    .Field("line3", &UIShop_Premium::line3)
    .Field("line4", &UIShop_Premium::line4)
    .Field("line5", &UIShop_Premium::line5)
    .Field("line6", &UIShop_Premium::line6)
    .Field("line7", &UIShop_Premium::line7)
    .Field("timer", &UIShop_Premium::timer)
    .Field("priceLabel", &UIShop_Premium::priceLabel)
    .Field("timerGO", &UIShop_Premium::timerGO)
    .Field("_buyButton", &UIShop_Premium::_buyButton);
// clang-format on

const Data::NewPremium& UIShop_Premium::Description() {
    return Data::Config::Inst().newPremium[PremiumOnSale];
}

void UIShop_Premium::onCreate() {
    ShowBenefits(Description());
    _buyButton->onClick.Add([] { BuyInStore(Description().product); });
    Data::Profile::Current()
        .NewPremiumTimeRemaining()
        .Bind([this](int seconds) { ShowTimeRemaining(seconds); })
        .AddTo(Connection);
}

void UIShop_Premium::onEnable() {
    if (const auto price = StorePrice(Description().product)) priceLabel->text(*price);
}

void UIShop_Premium::ShowBenefits(const Data::NewPremium& premium) {
    const int totalGold = premium.goldInstant + premium.goldDaily * premium.duration;
    ShowBenefit(title, "Shop_newPremium_title", Engine::Format(PlainNumber, premium.duration));
    ShowBenefit(line1, "Shop_newPremium_line1", Engine::Format(PlainNumber, premium.goldInstant));
    ShowBenefit(line2, "Shop_newPremium_line2", Engine::Format(PlainNumber, premium.goldDaily));
    ShowBenefit(line3, "Shop_newPremium_line3", Engine::Format(PlainNumber, totalGold), premium.duration);
    ShowBenefit(line4, "Shop_newPremium_line4", Engine::Format(AddedNumber, premium.dailyItemsBonus));
    ShowBenefit(line5, "Shop_newPremium_line5", Engine::Format(AddedNumber, premium.matchRewardsBonus));
    ShowBenefit(line6, "Shop_newPremium_line6", Engine::Format(AddedPercent, premium.expBonus));
    ShowBenefit(line7, "Shop_newPremium_line7", Engine::Format(AddedPercent, premium.craftSpeedBonus));
}

void UIShop_Premium::ShowTimeRemaining(int seconds) {
    LocalizationManager::Bind(timer, [seconds] {
        return FormatTerm("Shop_premium_timer", StringTools::SecondsToCooldownLocalize(seconds));
    });
    timerGO->active(seconds > 0);
    _buyButton->object()->active(seconds < 1);
}

} // namespace GameCore::UI
