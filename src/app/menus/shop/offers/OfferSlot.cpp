/*
 * Fills a reward tile with a picture and a caption. InitItem looks the item up in the config and
 * goes through InitReward, so both share the caption's binding; it then sets the tint, which
 * InitReward leaves alone.
 */
#include "app/menus/shop/offers/OfferSlot.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable OfferSlot::fields = Engine::Describe<OfferSlot>("OfferSlot")
    .Field("Icon", &OfferSlot::Icon)
    .Field("Tint", &OfferSlot::Tint)
    .Field("Title", &OfferSlot::Title);
// clang-format on

void OfferSlot::InitReward(const Engine::Sprite& sprite, std::function<std::string()> caption) {
    Icon->sprite(sprite);
    LocalizationManager::Bind(Title, std::move(caption));
}

void OfferSlot::InitItem(int itemId, std::optional<int> count) {
    const auto& item = Data::Config::Inst().Items[itemId];
    // The lambda keeps the title's term and not its translation, so each call gives the caption in
    // the current language.
    InitReward(MainResourcesCollection::GetItem_Icon(item), [term = item.title(), count] {
        const std::string title = UII2Localize::GetLocalization(term);
        // A count of 3 puts "x3" on a second line. A count of 0 is shown too, since just a missing
        // one is left out.
        return count ? Engine::Format("{0}\nx{1}", title, *count) : title;
    });
    // Read back from the icon, so it has to follow InitReward, which sets the sprite.
    Tint->color = Icon->sprite().iconColor;
}

} // namespace GameCore::UI
