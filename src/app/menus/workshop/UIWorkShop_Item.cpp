#include "app/menus/workshop/UIWorkShop_Item.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/main/CooldownLabel.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/workshop/DraggedItem.h"
#include "app/menus/workshop/UIWorkShop_ItemInfo.h"
#include "app/menus/workshop/UIWorkShop_Machine.h"
#include "app/menus/workshop/WorkshopUpgrade.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/ItemData.h"
#include "engine/core/Preferences.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/controls/DragObject.h"
#include "reactive/bindings/ReactiveUI.h"

#include <set>

namespace GameCore::UI {
namespace {

constexpr float LiftedAlpha = 0.7f;

std::string SeenKey(int itemId) { return "item" + std::to_string(itemId); }

/// A kind beyond the capacity of the stock would vanish from the player's sight when it is collected.
bool StockHasRoomFor(const GameCore::Common::Game::Items::ItemData& item) {
    std::set<int> kinds;
    for (const auto* slot : Data::Profile::Current().InventoryOf(item.role).GetAll())
        if (!slot->IsEmpty()) kinds.insert(slot->Object().value()->Id());
    for (const auto* bench : Data::Profile::Current().WorkbenchesOf(item.role).GetAll())
        if (bench->ItemId().value() > 0) kinds.insert(bench->ItemId().value());
    return kinds.contains(item.id) || kinds.size() < Data::ProfileModel::Inventory::Capacity;
}

} // namespace

// clang-format off
const Engine::FieldTable UIWorkShop_Item::fields = Engine::Describe<UIWorkShop_Item>("UIWorkShop_Item")
    .Field("levelItem", &UIWorkShop_Item::levelItem)
    .Field("colorMask", &UIWorkShop_Item::colorMask)
    .Field("lock", &UIWorkShop_Item::lock)
    .Field("timerObj", &UIWorkShop_Item::timerObj)
    .Field("plus", &UIWorkShop_Item::plus)
    .Field("unlockLevel", &UIWorkShop_Item::unlockLevel)
    .Field("title", &UIWorkShop_Item::title)
    .Field("timer", &UIWorkShop_Item::timer)
    .Field("iconItem", &UIWorkShop_Item::iconItem)
    .Field("tint", &UIWorkShop_Item::tint)
    .Field("btnOpenInfo", &UIWorkShop_Item::btnOpenInfo)
    .Field("dragndropObj", &UIWorkShop_Item::dragndropObj);
// clang-format on

void UIWorkShop_Item::MarkAsSeen(int itemId) {
    Engine::Preferences::Current().SetInt(SeenKey(itemId), 1);
    Engine::Preferences::Current().Save();
}

void UIWorkShop_Item::DragWith(const Engine::Handle<DraggedItem>& dragged) {
    dragObj = dragged;
    dragndropObj->target = dragged->object();
}

void UIWorkShop_Item::InitItem(const GameCore::Common::Game::Items::ItemData& item) {
    _connections.Dispose();
    _item = &item;
    title->term(item.title());
    iconItem->sprite(MainResourcesCollection::GetItem_Icon(item));
    tint->color = iconItem->sprite().iconColor;

    const ICell<int>& level = Data::Profile::Current().GetItemLevelCell(item.id);
    SetContent(unlockLevel, level).AddTo(_connections);
    level.OnChanged([this] { SetStateItem(); }).AddTo(_connections);
    UpgradeRequests::IsRunning({Data::UpgradeType::ItemLevelUpgradeType, item.id})
        ->OnChanged([this] { SetStateItem(); })
        .AddTo(_connections);
    SetStateItem();
}

void UIWorkShop_Item::onCreate() {
    // The icon has a touch area of its own, for its drags.
    for (const auto& button : {btnOpenInfo, iconItem->object()->Get<Engine::Button>()})
        OnMenuClick(button, [this] { OpenInfo(); });
    dragndropObj->onDragStart.Add(this, &UIWorkShop_Item::OnDragStart);
    dragndropObj->onDragEnd.Add(this, &UIWorkShop_Item::OnDragEnd);
}

void UIWorkShop_Item::onFrame() {
    plus->active(isOwned() && !Engine::Preferences::Current().Has(SeenKey(_item->id)));
}

bool UIWorkShop_Item::isOwned() const {
    return Data::Profile::Current().GetItemLevelCell(_item->id).value() > 0;
}

bool UIWorkShop_Item::isUpgrading() const {
    return WorkshopUpgrade::Running().IsMatching(Data::UpgradeType::ItemLevelUpgradeType, _item->id);
}

void UIWorkShop_Item::SetStateItem() {
    _stateConnections.Dispose();
    levelItem->active(isOwned());
    colorMask->active(!isOwned());
    lock->active(!isOwned());
    iconItem->isGrey = !isOwned();
    timerObj->active(isUpgrading());
    dragndropObj->enabled(isOwned() && !isUpgrading());
    if (isUpgrading()) ShowCooldown(timer, WorkshopUpgrade::Running().TimeLeft()).AddTo(_stateConnections);
}

void UIWorkShop_Item::OpenInfo() {
    if (isUpgrading()) return WorkshopUpgrade::OfferSpeedUp();
    PopupManager::Instance()->InitializeDialog<UIWorkShop_ItemInfo>(
        PriorityOfPopupDialog::Low, WorkShopItemInfoDTO{_item});
}

void UIWorkShop_Item::OnDragStart() {
    dragObj->Lift(*iconItem, *dragndropObj);
    iconItem->alpha(LiftedAlpha);
}

void UIWorkShop_Item::OnDragEnd() {
    iconItem->alpha(1);
    const Engine::Handle<UIWorkShop_Machine> target = dragObj->Drop(*dragndropObj);
    if (dragndropObj->wasCutOff()) return;
    if (!target) return void(AudioManager::Play(AudioList::MenuClick));
    if (!StockHasRoomFor(*_item))
        return RefuseMenuClick(target->object(), UII2Localize::GetLocalization("Workshop_StockIsFull"));
    AudioManager::Play(AudioList::MenuItemDrop);
    target->NumericAnimation(); // its finished pieces go to the stock
    Net::Rest::RestClient::Inst().CallBuildItem(target->Workbench().Id(), _item->id);
}

} // namespace GameCore::UI
