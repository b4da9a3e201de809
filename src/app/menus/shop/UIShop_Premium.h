#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct NewPremium;
}

namespace GameCore::UI {

/// The shop's page of the premium subscription. While that runs, its timer replaces the buy button.
class UIShop_Premium final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The subscription on sale.
    static const Data::NewPremium& Description();

private:
    void onCreate() override;
    void onEnable() override;

    void ShowBenefits(const Data::NewPremium& premium);
    void ShowTimeRemaining(int seconds);

    Engine::Handle<Engine::TextLabel> title, line1, line2, line3, line4, line5, line6, line7;
    Engine::Handle<Engine::TextLabel> timer, priceLabel;
    Engine::Handle<Engine::SceneObject> timerGO;
    Engine::Handle<Engine::Button> _buyButton;

    ConnectionCollector Connection;
};

} // namespace GameCore::UI
