#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

#include <memory>

namespace Engine {
class SpriteRenderer;
}

namespace GameCore {

/// A reusable footprint. It fades out when its step's lifetime ends, and is then free again.
class StepPoolObject final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    bool inUse() const { return step != nullptr; }

    void Show(std::shared_ptr<Data::Step> shown);
    void CheckVisibility(const Data::PlayerObject& seer);
    void Unlock();

private:
    static constexpr float hightSpawn = 0.15f;
    static constexpr float alphaDamping = 2;

    void onFrame() override;

    Engine::Handle<Engine::SpriteRenderer> step_green, step_red;
    Engine::Handle<Engine::SpriteRenderer> sprite; // the one of the two that is shown
    std::shared_ptr<Data::Step> step;
    float _targetAlpha = 0;
};

} // namespace GameCore
