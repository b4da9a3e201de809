#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class TextLabel;
}

namespace GameCore {

/// Writes the average frame rate of each interval into a label.
class FPSMeter final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override { timeleft = updateInterval; }
    void onFrame() override;

    Engine::Handle<Engine::TextLabel> label;
    float updateInterval = 0.5f; // seconds
    float timeleft = 0;
    float accum = 0;
    float frames = 0;
};

} // namespace GameCore
