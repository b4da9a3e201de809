/*
 * Holds the one Config object and answers lookups in its tables. Tables keyed by id are asked
 * directly, while searches by name or by skill id scan the records. The pointers returned refer
 * into the tables, so they hold only as long as the tables stay unchanged.
 */
#include "config/Config.h"

namespace GameCore::Data {
namespace {

using Common::Game::Items::ItemData;

/// Returns the first record with this name, or null. An empty name never matches.
template <class Record>
const Record* FindByName(const Table<Record>& table, std::string_view name) {
    for (const auto& [id, record] : table)
        if (!name.empty() && record.name == name) return &record;
    return nullptr;
}

} // namespace

Config& Config::Instance() {
    // Constructed on the first call; until OnSync fills it, the tables are empty.
    static Config config;
    return config;
}

const Config& Config::Inst() { return Instance(); }

void Config::PrepareLinksAfterLoading() {
    Config& config = Instance();
    // Emptying both lists first lets this run again without listing a character twice.
    config.CharactersManiacs.clear();
    config.CharactersSurvivals.clear();
    for (const auto& [id, character] : config.Characters)
        (character.role == Role::Maniac ? config.CharactersManiacs : config.CharactersSurvivals)
            .push_back(id);
}

std::int32_t Config::GetCommonProp(CommonProp prop) const {
    // The precision is used as a divisor when item levels are read, so its fallback must not be 0.
    return CommonProps.Get(prop, prop == CommonProp::ItemLevelsFloatPrecision ? 100 : 0);
}

const ItemData* Config::GetItemById(std::int32_t id) const { return Items.Find(id); }

const ItemData* Config::GetItemByName(std::string_view name) const { return FindByName(Items, name); }

const CharacterSkillData* Config::GetSkillById(std::int32_t id) const {
    // Skills are keyed by level within each character, so finding one by its own id means going
    // through all characters.
    for (const auto& [charId, character] : Characters)
        for (const auto& [level, skill] : character.skills)
            if (skill.id == id) return &skill;
    return nullptr;
}

CharacterAttributeEnum Config::GetAttributeById(std::int32_t id) const {
    // On the wire 0 means all attributes, although the enum gives 0 to NoAttribute. Other numbers
    // are cast unchecked.
    return id == 0 ? CharacterAttributeEnum::AllAttributes : static_cast<CharacterAttributeEnum>(id);
}

CharacterAttributeEnum Config::GetAttributeByName(std::string_view name) const {
    // An empty name must be handled before the search, which never matches one; an unknown name
    // gives NoAttribute instead.
    if (name.empty()) return CharacterAttributeEnum::AllAttributes;
    const CharacterAttribute* found = FindByName(CharacterAttributes, name);
    return found ? static_cast<CharacterAttributeEnum>(found->id) : CharacterAttributeEnum::NoAttribute;
}

CharacterPropertyEnum Config::GetPropertyById(std::int32_t id) const {
    return static_cast<CharacterPropertyEnum>(id);
}

CharacterPropertyEnum Config::GetPropertyByName(std::string_view name) const {
    const CharacterProperty* found = FindByName(CharacterProperties, name);
    return found ? static_cast<CharacterPropertyEnum>(found->id) : CharacterPropertyEnum::NoProperty;
}

std::vector<const CharacterAttribute*> Config::GetCharacterAttributesByRole(Role role) const {
    std::vector<const CharacterAttribute*> attributes;
    // The id's range decides: 1 is listed for both roles, 104 for survivors, 202 for maniacs.
    for (const auto& [id, attribute] : CharacterAttributes)
        if (id < 100 || (id < 200 ? Role::Survivor : Role::Maniac) == role) attributes.push_back(&attribute);
    return attributes;
}

ProfileLevelUpReward Config::GetRewardForProfileLevelUp(std::int32_t level) const {
    return ProfileLevelUpReward::GetRewardForProfileLevelUp(*this, level);
}

ProfileLevelUpReward
ProfileLevelUpReward::GetRewardForProfileLevelUp(const Config& config, std::int32_t level) {
    // A level missing from the table gets the rewards of a default LevelExperienceData.
    return {.Level = level, .currencyReward = config.LevelExperience.Get(level, {}).rewards};
}

} // namespace GameCore::Data
