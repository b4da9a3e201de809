/*
 * Builds a path from ids, names and roles and looks up its sprite in the list of pictures. The
 * getters mostly supply only a path format, while PictureAt does the search. A skill's icon is
 * delegated by the skill's type, and an item's id is first resolved through the configuration to a
 * name and a role. The texts and colours of rarity depend on the last character of the item's
 * name.
 */
#include "app/common/pictures/MainResourcesCollection.h"

#include "app/common/pictures/ColorCollection.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"

#include <algorithm>

namespace GameCore::MainResourcesCollection {
namespace {

// Goes through the list from its start on each call and parses the sprite of the first entry with
// exactly this path. GetCharacterAvatar(3), for example, looks for "Characters/3/avatar". A caller
// that needs a picture often can keep the result to avoid the search.
template <class... Arguments>
Engine::Sprite PictureAt(std::string_view pathFormat, const Arguments&... arguments) {
    const std::string path = Engine::Format(pathFormat, arguments...);
    for (const Engine::Element& entry : Engine::Element::Load("Textures/pictures")->children) {
        if (entry.Get("path") == path) return Engine::Parsed<Engine::Sprite>(entry.Get("sprite"));
    }
    return {};
}

// A name that ends in "2" gives 2, and one that ends in a letter gives 0. The name must not be
// empty, as back() needs a last character.
int RarityOf(int itemId) {
    const char last = Data::Config::Inst().Items[itemId].name.back();
    return last >= '0' && last <= '9' ? last - '0' : 0;
}

// The three public functions for lots go through here. To give one kind a template of its own,
// change that function and leave this one to the others.
Engine::Template LotTemplate() { return Engine::Template::Load("Prefabs/UI/Shop/Lot"); }

} // namespace

Engine::Sprite Gold() { return PictureAt("Gold"); }

Engine::Sprite Silver() { return PictureAt("Silver"); }

Engine::Sprite Fragments() { return PictureAt("Fragments"); }

Engine::Sprite Exp() { return PictureAt("Exp"); }

Engine::Sprite GetCharacterSprite(int characterId, std::string_view name) {
    return PictureAt("Characters/{0}/{1}", characterId, name);
}

Engine::Sprite GetCharacterAvatar(int characterId) { return GetCharacterSprite(characterId, "avatar"); }

Engine::Sprite GetCharacterImageHd(int characterId) { return GetCharacterSprite(characterId, "imageHD"); }

Engine::Sprite GetCharacterPhotoCard(int characterId) { return GetCharacterSprite(characterId, "photoCard"); }

Engine::Sprite GetDefaultAvatar(int number, bool isManiak) {
    // The heads are characters 1 to 6, or 101 and 102 for a maniac. Number 3 gives 4 or 102, and
    // number -1 gives 1 or 101.
    return GetCharacterAvatar(isManiak ? 101 + std::clamp(number, 0, 1) : 1 + std::clamp(number, 0, 5));
}

Engine::Sprite GetCharacterSkillIcon(const Data::CharacterSkillData& skill) {
    using enum Data::SkillType;
    // The type decides what `subType` means: the id of an attribute or an item, or the last part
    // of a path. A type without a case of its own is looked up among the skills.
    switch (skill.type) {
    case AttributeBonus:
    case AttributeModifier:
        return GetAttribute_Icon(skill.subType);
    case PropertyBonus:
    case PropertyModifier:
        return PictureAt("SkillsIcon/Property/{0}", skill.subType);
    case Item:
        return GetItem_Icon(skill.subType);
    default:
        return PictureAt("SkillsIcon/Skill/{0}", skill.subType);
    }
}

Engine::Sprite GetAttribute_Icon(int attributeId) {
    return PictureAt("SkillsIcon/Attribute/{0}", attributeId);
}

// The configured entry supplies the name and the role, and the last of the three overloads makes
// the path from them.
Engine::Sprite GetItem_Icon(int itemId) { return GetItem_Icon(Data::Config::Inst().Items[itemId]); }

Engine::Sprite GetItem_Icon(const Common::Game::Items::ItemData& item) {
    return GetItem_Icon(item.name, item.role);
}

Engine::Sprite GetItem_Icon(std::string_view nameTag, Data::Role role) {
    return PictureAt("Items/{0}/{1}", role, nameTag);
}

Engine::Sprite GetItem_BackGround(int level, Data::Role role) {
    // The level isn't clamped here, unlike those of the colours. Without an entry for it in the
    // list the sprite is empty.
    return PictureAt("Items/{0}/Quality_{1}", role, level);
}

Engine::Sprite GetShopItem_BackGround(int level, Data::Role role) {
    return PictureAt("Items/{0}/QualityShop_{1}", role, level);
}

std::string_view GetItem_RarityText(int itemId) {
    // The digits 4 to 9 get the empty text too, just like 0 or a name without a digit.
    switch (RarityOf(itemId)) {
    case 1:
        return "обычный";
    case 2:
        return "необычный";
    case 3:
        return "редкий";
    default:
        return "";
    }
}

Engine::Color GetItem_RarityTextColor(int itemId) {
    // There is a colour even where the text is empty: rarity 0 is clamped to the first of the
    // list, and 4 to 9 to the last.
    return ColorCollection::GetItemLevelRarityTextColor(RarityOf(itemId));
}

Engine::Sprite GetWorkbench(Data::UpgradeType type, Data::Role role) {
    // Other types return before the search, so they never reach the list.
    if (type != Data::UpgradeType::WorkbenchWeightUpgradeType) return {};
    return PictureAt("Workbench/{0}", role);
}

Engine::Sprite GetAction_Icon(std::string_view name) { return PictureAt("Actions/{0}", name); }

Engine::Sprite GetEffect_Icon(std::string_view term) { return PictureAt("Effects/{0}", term); }

Engine::Sprite GetReward_Icon(int number) { return PictureAt("RewardIcons/{0}", number); }

Engine::Sprite GetRankBonus_Icon(Data::Role role) { return PictureAt("RewardIcons/RankBonus_{0}", role); }

Engine::Sprite GetRatingIcon_Icon(Data::Role role) { return PictureAt("RewardIcons/RankRating_{0}", role); }

Engine::Sprite GetQuest_Icon(int number) { return PictureAt("QuestIcons/QuestIcon_{0}", number); }

Engine::Sprite GetQuestReward_Icon(int number) { return PictureAt("QuestRewards/{0}", number); }

Engine::Sprite GetDailyQuest_Icon(int questId) { return PictureAt("DailyQuests/Icons/{0}", questId); }

Engine::Sprite GetChapterBackground_Icon(int number) { return PictureAt("ChapterBackgrounds/{0}", number); }

Engine::Sprite GetChapterGold_Icon(int number) { return PictureAt("ChapterRewards/Gold/{0}", number); }

Engine::Sprite GetChapterMap_Icon(int map) { return PictureAt("ChapterRewards/Maps/{0}", map); }

Engine::Sprite GetMap_Icon(std::string_view name) { return PictureAt("Maps/{0}", name); }

Engine::Template GetCharacterLot() { return LotTemplate(); }

Engine::Template GetItemLot() { return LotTemplate(); }

Engine::Template GetCurrencyLot() { return LotTemplate(); }

} // namespace GameCore::MainResourcesCollection
