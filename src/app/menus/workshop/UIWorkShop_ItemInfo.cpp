#include "app/menus/workshop/UIWorkShop_ItemInfo.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/StringTools.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/CharacterDestinations.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/workshop/UIWorkShop.h"
#include "app/menus/workshop/UIWorkShop_Item.h"
#include "app/menus/workshop/WorkshopUpgrade.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/analytics/GameMetrics.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

using UII2Localize::GetLocalization;

constexpr auto LevelUpgrade = Data::UpgradeType::ItemLevelUpgradeType;

/// Lists what the level after this one improves.
std::string GainsText(const GameCore::Common::Game::Items::ItemData& item, int level) {
    const auto &now = item.levels[level], &next = item.levels[level + 1];
    const std::pair<float, std::string> gains[] = {
        {next.duration - now.duration, "Item_UpgradeText_TimeAction"},
        {now.cooldown - next.cooldown, "Item_UpgradeText_TimeToReload"},
        {next.param1 - now.param1, item.upgradeText() + "_Param1"},
        {next.param2 - now.param2, item.upgradeText() + "_Param2"},
    };
    std::string text;
    for (const auto& [gain, term] : gains) {
        if (gain == 0) continue;
        if (!text.empty()) text += ", ";
        text += FormatTerm(term, StringTools::Round(gain, 1));
    }
    return text;
}

} // namespace

// clang-format off
const Engine::FieldTable UIWorkShop_ItemInfo::fields = Engine::Describe<UIWorkShop_ItemInfo>("UIWorkShop_ItemInfo")
    .Field("header", &UIWorkShop_ItemInfo::header)
    .Field("description", &UIWorkShop_ItemInfo::description)
    .Field("timeToReload", &UIWorkShop_ItemInfo::timeToReload)
    .Field("timeToCreate", &UIWorkShop_ItemInfo::timeToCreate)
    .Field("weight", &UIWorkShop_ItemInfo::weight)
    .Field("level", &UIWorkShop_ItemInfo::level)
    .Field("upgradeState", &UIWorkShop_ItemInfo::upgradeState)
    .Field("skillDescription", &UIWorkShop_ItemInfo::skillDescription)
    .Field("icon", &UIWorkShop_ItemInfo::icon)
    .Field("tint", &UIWorkShop_ItemInfo::tint)
    .Field("iconSprite", &UIWorkShop_ItemInfo::iconSprite)
    .Field("lockSkill", &UIWorkShop_ItemInfo::lockSkill)
    .Field("notOwned", &UIWorkShop_ItemInfo::notOwned)
    .Field("btnLeftItem", &UIWorkShop_ItemInfo::btnLeftItem)
    .Field("btnRightItem", &UIWorkShop_ItemInfo::btnRightItem)
    .Field("btnUpgrade", &UIWorkShop_ItemInfo::btnUpgrade)
    .Field("btnLockUpgrade", &UIWorkShop_ItemInfo::btnLockUpgrade)
    .Field("btnTimer", &UIWorkShop_ItemInfo::btnTimer)
    .Field("btnLock", &UIWorkShop_ItemInfo::btnLock);
// clang-format on

void UIWorkShop_ItemInfo::onCreate() {
    OnMenuClick(btnLeftItem, [this] { GetNextItem(-1); });
    OnMenuClick(btnRightItem, [this] { GetNextItem(1); });
    btnUpgrade->button()->onClick.Add(this, &UIWorkShop_ItemInfo::Buy);
    OnMenuClick(btnTimer->button(), WorkshopUpgrade::OfferSpeedUp);
    btnLockUpgrade->onClick.Add([] { AudioManager::Play(AudioList::MenuClick); });
    btnLock->button()->onClick.Add(this, &UIWorkShop_ItemInfo::GoToMissingSkill);
}

void UIWorkShop_ItemInfo::onStart() { Init(*DTO<WorkShopItemInfoDTO>()->ItemData); }

int UIWorkShop_ItemInfo::ownedLevel() const {
    return Data::Profile::Current().GetItemLevelCell(_item->id).value();
}

int UIWorkShop_ItemInfo::CurrentLevel() const { return std::max(ownedLevel(), 1); }

int UIWorkShop_ItemInfo::NextLevel() const {
    const int next = ownedLevel() + 1;
    return Data::Config::Inst().ItemUpgradeLevels.Find(next) ? next : CurrentLevel();
}

const Data::CharacterSkillData* UIWorkShop_ItemInfo::missingSkill() const {
    const auto needs = Data::Profile::Current().GetItemLevelCurrentRequirments(_item->id, NextLevel());
    return needs.NeedSomeSkills() ? Data::Config::Inst().GetSkillById(needs.MissingSkills.front()) : nullptr;
}

