#include "app/menus/main/UIMainMenu_DailyGift.h"

#include "app/common/audio/AudioManager.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable UIMainMenu_DailyGift::fields =
    Engine::Describe<UIMainMenu_DailyGift>("UIMainMenu_DailyGift").Extends(UIWorkShop_DailyGift::fields);

void UIMainMenu_DailyGift::Celebrate() {
    AudioManager::Play(AudioList::MenuSuccess);
    UIWorkShop_DailyGift::Celebrate();
}

} // namespace GameCore::UI
