#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <optional>
#include <string>

namespace Engine {
class Button;
class Grid;
class Template;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct SpecialOffer;
}

namespace GameCore::UI {

class UILot;

/// Presents one of the profile's daily special offers until it expires.
class UISpecialOffer final : public Engine::Component, public IUIRootNode {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UISpecialOffer> instance();

    /// Fills and shows the panel.
    void Init(const Data::SpecialOffer& offer);
    void Close() { object()->active(false); }

private:
    void onCreate() override;
    void onDisable() override { _connections.Dispose(); }

    void ShowLots(const Data::SpecialOffer& offer);
    UILot& AddNewLot(const Engine::Template& lot);
    void ShowPrice();
    void ShowTimeLeft(int seconds);
    void Buy();

    Engine::Handle<Engine::Button> clouseButton, buyButton;
    Engine::Handle<Engine::TextLabel> priceLabel, timer;
    Engine::Handle<Engine::Grid> _grid;

    std::optional<std::string> productId; ///< none for a free offer
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
