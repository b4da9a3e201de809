#pragma once

#include "engine/scene/SceneObject.h"
#include "tools/geometry/Point.h"

namespace GameCore {

/// Whitens the screen for an explosion: the nearer the brighter, and for longer if the local player is
/// stunned.
class Flashbang final : public Engine::Component {
public:
    static void Create(Tools::Point at);

    Flashbang(float power, bool isStunned);

private:
    void onFixedStep() override;
    void onDestroy() override;

    float targetIntensity;
    float decreaseModifier;
    float deltaIntensity = 20; // per second
    float intensity = 0;
};

} // namespace GameCore
