#include "app/menus/workshop/UIWorkShop_DailyGift.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/UIWorkshopAnimation.h"
#include "app/menus/main/CooldownLabel.h"
#include "app/menus/shop/offers/UISecretPackagePopup.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"

namespace GameCore::UI {
namespace {

constexpr Engine::Seconds FlyUpInterval{0.5f};

} // namespace

// clang-format off
const Engine::FieldTable UIWorkShop_DailyGift::fields = Engine::Describe<UIWorkShop_DailyGift>("UIWorkShop_DailyGift")
    .Optional("free", &UIWorkShop_DailyGift::free)
    .Field("timer", &UIWorkShop_DailyGift::timer)
    .Field("time", &UIWorkShop_DailyGift::time)
    .Field("collectButton", &UIWorkShop_DailyGift::collectButton);
// clang-format on

void UIWorkShop_DailyGift::Init(Data::Role role) {
    _collector.Dispose();
    auto& workbenches = Data::Profile::Current().WorkbenchesOf(role);
    _dto = {role, &workbenches, {_collector, [this] { Celebrate(); }}};

    ShowCooldown(time, workbenches.DailyGiftTimeRemaining()).AddTo(_collector);
    SetActive(timer, Map(workbenches.HasDailyGift(), std::logical_not())).AddTo(_collector);
    SetActive(free, workbenches.HasDailyGift()).AddTo(_collector);
    SetEnabled(collectButton, workbenches.HasDailyGift()).AddTo(_collector);
}

void UIWorkShop_DailyGift::Celebrate() {
    // The routine gets a copy: the backend's answer replaces the list while the items are still flying.
    Engine::Start(this, Animate(_dto.Workbenches->DailyItems()));
}

void UIWorkShop_DailyGift::onCreate() {
    OnMenuClick(collectButton, [this] {
        PopupManager::Instance()->InitializeDialog<UISecretPackagePopup>(PriorityOfPopupDialog::Normal, _dto);
    });
}

Engine::Routine UIWorkShop_DailyGift::Animate(std::vector<int> items) {
    for (const int id : items) {
        co_yield FlyUpInterval;
        UIWorkshopAnimation::Instance()->Init(transform(), Data::Config::Inst().Items[id], 1);
    }
}

} // namespace GameCore::UI
