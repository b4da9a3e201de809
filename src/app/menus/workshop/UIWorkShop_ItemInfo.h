#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::Data {
struct CharacterSkillData;
}

namespace GameCore::UI {

class UIUniversalButton;

/// Describes an item and sells its next level. Its arrows go through the recipes that the workshop shows.
/// Open it with a `WorkShopItemInfoDTO`.
class UIWorkShop_ItemInfo final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    using ItemData = GameCore::Common::Game::Items::ItemData;

    enum class ItemState { NotOwned, Lock, Unlock, MaxUpgrade, Upgrade };

    void onCreate() override;
    void onStart() override;

    /// 0 for an item that the player doesn't own.
    int ownedLevel() const;
    /// The level whose numbers are shown: at least 1.
    int CurrentLevel() const;
    int NextLevel() const;
    /// The first skill that the next level needs and the player lacks, or null.
    const Data::CharacterSkillData* missingSkill() const;
    ItemState State() const;

    void Init(const ItemData& item);
    void GetNextItem(int step);
    void SetState();
    void ShowNumbers();
    void ShowControls(ItemState state);
    void ShowMissingSkill(const Data::CharacterSkillData& skill);
    void ShowOffer();

    void Buy();
    void GoToMissingSkill();

    Engine::Handle<Engine::TextLabel> header, description, timeToReload, timeToCreate, weight, level;
    Engine::Handle<Engine::TextLabel> upgradeState, skillDescription;
    Engine::Handle<Engine::Image> icon, tint, iconSprite;
    Engine::Handle<Engine::SceneObject> lockSkill, notOwned;
    Engine::Handle<Engine::Button> btnLeftItem, btnRightItem, btnLockUpgrade;
    Engine::Handle<UIUniversalButton> btnUpgrade, btnTimer, btnLock;

    const ItemData* _item = nullptr;
    ConnectionCollector _connectionsItem;
};

} // namespace GameCore::UI
