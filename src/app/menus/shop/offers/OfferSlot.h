#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Sprite.h"

#include <functional>
#include <optional>
#include <string>

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// A picture with a caption: one reward of an offer or a gift.
class OfferSlot final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The caption is made again when the language changes.
    void InitReward(const Engine::Sprite& sprite, std::function<std::string()> caption);
    /// The item's picture and title, and its count if one is given.
    void InitItem(int itemId, std::optional<int> count = {});

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Image> Icon, Tint;
    Engine::Handle<Engine::TextLabel> Title;
};

} // namespace GameCore::UI
