/*
 * Each frame, scales the object by the ratio of the screen's width to `minWidth`, and so follows a
 * change of the screen.
 */
#include "app/common/kit/layout/VarnickSmartResizer.h"

#include "app/common/kit/layout/VarnickComonTool.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>

namespace Varnick::Tools {

// clang-format off
const Engine::FieldTable VarnickSmartResizer::fields = Engine::Describe<VarnickSmartResizer>("VarnickSmartResizer")
    .Field("minWidth", &VarnickSmartResizer::minWidth)
    .Field("isReverce", &VarnickSmartResizer::isReverce);
// clang-format on

void VarnickSmartResizer::onFrame() {
    // A width of 1440 against 1920 gives 0.75, or 1.33 in reverse. The cap of 1 leaves wider
    // screens unscaled.
    const float share = std::min(VarnickComonTool::screenWidth() / minWidth, 1.f);
    transform().localScale(Engine::Vector3::One * (isReverce ? 1 / share : share));
}

} // namespace Varnick::Tools
