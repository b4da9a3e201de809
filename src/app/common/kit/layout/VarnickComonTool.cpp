/*
 * Small helpers that read the current UIRoot and the current input, and convert positions between
 * spaces. They keep no state.
 */
#include "app/common/kit/layout/VarnickComonTool.h"

#include "engine/core/Contains.h"
#include "engine/scene/Input.h"
#include "engine/widgets/UIRoot.h"

namespace Varnick::Tools::VarnickComonTool {

float screenWidth() { return Engine::UIRoot::Current()->width(); }

float screenHeight() { return Engine::UIRoot::Current()->height(); }

float screenProportion() { return screenWidth() / screenHeight(); }

bool HasAnyTouchEnded() {
    return Engine::Contains(
        Engine::Input::Current().touches(), Engine::TouchPhase::Ended, &Engine::Touch::phase);
}

// With 2 pixels per unit and a root of 1000 × 500 units, the pixel (1000, 500) becomes (500, 250)
// and, less half the size, (0, 0).
Engine::Vector3 GetTouchPosition(Engine::Vector2 screenPoint) {
    const auto root = Engine::UIRoot::Current();
    const Engine::Vector2 position = screenPoint / root->pixelsPerUnit() - root->size() / 2;
    return {position.x, position.y, 0};
}

// Climbs one parent per call. Rotations and scales on the way are ignored, so the sum is a true
// offset only where the parents have none.
Engine::Vector3 GetRelativeLocalPosition(const Engine::Transform& object, const Engine::Transform& anchor) {
    if (&object == &anchor || !object.parent()) return object.localPosition();
    return object.localPosition() + GetRelativeLocalPosition(*object.parent(), anchor);
}

} // namespace Varnick::Tools::VarnickComonTool
