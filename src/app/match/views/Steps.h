#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

#include <memory>
#include <vector>

namespace GameCore {

class StepPoolObject;

/// Draws the footprints that the local player sees. The marks are children of its object and are reused, so
/// the pool ends with the map's scene.
class Steps final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Ignores a step without a lifetime.
    void CreateStep(const std::shared_ptr<Data::Step>& step);
    /// Fades each mark in or out, by whether the local player can see it.
    void CheckVisibility();
    void Clear();

private:
    bool needsFrames() const override { return false; }
    StepPoolObject& FromPool();

    std::vector<Engine::Handle<StepPoolObject>> pool;
};

} // namespace GameCore
