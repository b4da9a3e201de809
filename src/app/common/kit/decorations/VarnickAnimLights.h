#pragma once

#include "engine/core/Random.h"
#include "engine/scene/SceneObject.h"

namespace Varnick::Tools {

/// Sweeps a streak of light over a picture again and again. Put it into a panel that clips it.
class VarnickAnimLights final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override { BeginSweep(); }
    void onFrame() override;

    void BeginSweep();

    float Duration = 1;
    float Delay = 0; // before the first sweep
    float Max_alpha = 1;
    Engine::Vector3 Pos_from;
    Engine::Vector3 Pos_to;
    float Max_x_add = 0; // the largest random shift of a sweep

    Engine::Random random{0};
    float x_add = 0;
    float time_pos = 0;
};

} // namespace Varnick::Tools
