/*
 * Connects the cooldown label and the collect button to the workbenches of one role. The
 * connections live in the collector, and so end with this component or with the next Init.
 */
#include "app/ui/menus/UIMainMenu_DailyGift.h"

#include "app/ui/menus/CooldownLabel.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIMainMenu_DailyGift::fields = Engine::Describe<UIMainMenu_DailyGift>("UIMainMenu_DailyGift")
    .Field("time", &UIMainMenu_DailyGift::time)
    .Field("collectButton", &UIMainMenu_DailyGift::collectButton);
// clang-format on

void UIMainMenu_DailyGift::Init(Data::Role role) {
    // Without this, the workbenches of the previous role would go on writing to the same label and
    // button.
    _collector.Dispose();
    // The current profile is looked up only here, so a change of profile needs another Init.
    const auto& workbenches = Data::Profile::Current().WorkbenchesOf(role);
    ShowCooldown(time, workbenches.DailyGiftTimeRemaining()).AddTo(_collector);
    SetEnabled(collectButton, workbenches.HasDailyGift()).AddTo(_collector);
}

} // namespace GameCore::UI
