#include "app/menus/workshop/UIWorkShop.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/workshop/DraggedItem.h"
#include "app/menus/workshop/UIWorkShop_DailyGift.h"
#include "app/menus/workshop/UIWorkShop_Item.h"
#include "app/menus/workshop/UIWorkShop_Machine.h"
#include "app/menus/workshop/WorkshopUpgrade.h"
#include "backend/controllers/UpgradesController.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/AdItems.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/PointerTrigger.h"
#include "engine/widgets/controls/ScrollView.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/analytics/GameMetrics.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

constexpr int FirstSurvivorWorkbench = 1;
constexpr int FirstManiacWorkbench = 101;

/// Owned items come first, and each group is sorted by id.
UIWorkShop::ItemList CraftableItems(Data::Role role) {
    UIWorkShop::ItemList items;
    for (const auto& [id, item] : Data::Config::Inst().Items) {
        if (item.role == role && !Data::AdItems::Contains(id)) items.push_back(&item);
    }
    std::ranges::sort(items, {}, [](const auto* item) {
        return std::pair(Data::Profile::Current().GetItemLevelCell(item->id).value() < 1, item->id);
    });
    return items;
}

std::string BusyUpgradeText() {
    using UII2Localize::GetLocalization;
    const Data::UpgradeTarget running = WorkshopUpgrade::Running();
    switch (running.type) {
    case Data::UpgradeType::WorkbenchWeightUpgradeType:
        return FormatTerm("workshop_BusyUpgrade_workbench", GetLocalization("workshop_BusyUpgrade_weight"));
    case Data::UpgradeType::ItemLevelUpgradeType:
        return FormatTerm(
            "workshop_BusyUpgrade_item",
            GetLocalization(Data::Config::Inst().GetItemById(running.data)->title()));
    default:
        return {};
    }
}

} // namespace

// clang-format off
const Engine::FieldTable UIWorkShop::fields = Engine::Describe<UIWorkShop>("UIWorkShop")
    .Field("machines", &UIWorkShop::machines)
    .Field("dailyGift", &UIWorkShop::dailyGift)
    .Field("dragObj", &UIWorkShop::dragObj)
    .Field("btnTakeToWarehouse", &UIWorkShop::btnTakeToWarehouse)
    .Field("btnClouseSur", &UIWorkShop::btnClouseSur)
    .Field("btnClouseMan", &UIWorkShop::btnClouseMan)
    .Field("scrollView", &UIWorkShop::_scrollView)
    .Field("itemPref", &UIWorkShop::itemPref)
    .Field("Plus", &UIWorkShop::Plus)
    .Field("survHeader", &UIWorkShop::_survHeader)
    .Field("manHeader", &UIWorkShop::_manHeader)
    .Field("backgroundSurvivor", &UIWorkShop::backgroundSurvivor)
    .Field("backgroundManiac", &UIWorkShop::backgroundManiac);
// clang-format on

Engine::Handle<UIWorkShop> UIWorkShop::instance() { return StateMachine::panelPool()->Get<UIWorkShop>(); }

void UIWorkShop::Init(Data::Role role) {
    _roleConnections.Dispose();
    currentRole = role;
    auto& workbenches = Data::Profile::Current().WorkbenchesOf(role);
    int id = role == Data::Role::Maniac ? FirstManiacWorkbench : FirstSurvivorWorkbench;
    for (const auto& machine : machines) machine->Init(role, workbenches.Get(id++));
    dailyGift->Init(role);
    SetActive(Plus, workbenches.HasProducedItems()).AddTo(_roleConnections);
    SetInteractable(btnTakeToWarehouse, workbenches.HasProducedItems()).AddTo(_roleConnections);

    ShowRole();
    FillTiles();
    StateMachine::State(GameState::Workhouse);
    _scrollView->ResetPosition();
}

void UIWorkShop::SetSpeechText(const Engine::Handle<Engine::SceneObject>& target) {
    TooltipManager::Instance()->SetSpeachText(target, BusyUpgradeText());
}

void UIWorkShop::onCreate() {
    OnMenuClick(btnClouseSur, [] { UICharacterSelection::instance()->InitScreen(Data::Role::Survivor); });
    OnMenuClick(btnClouseMan, [] { UICharacterSelection::instance()->InitScreen(Data::Role::Maniac); });
    btnTakeToWarehouse->onClick.Add(this, &UIWorkShop::CollectAll);
    // It also answers a tap while it looks disabled.
    btnTakeToWarehouse->object()
        ->Get<Engine::PointerTrigger>()
        ->on(Engine::PointerEventKind::Down)
        .Add([this](const auto&) {
            if (!btnTakeToWarehouse->interactable) CollectAll();
        });
    WorkshopUpgrade::Running()
        .IsActive()
        .ListenUpdates([](bool isActive) {
            if (isActive) WorkshopUpgrade::OfferSpeedUp();
        })
        .AddTo(_connections);
}

void UIWorkShop::ShowRole() {
    const bool isManiac = currentRole == Data::Role::Maniac;
    for (const Object& decor : {_survHeader, backgroundSurvivor}) decor->active(!isManiac);
    for (const Object& decor : {_manHeader, backgroundManiac}) decor->active(isManiac);
}

void UIWorkShop::FillTiles() {
    shownRecipes = CraftableItems(currentRole);
    while (Items.size() < shownRecipes.size()) {
        const Object tile = itemPref.Instantiate(_scrollView->content);
        tile->name("Item_" + std::to_string(Items.size()));
        Items.push_back(tile->Get<UIWorkShop_Item>());
        Items.back()->DragWith(dragObj);
    }
    for (std::size_t i = 0; i < Items.size(); ++i) {
        const bool isNeeded = i < shownRecipes.size();
        if (isNeeded) Items[i]->InitItem(*shownRecipes[i]);
        Items[i]->object()->active(isNeeded);
    }
}

void UIWorkShop::CollectAll() {
    bool hasProduced = false;
    for (const auto& machine : machines) {
        if (machine->Workbench().ItemsCount().value() < 1) continue;
        hasProduced = true;
        machine->NumericAnimation();
        Statistics::GameMetrics::SendWorkbenchCraft(machine->Workbench().ItemId().value());
    }
    AudioManager::Play(hasProduced ? AudioList::MenuSuccess : AudioList::MenuError);
    if (hasProduced) Net::Rest::RestClient::Inst().CallCollectAllItems(currentRole);
}

} // namespace GameCore::UI
