#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

namespace Engine {
class TweenScale;
}

namespace GameCore::UI {

/// The heart, which beats faster and harder with a survivor's fear.
class Heartbeat final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Advances the beat by one frame. Without fear the heart pauses, also in the middle of a beat.
    void Step(const Data::PlayerObject& watched);

private:
    bool needsFrames() const override { return false; }

    void UpdateHeartbeat(bool mayBeat);

    Engine::Handle<Engine::TweenScale> beat;
    float currentHeartFactor = 0;
    bool isAudioPlayd = false;
};

} // namespace GameCore::UI
