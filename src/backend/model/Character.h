#pragma once

#include "backend/model/BaseElement.h"
#include "backend/model/Inventory.h"
#include "backend/model/Records.h"
#include "backend/model/SavedCell.h"
#include "config/CharacterData.h"

#include <map>
#include <string>

namespace GameCore::Data::ProfileModel {

/// A character, which is locked until the backend has named it.
class Character : public BaseElement {
public:
    static constexpr int MaxSkillLevel = 10;

    Character(int characterId, Profile& owner);

    /// Null when it isn't configured.
    const CharacterData* Config() const;
    Data::Role Role() const;

    const ICell<bool>& Unlocked() const { return unlocked; }
    const ICell<int>& Level() const { return level; }
    const ICell<int>& Rating() const { return rating; }
    const ICell<int>& League() const { return league; }
    const ICell<int>& SkillLevel() const { return skillLevel; }
    const ICell<int>& Slots() const { return slots; }
    ProfileModel::Inventory& Inventory() { return inventory; }
    /// The points of the level, with the bonuses of the learned skills.
    const ICell<int>& GetAttributeCell(CharacterAttributeEnum attribute);

    /// Whether any of the four flags below is set.
    const ICell<bool>& HasNotification() const { return hasNotification; }
    const ICell<bool>& LevelCanBeUpgraded() const { return levelCanBeUpgraded; }
    const ICell<bool>& SkillCanBeUpgraded() const { return skillCanBeUpgraded; }
    const ICell<bool>& ItemCanBeCollected() const { return itemCanBeCollected; }
    /// Unlocked, and not yet visited on this device.
    const ICell<bool>& IsUnlockedRecently() const { return isUnlockedRecently; }
    void Visit();

    void OnSync(const Net::Rest::StateCharacter& state);
    void Reset();
    void PrepareBeforeSaving() override;
    void PrepareAfterLoading() override;

private:
    std::string VisitedKey() const;
    int Attribute(CharacterAttributeEnum attribute, int atLevel, int atSkillLevel) const;
    void DeriveUpgradeFlags();
    void DeriveCollectFlag();

    Profile& profile;
    ProfileModel::Inventory inventory{this};
    SavedCell<int> rating{1};
    SavedCell<int> league{1};
    SavedCell<int> level{1};
    SavedCell<int> skillLevel{0};
    SavedCell<int> slots{3};
    SavedCell<bool> unlocked;
    Cell<bool> unvisited;
    std::map<CharacterAttributeEnum, DerivedCell<int>> attributes;
    DerivedCell<bool> levelCanBeUpgraded;
    DerivedCell<bool> skillCanBeUpgraded;
    DerivedCell<bool> itemCanBeCollected;
    DerivedCell<bool> isUnlockedRecently;
    DerivedCell<bool> hasNotification;
};

} // namespace GameCore::Data::ProfileModel
