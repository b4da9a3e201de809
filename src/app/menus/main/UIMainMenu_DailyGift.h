#pragma once

#include "app/menus/workshop/UIWorkShop_DailyGift.h"

namespace GameCore::UI {

/// The workshop's daily gift on the main menu, where receiving it also plays a sound.
class UIMainMenu_DailyGift final : public UIWorkShop_DailyGift {
public:
    static const Engine::FieldTable fields;

private:
    void Celebrate() override;
};

} // namespace GameCore::UI
