#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct GoldProduct;
struct NewBuyerOffer;
} // namespace GameCore::Data

namespace GameCore::UI {

/// The card of one gold pack.
class UIShop_GoldElement final : public Engine::Component {
public:
    enum class ActionLabel { Best, Popular, BonusX3, BonusPlus50Percent, None };

    static const Engine::FieldTable fields;

    /// What the buyer gets. `offer` is null unless the pack comes with the bonus for new buyers.
    static int GoldIn(const Data::GoldProduct& pack, const Data::NewBuyerOffer* offer);

    void Init(const Data::GoldProduct& pack, ActionLabel label, const Data::NewBuyerOffer* offer);
    /// Points a speech bubble with the gold that the card promised at its button.
    void AnnouncePurchase();

private:
    void onCreate() override;

    void ShowAmounts(const Data::GoldProduct& pack, const Data::NewBuyerOffer* offer);
    void UpdatePriceLabel(const Data::GoldProduct& pack);
    void Label(ActionLabel v);

    Engine::Handle<Engine::TextLabel> titleLabel, subtitleLabel, OldPriceLabel, priceLabel;
    Engine::Handle<Engine::SceneObject> priceNotLoaded;
    Engine::Handle<Engine::SceneObject> RedHeader, BlueHeader, BonusX3, BonusPlus50;
    Engine::Handle<Engine::Button> btnBuy;

    std::string productId;
    int GoldCount = 0;
};

} // namespace GameCore::UI
