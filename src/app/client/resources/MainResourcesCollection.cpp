/*
 * Finds the sprites for characters, skills, items, quests and rewards in one list of pictures.
 * Each function makes a path from ids, roles or names, and PictureAt looks for the entry with that
 * path and parses its sprite. The paths are keys within the list, so a new picture needs an entry
 * there under exactly the path that its function builds.
 */
#include "app/client/resources/MainResourcesCollection.h"

#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"

#include <algorithm>

namespace GameCore::MainResourcesCollection {
namespace {

// Goes through the entries in order, so of two with the same path the first wins. A path that
// isn't listed gives an empty sprite and no error.
template <class... Arguments>
Engine::Sprite PictureAt(std::string_view pathFormat, const Arguments&... arguments) {
    // For example, GetCharacterAvatar(3) looks for "Characters/3/avatar".
    const std::string path = Engine::Format(pathFormat, arguments...);
    for (const Engine::Element& entry : Engine::Element::Load("Textures/pictures")->children) {
        if (entry.Get("path") == path) return Engine::Parsed<Engine::Sprite>(entry.Get("sprite"));
    }
    return {};
}

} // namespace

Engine::Sprite Gold() { return PictureAt("Gold"); }

Engine::Sprite Silver() { return PictureAt("Silver"); }

Engine::Sprite GetCharacterAvatar(int characterId) { return PictureAt("Characters/{0}/avatar", characterId); }

Engine::Sprite GetCharacterImageHd(int characterId) {
    return PictureAt("Characters/{0}/imageHD", characterId);
}

Engine::Sprite GetCharacterPhotoCard(int characterId) {
    return PictureAt("Characters/{0}/photoCard", characterId);
}

// What `subType` identifies depends on the type: an attribute, a property, an item or a skill. The
// type therefore has to be looked at first, as the same number leads to different pictures.
Engine::Sprite GetCharacterSkillIcon(const Data::CharacterSkillData& skill) {
    using enum Data::SkillType;
    switch (skill.type) {
    case AttributeBonus:
    case AttributeModifier:
        // A bonus and a modifier of the same attribute share one picture.
        return GetAttribute_Icon(skill.subType);
    case PropertyBonus:
    case PropertyModifier:
        return PictureAt("SkillsIcon/Property/{0}", skill.subType);
    case Item:
        // A skill that concerns an item shows that item's own picture.
        return GetItem_Icon(skill.subType);
    default:
        // Any type without a case of its own ends up here, including one that is added to the enum
        // later.
        return PictureAt("SkillsIcon/Skill/{0}", skill.subType);
    }
}

Engine::Sprite GetAttribute_Icon(int attributeId) {
    return PictureAt("SkillsIcon/Attribute/{0}", attributeId);
}

// The detour through the config is needed because the path is made from the item's role and name,
// not from its id.
Engine::Sprite GetItem_Icon(int itemId) { return GetItem_Icon(Data::Config::Inst().Items[itemId]); }

Engine::Sprite GetItem_Icon(const Common::Game::Items::ItemData& item) {
    // Role and name are part of the key, so renaming an item loses its picture until the list is
    // changed as well.
    return PictureAt("Items/{0}/{1}", item.role, item.name);
}

Engine::Sprite GetWorkbench(Data::UpgradeType type, Data::Role role) {
    // Only the weight upgrade has pictures. Other types give the same empty sprite as a path that
    // isn't listed.
    if (type != Data::UpgradeType::WorkbenchWeightUpgradeType) return {};
    return PictureAt("Workbench/{0}", role);
}

Engine::Sprite GetAction_Icon(std::string_view name) { return PictureAt("Actions/{0}", name); }

Engine::Sprite GetEffect_Icon(std::string_view term) { return PictureAt("Effects/{0}", term); }

Engine::Sprite GetReward_Icon(int number) { return PictureAt("RewardIcons/{0}", number); }

// Shares its folder with GetReward_Icon; the prefix keeps these keys apart from the plain numbers
// there.
Engine::Sprite GetRankBonus_Icon(Data::Role role) { return PictureAt("RewardIcons/RankBonus_{0}", role); }

Engine::Sprite GetRatingIcon_Icon(Data::Role role) { return PictureAt("RewardIcons/RankRating_{0}", role); }

Engine::Sprite GetQuest_Icon(int number) { return PictureAt("QuestIcons/QuestIcon_{0}", number); }

Engine::Sprite GetQuestReward_Icon(int number) { return PictureAt("QuestRewards/{0}", number); }

Engine::Sprite GetDailyQuest_Icon(int questId) { return PictureAt("DailyQuests/Icons/{0}", questId); }

Engine::Sprite GetChapterBackground_Icon(int number) { return PictureAt("ChapterBackgrounds/{0}", number); }

Engine::Sprite GetChapterGold_Icon(int number) { return PictureAt("ChapterRewards/Gold/{0}", number); }

Engine::Sprite GetChapterMap_Icon(int map) { return PictureAt("ChapterRewards/Maps/{0}", map); }

} // namespace GameCore::MainResourcesCollection
