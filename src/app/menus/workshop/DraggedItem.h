#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Image;
}

namespace GameCore::UI {

class UIWorkShop_Machine;

/// The icon under the finger while a recipe or a workbench's item is dragged. It lies above the whole
/// workshop, since the list of recipes would clip a tile's own icon.
class DraggedItem final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Appears in the icon's place.
    void Lift(const Engine::Image& icon);
    /// Disappears, and returns the first unlocked machine within reach, if any.
    Engine::Handle<UIWorkShop_Machine> Drop(float reach);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Image> dragSpr;
    std::vector<Engine::Handle<UIWorkShop_Machine>> machines;
};

} // namespace GameCore::UI
