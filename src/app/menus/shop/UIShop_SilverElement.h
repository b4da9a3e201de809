/*
 * Declares a shop card that keeps a pack's id and price from the moment it is filled until it is
 * clicked.
 */
#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct SilverProduct;
}

namespace GameCore::UI {

/// The card of one silver pack.
class UIShop_SilverElement final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(const Data::SilverProduct& product);

private:
    void onCreate() override;
    void Buy();

    Engine::Handle<Engine::TextLabel> titleLabel, priceLabel;
    Engine::Handle<Engine::Button> btnBuy;
    Engine::Color affordableColor, unaffordableColor;

    // This and the price stay 0 until Init; Buy uses both without a check.
    int silverProductId = 0;
    int goldPrice = 0;
    // Holds the gold binding, and is also handed to the purchase together with its callback.
    ConnectionCollector connections;
};

} // namespace GameCore::UI
