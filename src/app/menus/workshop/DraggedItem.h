#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class DragObject;
class Image;
} // namespace Engine

namespace GameCore::UI {

class UIWorkShop_Machine;

/// The icon under the finger while a recipe or a workbench's item is dragged. It lies above the whole
/// workshop, since the list of recipes would clip a tile's own icon.
class DraggedItem final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Appears under the finger, so that the player sees where it drops.
    void Lift(const Engine::Image& icon, const Engine::DragObject& drag);
    /// Disappears, and returns the machine under the finger, if that is unlocked.
    Engine::Handle<UIWorkShop_Machine> Drop(const Engine::DragObject& drag);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Image> dragSpr;
    std::vector<Engine::Handle<UIWorkShop_Machine>> machines;
};

} // namespace GameCore::UI
