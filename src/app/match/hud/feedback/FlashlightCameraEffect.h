#pragma once

#include "app/match/hud/HudPart.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

namespace GameCore::UI {

/// The vignette that narrows a dazzled maniac's view, and widens as the effect runs out.
class FlashlightCameraEffect final : public HudPart<FlashlightCameraEffect> {
public:
    static constexpr float MinRadius = 500;
    static constexpr float MaxRadius = 1000;

    static const Engine::FieldTable fields;

    void Init(Data::PlayerObject& maniac);
    void Reset();

private:
    void onFrame() override;

    Engine::Handle<Engine::SceneObject> vignette; // its opening is `MaxRadius` wide
    float maxDuration = 0;                        // positive while it widens
    float duration = 0;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
