#include "app/menus/shop/UIShop_Silver.h"

#include "app/menus/shop/UIShop_SilverElement.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/layout/Grid.h"
#include "reactive/bindings/ReactiveUI.h"

#include <algorithm>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIShop_Silver::fields = Engine::Describe<UIShop_Silver>("UIShop_Silver")
    .Requires(Engine::Widget::fields)
    .Field("grid", &UIShop_Silver::grid)
    .Field("element", &UIShop_Silver::element)
    .Field("ShopIcon", &UIShop_Silver::ShopIcon)
    .Field("loadingIndicator", &UIShop_Silver::loadingIndicator);
// clang-format on

void UIShop_Silver::onCreate() {
    object()->Get<Engine::Widget>()->onResized.Add(this, &UIShop_Silver::FitElements);
}

void UIShop_Silver::onEnable() {
    const auto& products = Data::Profile::Current().SilverProducts().Products;
    while (elements.size() < products.size()) AddElement();
    for (std::size_t i = 0; i < elements.size(); ++i) {
        SetActiveSafe(elements[i], i < products.size());
        if (i < products.size()) elements[i]->Init(products[i]);
    }
    loadingIndicator->active(products.empty());
    FitElements();
}

void UIShop_Silver::AddElement() {
    const std::size_t index = elements.size();
    const auto card = element.Instantiate(grid->object());
    card->name("Pack" + std::to_string(index + 1));
    card->FindNamed("Pile")->Get<Engine::Image>()->picture(ShopIcon.at(std::min(index, ShopIcon.size() - 1)));
    elements.push_back(card->Get<UIShop_SilverElement>());
}

void UIShop_Silver::FitElements() {
    // Part of a third row tells that there are more.
    const float rows = elements.size() > 6 ? 2.25f : 2;
    const Engine::Vector2 page = object()->Get<Engine::Widget>()->size() + grid->gap;
    grid->cellSize = Engine::Vector2{page.x / 3, page.y / rows} - grid->gap;
    for (const auto& card : elements) card->object()->Get<Engine::Widget>()->size(grid->cellSize);
}

} // namespace GameCore::UI
