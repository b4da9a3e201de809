#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/drawing/Sprite.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct SpecialOffer;
}

namespace GameCore::UI {

class OfferSlot;

/// Sells a bundle of gold, a character and items that also removes the ads, and closes once they are removed.
class UISuperOffer final : public PopupDialogInfo {
public:
    static constexpr int OfferId = 300; ///< in `Config::SpecialOffers`

    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void ShowRewards(const Data::SpecialOffer& offer);
    void Buy(const Data::SpecialOffer& offer);
    void ShowTooltip();

    Engine::Handle<OfferSlot> goldSlot, characterSlot;
    Engine::Handle<Engine::SceneObject> rewards;
    Engine::Template itemTemplate;
    Engine::Sprite goldPicture;
    Engine::Handle<Engine::Button> _buyButton, _tooltipButton;
    Engine::Handle<Engine::TextLabel> priceLabel;

    ConnectionCollector Connection;
};

} // namespace GameCore::UI
