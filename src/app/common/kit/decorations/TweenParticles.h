#pragma once

#include "engine/core/math/Curve.h"
#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Lets the SparkEmitter on its object emit along a curve, whenever it is enabled.
class TweenParticles final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onEnable() override;
    void onFrame() override;

    /// A fraction of a particle is dropped.
    void Emit(float share);

    Engine::Curve curve;
    float duration = 1;
    float maxParticles = 100; // per second, where the curve is at 1
    float tweenFactor = 0;
};

} // namespace GameCore::UI
