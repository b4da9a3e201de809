#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

enum class ItemDescriptionDirection;

/// An item's name and description, beside or above the finger that holds the item.
class ItemDescriptionPanel final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Open(
        std::string name,
        std::string description,
        Engine::Vector3 positionOfFinger,
        ItemDescriptionDirection way);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::TextLabel> labelItemName;
    Engine::Handle<Engine::TextLabel> labelItemDescription;
    float distance = 0; // from the finger to the lower edge of a panel above it
};

} // namespace GameCore::UI
