/*
 * Fills a button's two labels and icon, and tints a price by the balance. Every setter goes
 * through ShowParts first, which ends the previous price's tinting and picks the visible parts.
 * SetPrice then binds the new price to its balance.
 */
#include "app/common/kit/UIUniversalButton.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"
#include "reactive/cells/ICell.h"

namespace GameCore::UI {

namespace {

// A tag with a translation is set as a term, and one without is shown as it is.
void SetLocalise(Engine::TextLabel& label, const std::string& tag) {
    Engine::Localisation::Translate(tag) ? label.term(tag) : label.text(tag);
}

} // namespace

// clang-format off
const Engine::FieldTable UIUniversalButton::fields = Engine::Describe<UIUniversalButton>("UIUniversalButton")
    .Field("firstLabel", &UIUniversalButton::firstLabel)
    .Field("Icon", &UIUniversalButton::icon)
    .Field("secondLabel", &UIUniversalButton::secondLabel)
    .Field("affordableColor", &UIUniversalButton::affordableColor)
    .Field("unaffordableColor", &UIUniversalButton::unaffordableColor);
// clang-format on

void UIUniversalButton::SetContent(
    const std::string& firstText, const std::string& secondText, const Icon& newIcon) {
    ShowParts(true, true);
    SetLocalise(*firstLabel, firstText);
    if (newIcon) icon->sprite(*newIcon);
    secondLabel->text(secondText);
}

void UIUniversalButton::SetContent(const std::string& secondText, const Icon& newIcon) {
    // A single text beside an icon goes into the second label, so the first one is hidden.
    ShowParts(false, true);
    if (newIcon) icon->sprite(*newIcon);
    SetLocalise(*secondLabel, secondText);
}

void UIUniversalButton::SetContent(const std::string& firstText) {
    ShowParts(true, false);
    SetLocalise(*firstLabel, firstText);
}

void UIUniversalButton::SetPrice(
    const std::string& firstText, int price, const ICell<int>& balance, const Icon& newIcon) {
    // Must come before the binding, because SetContent disposes of the connections in
    // priceConnections.
    SetContent(firstText, std::to_string(price), newIcon);
    const auto tintPrice = [this, price](int owned) {
        // A balance equal to the price is enough: at a price of 100, 99 is unaffordable and 100 is
        // affordable.
        secondLabel->color = owned < price ? unaffordableColor : affordableColor;
    };
    balance.Bind(tintPrice).AddTo(priceConnections);
}

Engine::Handle<Engine::Button> UIUniversalButton::button() const { return object()->Get<Engine::Button>(); }

void UIUniversalButton::ShowParts(bool firstText, bool iconAndSecondText) {
    // Otherwise the balance of an earlier price would go on recolouring a label that now shows
    // something else.
    priceConnections.Dispose();
    secondLabel->color = affordableColor;
    firstLabel->object()->active(firstText);
    icon->object()->active(iconAndSecondText);
    secondLabel->object()->active(iconAndSecondText);
}

} // namespace GameCore::UI
