/*
 * Turns the state the backend sends for one character into cells that screens can watch. The
 * constructor links the flag cells to their sources once, so a later sync, reset or restore only
 * has to write the plain cells and the flags follow. Attribute cells are built on first request
 * instead. The visited mark lives in the device's preferences, outside the save form.
 */
#include "backend/model/Character.h"

#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/Preferences.h"
#include "engine/core/math/Numbers.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"

namespace GameCore::Data::ProfileModel {
namespace {

// A null `step`, for a level without a configured record, counts as not affordable.
bool CanAfford(const SilverUpgrade* step, int silver) { return step && silver >= step->silver; }

bool CanRaiseLevel(bool mayUpgrade, int level, int silver) {
    return mayUpgrade && level < Profile::MaxLevel &&
        CanAfford(Config::Inst().CharacterLevels.Find(level), silver);
}

// The record of the current skill level prices the next step. The character's level must also keep
// ahead: skill level 0 needs level 2 to rise, 3 needs level 8, and 9 needs level 20.
bool CanRaiseSkill(bool mayUpgrade, int level, int skillLevel, int silver) {
    return mayUpgrade && skillLevel < Character::MaxSkillLevel &&
        CanAfford(Config::Inst().CharacterSkillLevels.Find(skillLevel), silver) &&
        level >= 2 * skillLevel + 2;
}

} // namespace

// The base is built first, so `VisitedKey` can already use the id in the initializer list. In the
// body, the flags must exist before `hasNotification` merges them.
Character::Character(int characterId, Profile& owner)
    : BaseElement(characterId), profile(owner), unvisited(!Engine::Preferences::Current().Has(VisitedKey())) {
    DeriveUpgradeFlags();
    DeriveCollectFlag();
    isUnlockedRecently = MergeAllTrue(unvisited, unlocked);
    hasNotification =
        MergeAnyTrue(levelCanBeUpgraded, skillCanBeUpgraded, itemCanBeCollected, isUnlockedRecently);
}

void Character::DeriveUpgradeFlags() {
    // `GetUpgrade` creates a missing group, so there is a cell to merge before the first sync. The
    // group is common to the characters: one running upgrade blocks raising any of them.
    const Upgrade& running = profile.Upgrades().GetUpgrade(UpgradeGroup::CharacterUpgradeGroup);
    const auto mayUpgrade =
        Merge(unlocked, running.IsActive(), [](bool owned, bool busy) { return owned && !busy; });
    levelCanBeUpgraded = Merge(mayUpgrade, level, profile.Silver(), &CanRaiseLevel);
    skillCanBeUpgraded = Merge(mayUpgrade, level, skillLevel, profile.Silver(), &CanRaiseSkill);
}

void Character::DeriveCollectFlag() {
    const Workbenches& workshop = profile.WorkbenchesOf(Role());
    const auto needsVisit =
        MergeAnyTrue(workshop.HasProducedItems(), workshop.HasEmptyWorkbench(), workshop.HasDailyGift());
    itemCanBeCollected =
        Merge(unlocked, needsVisit, profile.FirstMatch(), [](bool owned, bool waits, bool first) {
            // Waiting workshop visits aren't flagged while the first-match cell is true, or while
            // the character is locked.
            return owned && waits && !first;
        });
}

const CharacterData* Character::Config() const { return Config::Inst().Characters.Find(Id()); }

Data::Role Character::Role() const { return Config() ? Config()->role : Role::Survivor; }

const ICell<int>& Character::GetAttributeCell(CharacterAttributeEnum attribute) {
    // An empty cell is inserted on the first request and filled below. Map nodes don't move, so
    // references handed out earlier stay valid when other attributes are added.
    DerivedCell<int>& cell = attributes[attribute];
    if (!cell)
        cell =
            Merge(level, skillLevel, [this, attribute](int l, int s) { return Attribute(attribute, l, s); });
    return cell;
}

int Character::Attribute(CharacterAttributeEnum attribute, int atLevel, int atSkillLevel) const {
    if (!Config()) return 0;
    int points = Config()->GetAttribute(atLevel, attribute);
    for (const auto& [number, skill] : Config()->skills) {
        const bool raisesIt =
            skill.type == SkillType::AttributeBonus && skill.subType == static_cast<int>(attribute);
        // Skills are numbered from 1 and learned in that order: at skill level 3, numbers 1 to 3
        // count. Each bonus is truncated before it is added, so two of 1.5 give 2 points, not 3.
        if (raisesIt && number >= 1 && number <= atSkillLevel) points += Engine::Truncate(skill.value);
    }
    return points;
}

std::string Character::VisitedKey() const { return "Char" + std::to_string(Id()); }

void Character::Visit() {
    // Does nothing for a locked character, so a visit before the unlocking doesn't use up the
    // mark.
    if (!isUnlockedRecently->value()) return;
    Engine::Preferences::Current().SetInt(VisitedKey(), 1);
    unvisited.value(false);
}

void Character::OnSync(const Net::Rest::StateCharacter& state) {
    // Equipment shares the live items of `ItemsLinks`, so a changed count shows here without
    // another sync.
    inventory.OnSync(state.items(), [this](const Net::Rest::StateItem& item) {
        return profile.ItemsLinks().Share(item.id());
    });
    rating.value(state.rating());
    league.value(state.league());
    level.value(state.level());
    skillLevel.value(state.skilllevel());
    slots.value(state.slots());
    // Being named by the backend is what unlocks. It comes last, so that listeners of it find the
    // new level and slots.
    unlocked.value(true);
}

void Character::Reset() {
    ResetCells(unlocked, level, rating, league, skillLevel, slots);
    inventory.Clear();
}

void Character::PrepareBeforeSaving() {
    SaveCells(level, rating, league, skillLevel, slots, unlocked);
    inventory.PrepareBeforeSaving();
}

// Needs an earlier `PrepareBeforeSaving`: the saved copies start as zeros, not as initial values
// such as level 1.
void Character::PrepareAfterLoading() {
    RestoreCells(level, rating, league, skillLevel, slots, unlocked);
    inventory.PrepareAfterLoading();
}

} // namespace GameCore::Data::ProfileModel