UIWorkShop_ItemInfo::ItemState UIWorkShop_ItemInfo::State() const {
    if (missingSkill()) return ItemState::Lock;
    if (ownedLevel() < 1) return ItemState::NotOwned;
    const bool hasNext = _item->levels.Find(CurrentLevel() + 1);
    if (!hasNext || !Data::Config::Inst().ItemUpgradeLevels.Find(NextLevel())) return ItemState::MaxUpgrade;
    return WorkshopUpgrade::Running().IsMatching(LevelUpgrade, _item->id) ? ItemState::Upgrade
                                                                          : ItemState::Unlock;
}

void UIWorkShop_ItemInfo::Init(const ItemData& item) {
    _connectionsItem.Dispose();
    _item = &item;
    if (ownedLevel() > 0) UIWorkShop_Item::MarkAsSeen(item.id);
    header->term(item.title());
    icon->sprite(MainResourcesCollection::GetItem_Icon(item));
    tint->color = icon->sprite().iconColor;

    Data::Profile::Current()
        .GetItemLevelCell(item.id)
        .Bind([this](int) { SetState(); })
        .AddTo(_connectionsItem);
    UpgradeRequests::IsRunning({LevelUpgrade, item.id})
        ->OnChanged([this] { SetState(); })
        .AddTo(_connectionsItem);
    UpgradeRequests::ShowTimeLeft(btnTimer, LevelUpgrade).AddTo(_connectionsItem);
}

void UIWorkShop_ItemInfo::GetNextItem(int step) {
    const UIWorkShop::ItemList& items = UIWorkShop::instance()->recipes();
    const auto index = std::ranges::find(items, _item) - items.begin();
    Init(*items[(index + step + std::ssize(items)) % std::ssize(items)]);
}

void UIWorkShop_ItemInfo::SetState() {
    const ItemState state = State();
    ShowNumbers();
    ShowControls(state);
    if (state == ItemState::Lock)
        ShowMissingSkill(*missingSkill());
    else if (state == ItemState::MaxUpgrade)
        btnLock->SetContent("workshop_ItemInfo_btnLock_maxLevel");
    else if (state != ItemState::NotOwned)
        ShowOffer();
}

void UIWorkShop_ItemInfo::ShowNumbers() {
    description->text(TooltipManager::GetItemDescription(*_item, "[ffffff]", "[9B9B9B]"));
    timeToReload->text(
        Engine::ToText(_item->LevelUpTo(CurrentLevel()).cooldown) +
        GetLocalization("WorkShop_popup_TimeReload_postfix"));
    timeToCreate->text(StringTools::ValueToMinLocalize(_item->creationTime));
    weight->text(std::to_string(_item->weight) + GetLocalization("Workshop_weight_postfix"));
    level->text(FormatTerm("UIBlockResearch_upgradeLevel", CurrentLevel()));
}

void UIWorkShop_ItemInfo::ShowControls(ItemState state) {
    using enum ItemState;
    SetActiveSafe(notOwned, state == NotOwned);
    SetActiveSafe(lockSkill, state == Lock);
    SetActiveSafe(upgradeState, state == Unlock || state == Upgrade);
    SetActiveSafe(btnLock, state == Lock || state == MaxUpgrade);
    SetActiveSafe(btnUpgrade, state == Unlock);
    SetActiveSafe(btnTimer, state == Upgrade);
    SetActiveSafe(btnLockUpgrade, state == Upgrade);
}

void UIWorkShop_ItemInfo::ShowMissingSkill(const Data::CharacterSkillData& skill) {
    btnLock->SetContent("Workshop_popup_UpgradeNeedSkill");
    iconSprite->sprite(MainResourcesCollection::GetCharacterSkillIcon(skill));
    skillDescription->text(FormatTerm(
        "Workshop_popup_UpgradeNeedSkillCharacter",
        CharacterDescription::GetCharShortNameToId(skill.charId),
        GetLocalization(skill.title())));
}

void UIWorkShop_ItemInfo::ShowOffer() {
    const int price = Data::Config::Inst().ItemUpgradeLevels[CurrentLevel()].silver;
    btnUpgrade->SetPrice("Workshop_popup_UpgradeFor", price, Data::Profile::Current().Silver());
    upgradeState->text(GainsText(*_item, CurrentLevel()));
}

void UIWorkShop_ItemInfo::Buy() {
    // While another upgrade runs, the request makes the click itself.
    if (!WorkshopUpgrade::Running().IsActive().value()) AudioManager::Play(AudioList::MenuClick);
    const auto onStarted =
        [dialog = Engine::Handle<PopupDialogInfo>(this), item = _item, next = CurrentLevel() + 1] {
            Statistics::GameMetrics::SendWorkbenchItem(item->name, next);
            if (dialog) dialog->Close();
        };
    UpgradeRequests::Request(
        {LevelUpgrade, _item->id}, Data::Config::Inst().ItemUpgradeLevels[CurrentLevel()], onStarted);
}

void UIWorkShop_ItemInfo::GoToMissingSkill() {
    AudioManager::Play(AudioList::MenuClickError);
    if (const auto* const skill = missingSkill()) CharacterDestinations::OpenSkill(*skill);
}

} // namespace GameCore::UI
