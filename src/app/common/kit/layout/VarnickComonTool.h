#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/core/math/Vector3.h"

namespace Engine {
class Transform;
}

/// Sizes and positions in the units of the UIRoot.
namespace Varnick::Tools::VarnickComonTool {

float screenWidth();
float screenHeight();
float screenProportion();

/// Whether a finger was lifted in this frame.
bool HasAnyTouchEnded();
/// The position of a screen point, from the centre of the screen.
Engine::Vector3 GetTouchPosition(Engine::Vector2 screenPoint);
/// The sum of the local positions from the object up to and including the anchor, or the top of the tree.
Engine::Vector3 GetRelativeLocalPosition(const Engine::Transform& object, const Engine::Transform& anchor);

} // namespace Varnick::Tools::VarnickComonTool
