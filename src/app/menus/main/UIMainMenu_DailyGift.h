#pragma once

#include "app/menus/workshop/UIWorkShop_DailyGift.h"

namespace GameCore::UI {

/// The workshop's daily gift on the main menu.
class UIMainMenu_DailyGift final : public UIWorkShop_DailyGift {
public:
    static const Engine::FieldTable fields;
};

} // namespace GameCore::UI
