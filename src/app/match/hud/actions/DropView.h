#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// The view of a dropped object in the world.
class DropView final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init();

    Engine::Handle<Engine::SceneObject> item; ///< receives the drop's model

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore::UI
