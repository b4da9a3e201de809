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
    /// The last meter that was started.
    static inline Engine::Handle<FPSMeter> instance;

private:
    void onStart() override;
    void onFrame() override;

    Engine::Handle<Engine::TextLabel> label;
    float updateInterval = 0.5f; // seconds
    float timeleft = 0;
    float accum = 0;
    float frames = 0;
};

} // namespace GameCore
