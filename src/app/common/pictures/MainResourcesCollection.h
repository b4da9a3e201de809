#pragma once

#include "backend/common/UpgradeType.h"
#include "config/Role.h"
#include "engine/core/math/Color.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/drawing/Sprite.h"

#include <string_view>

namespace GameCore::Common::Game::Items {
struct ItemData;
}
namespace GameCore::Data {
struct CharacterSkillData;
}

/// The pictures of the game's things, as the resource `Textures/pictures` lists them. Each is an SVG or an
/// icon with its colour; one that isn't listed is an empty sprite.
///
///     icon->sprite(MainResourcesCollection::GetItem_Icon(itemId));
///     avatar->picture(MainResourcesCollection::GetCharacterAvatar(id).picture); // keeps the image's frame
namespace GameCore::MainResourcesCollection {

Engine::Sprite Gold();
Engine::Sprite Silver();
Engine::Sprite Fragments();
Engine::Sprite Exp();

/// By the name of the image, such as "avatar".
Engine::Sprite GetCharacterSprite(int characterId, std::string_view name);
/// The head.
Engine::Sprite GetCharacterAvatar(int characterId);
/// The waist-up figure, on a sheet of 400 × 560.
Engine::Sprite GetCharacterImageHd(int characterId);
Engine::Sprite GetCharacterPhotoCard(int characterId);
/// The head for a player whose character isn't known, by a number from 0. Beyond the role's heads it is the
/// first or the last.
Engine::Sprite GetDefaultAvatar(int number, bool isManiak);
Engine::Sprite GetCharacterSkillIcon(const Data::CharacterSkillData& skill);
Engine::Sprite GetAttribute_Icon(int attributeId);

/// Its `iconColor` is that of the item's family. An id that isn't configured throws.
Engine::Sprite GetItem_Icon(int itemId);
Engine::Sprite GetItem_Icon(const Common::Game::Items::ItemData& item);
Engine::Sprite GetItem_Icon(std::string_view nameTag, Data::Role role);
// What lies behind the icon of an item of this quality, from 1 to 3.
Engine::Sprite GetItem_BackGround(int level, Data::Role role);
Engine::Sprite GetShopItem_BackGround(int level, Data::Role role);
// The digit that ends an item's name is its rarity. Without one from 1 to 3 the text is empty.
std::string_view GetItem_RarityText(int itemId);
Engine::Color GetItem_RarityTextColor(int itemId);
/// Only the upgrade of a workbench's capacity has a picture.
Engine::Sprite GetWorkbench(Data::UpgradeType type, Data::Role role);

/// By the name of an ability's class.
Engine::Sprite GetAction_Icon(std::string_view name);
/// By the term of an effect's name.
Engine::Sprite GetEffect_Icon(std::string_view term);

Engine::Sprite GetReward_Icon(int number);
Engine::Sprite GetRankBonus_Icon(Data::Role role);
Engine::Sprite GetRatingIcon_Icon(Data::Role role);

Engine::Sprite GetQuest_Icon(int number);
Engine::Sprite GetQuestReward_Icon(int number);
Engine::Sprite GetDailyQuest_Icon(int questId);
/// 0 is the epilogue's.
Engine::Sprite GetChapterBackground_Icon(int number);
Engine::Sprite GetChapterGold_Icon(int number);
Engine::Sprite GetChapterMap_Icon(int map);
/// By the map's name, such as "Village".
Engine::Sprite GetMap_Icon(std::string_view name);

// The tiles of a special offer's contents. So far they share one template.
Engine::Template GetCharacterLot();
Engine::Template GetItemLot();
Engine::Template GetCurrencyLot();

} // namespace GameCore::MainResourcesCollection
