/*
 * Eases the opacity of a group of solids toward `targetAlpha`. `onLateFrame` works out the next
 * value and hands it to `SetAlpha`, which stores it and writes it to the solids that still exist.
 * Once the two values are equal, the frames do no work.
 */
#include "app/match/scene/TransparentObject.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Describe.h"

#include <cmath>

namespace GameCore {
namespace {

constexpr float OpaqueFrom = 0.97f;
constexpr float HiddenUpTo = 0.1f;
constexpr float UnseenAlphaStep = 0.002f; // ends an approach that would otherwise never arrive

} // namespace

const Engine::FieldTable TransparentObject::fields =
    Engine::Describe<TransparentObject>("TransparentObject")
        .Field("alphaDamping", &TransparentObject::alphaDamping)
        .Field("disable", &TransparentObject::disable);

void TransparentObject::AddRenderer(const Engine::Handle<Engine::Solid>& renderer) {
    // A solid that is added while no fade runs keeps its own alpha until the next `SetAlpha`.
    renderers.push_back(renderer);
}

void TransparentObject::AddRenderers(const Engine::Handle<Engine::SceneObject>& root) {
    for (const auto& solid : root->FindAll<Engine::Solid>(Engine::Inactive::Include)) AddRenderer(solid);
}

void TransparentObject::SetAlpha(float alpha) {
    shownAlpha = alpha;
    for (const auto& solid : renderers) {
        if (!solid) continue;
        solid->material.alpha = alpha < OpaqueFrom ? alpha : 1;
        if (disable) solid->enabled(alpha > HiddenUpTo);
    }
}

void TransparentObject::onLateFrame() {
    if (shownAlpha == targetAlpha) return;
    // With a damping of 8 and 60 frames a second the share is about 0.13, so a fade from 1 to 0
    // shows about 0.87 after its first frame.
    const float next = Engine::Mathf::Lerp(shownAlpha, targetAlpha, alphaDamping * clock().frameTime());
    SetAlpha(std::abs(targetAlpha - next) < UnseenAlphaStep ? targetAlpha : next);
}

} // namespace GameCore
