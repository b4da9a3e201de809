#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Varnick::Tools {

/// Hands out clones of `templateObject`. Hiding a clone returns it; disabling the pool returns all.
class SimpleObjectPool final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Shown on `anchor`, unrotated and with scale 1.
    Engine::Handle<Engine::SceneObject> GetObject();

private:
    void onCreate() override;
    void onDisable() override;
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::SceneObject> anchor; // by default the pool's object
    Engine::Handle<Engine::SceneObject> templateObject;
    std::vector<Engine::Handle<Engine::SceneObject>> listOfObjects;
};

} // namespace Varnick::Tools
