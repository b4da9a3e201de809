#include "app/menus/quests/QuestDestinations.h"

#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/CharacterDestinations.h"
#include "app/menus/profile/UIPlayerProfile.h"
#include "app/menus/shop/UIShop.h"
#include "app/menus/workshop/UIWorkShop.h"
#include "app/menus/workshop/UIWorkShop_ItemInfo.h"
#include "config/Config.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::UI::QuestDestinations {
namespace {

using CharacterDestinations::OpenCharacter;
using CharacterDestinations::OpenParameters;

constexpr int FirstSurvivor = 1;
constexpr int FirstManiac = 101;

/// For the id of a character or an item.
Data::Role RoleOf(int id) { return id > 99 ? Data::Role::Maniac : Data::Role::Survivor; }

void OpenSkill(int id) {
    if (const auto* const skill = Data::Config::Inst().GetSkillById(id))
        CharacterDestinations::OpenSkill(*skill);
}

void OpenItem(int id) {
    UIWorkShop::instance()->Init(RoleOf(id));
    if (const auto* const item = Data::Config::Inst().GetItemById(id))
        PopupManager::Instance()->InitializeDialog<UIWorkShop_ItemInfo>(
            PriorityOfPopupDialog::Low, WorkShopItemInfoDTO{item});
}

void OpenProfile() {
    PopupManager::Instance()->InitializeDialog<UIPlayerProfile>(PriorityOfPopupDialog::Normal);
}

} // namespace

void Open(const Data::DailyQuest& quest) {
    using Daily = Net::Rest::GameConfig::DailyQuest;
    switch (quest.jumpTo) {
    case Daily::Survivor:
    case Daily::AnyCharacter:
        return OpenParameters(Data::Role::Survivor);
    case Daily::Maniac:
        return OpenParameters(Data::Role::Maniac);
    case Daily::Shop:
        return UIShop::instance()->OpenGoldFolderForce();
    default:
        return;
    }
}

void Open(const Data::StoryQuest& quest) {
    using Story = Net::Rest::GameConfig::StoryQuest;
    switch (quest.type) {
    case Story::CharacterLevelUp:
    case Story::CharacterRank:
    case Story::CharacterSkillMulti:
    case Story::CharacterRankMulti:
    case Story::CharacterLevelUpMulti:
    case Story::CharacterLevelUpMultiRole:
        return OpenParameters(RoleOf(quest.subType), quest.subType);
    case Story::CharacterSkill:
        return OpenSkill(quest.subType);
    case Story::CraftItem:
        return UIWorkShop::instance()->Init(RoleOf(quest.subType));
    case Story::ItemLevelUp:
        return OpenItem(quest.subType);
    case Story::AccountLevelUp:
        return OpenProfile();
    case Story::WorkbenchLevelUp:
    case Story::WorkbenchUnlock:
    case Story::WorkbenchLevelUpMulti:
    case Story::ItemLevelUpMulti:
    case Story::ImpossibleQuest:
    case Story::WorkbenchUnlockAll:
        return UIWorkShop::instance()->Init(Data::Role::Survivor);
    case Story::GameDestroyGenerator:
    case Story::GameFlawlessVictory:
    case Story::GameHit:
    case Story::GameKillAllTimeTrial:
    case Story::GameBreakDoors:
    case Story::GameCriticalHit:
        return OpenCharacter(Data::Role::Maniac, FirstManiac);
    case Story::GameEscape:
    case Story::GameFree:
    case Story::GameRepair:
    case Story::GameHeal:
    case Story::GameHelpEscape:
    case Story::GameEscapeNoDamage:
    case Story::GameEscapeAllTimeTrial:
    case Story::GameUseItems:
    case Story::GameExpInMatch:
    case Story::GameFreeSelf:
        return OpenCharacter(Data::Role::Survivor, FirstSurvivor);
    default:
        return;
    }
}

} // namespace GameCore::UI::QuestDestinations
