#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Sprite.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/fwd.h"

#include <optional>
#include <string>

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// The face of a price, timer or ad button: a text, an icon and a second text, centred in one row.
///
///     <ui.UniversalButton name="btnSkipTime" kind="primary" currency="gold"/>
///
/// A text that is a term is translated and follows the language. Without a new icon, the current one stays.
class UIUniversalButton final : public Engine::Component {
public:
    using Icon = std::optional<Engine::Sprite>;

    static const Engine::FieldTable fields;

    /// The second text is never translated.
    void SetContent(const std::string& firstText, const std::string& secondText, const Icon& newIcon);
    void SetContent(const std::string& secondText, const Icon& newIcon);
    void SetContent(const std::string& firstText);
    /// The second text is a price, which is red while the balance doesn't cover it.
    void
    SetPrice(const std::string& firstText, int price, const ICell<int>& balance, const Icon& newIcon = {});

    /// The button on the same object.
    Engine::Handle<Engine::Button> button() const;

    Engine::Handle<Engine::TextLabel> firstLabel;
    Engine::Handle<Engine::Image> icon;
    Engine::Handle<Engine::TextLabel> secondLabel;

private:
    bool needsFrames() const override { return false; }

    void ShowParts(bool firstText, bool iconAndSecondText);

    Engine::Color affordableColor, unaffordableColor;
    ConnectionCollector priceConnections;
};

} // namespace GameCore::UI
