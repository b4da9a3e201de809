#pragma once

#include "engine/core/math/Curve.h"
#include "engine/scene/SceneObject.h"

#include <functional>
#include <optional>

namespace Engine {
class Widget;
}

namespace Varnick::Tools {

class SparkEmitter;

/// A glow that rises, a swell with a burst of sparks, and a fade: the template "Prefabs/UI/Parts/GlowSparks".
class VarnickAnimationGlowSparks final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Play();

    bool isPlayAnim = false; ///< plays it in the next frame
    std::function<void()> actionOnBang;

private:
    void onEnable() override { Rest(); }
    void onFrame() override;

    // Each takes its own progress, from 0 to 1.
    void GlowIn(float progress);
    void Swell(float progress);
    void FadeOut(float progress);
    void Bang();
    void Rest();

    Engine::Handle<Engine::SceneObject> trScale;
    Engine::Handle<Engine::Widget> sprOverlay;
    Engine::Handle<SparkEmitter> particles;
    float timeOfAnimation = 1;
    float firstPartPercent = 0.5f;
    float timeOfFinishing = 0.5f; // as a share of `timeOfAnimation`
    float countOfSparksMax = 100;
    float countOfSparksBang = 250;
    bool isWithBangAnimation = true;
    Engine::Curve scaleCurve;

    std::optional<float> currentTime; // as a share of `timeOfAnimation`; none at rest
    bool isBangEmited = false;
};

} // namespace Varnick::Tools
