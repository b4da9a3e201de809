#include "app/menus/shop/UIShop_Silver.h"

#include "app/menus/shop/UIShop_SilverElement.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIShop_Silver::fields = Engine::Describe<UIShop_Silver>("UIShop_Silver")
    .Field("elements", &UIShop_Silver::elements)
    .Field("loadingIndicator", &UIShop_Silver::loadingIndicator);
// clang-format on

void UIShop_Silver::onEnable() {
    const auto& products = Data::Profile::Current().SilverProducts().Products;
    for (std::size_t i = 0; i < elements.size(); ++i) {
        SetActiveSafe(elements[i], i < products.size());
        if (i < products.size()) elements[i]->Init(products[i]);
    }
    loadingIndicator->active(products.empty());
}

} // namespace GameCore::UI
