/*
 * Fills a tile of an offer as an item, a currency or a character. Each InitLot starts with
 * ShowPicture, which sets the picture and its size and resets the long press.
 */
#include "app/menus/shop/offers/UILot.h"

#include "app/common/kit/VarnickLongPress.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/StringTools.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UILot::fields = Engine::Describe<UILot>("UILot")
    .Field("countLabel", &UILot::countLabel)
    .Field("image", &UILot::image)
    .Field("_longPress", &UILot::_longPress);
// clang-format on

void UILot::InitLot(int itemId, int count) {
    ShowPicture(MainResourcesCollection::GetItem_Icon(itemId), {180, 180});
    countLabel->text(std::to_string(count));
    // Has to follow ShowPicture, which sets the id to -1.
    _longPress->itemId = itemId;
}

void UILot::InitLot(const Engine::Sprite& sprite, int count) {
    ShowPicture(sprite, {125, 125});
    countLabel->text(StringTools::AddApostrophe(std::to_string(count)));
}

void UILot::InitLot(int characterId) {
    ShowPicture(MainResourcesCollection::GetCharacterPhotoCard(characterId), {180, 250});
    // A character has no count, so the label is given a text by the character's id instead.
    CharacterDescription::SetTearmNameById(characterId, *countLabel);
}

// Resetting the id here matters when a tile is filled again: otherwise a currency or a character
// would keep the description of the item shown before.
void UILot::ShowPicture(const Engine::Sprite& sprite, Engine::Vector2 size) {
    image->sprite(sprite);
    image->size(size);
    _longPress->itemId = -1; // only an item has a description
}

} // namespace GameCore::UI
