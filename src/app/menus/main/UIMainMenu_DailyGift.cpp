/*
 * Registers the main menu's gift under its own type name, with the workshop gift's fields and none
 * of its own.
 */
#include "app/menus/main/UIMainMenu_DailyGift.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable UIMainMenu_DailyGift::fields =
    Engine::Describe<UIMainMenu_DailyGift>("UIMainMenu_DailyGift").Extends(UIWorkShop_DailyGift::fields);

} // namespace GameCore::UI
