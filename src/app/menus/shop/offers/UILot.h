#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Sprite.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace Varnick::Tools {
class VarnickLongPress;
}

namespace GameCore::UI {

/// One tile of an offer's contents. A long press on an item shows its description.
class UILot final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void InitLot(int itemId, int count);
    /// An amount of a currency.
    void InitLot(const Engine::Sprite& sprite, int count);
    void InitLot(int characterId);

private:
    bool needsFrames() const override { return false; }
    void ShowPicture(const Engine::Sprite& sprite, Engine::Vector2 size);

    Engine::Handle<Engine::TextLabel> countLabel;
    Engine::Handle<Engine::Image> image;
    Engine::Handle<Varnick::Tools::VarnickLongPress> _longPress;
};

} // namespace GameCore::UI
