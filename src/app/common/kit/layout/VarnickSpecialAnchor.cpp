/*
 * Each frame, computes the object's x from its neighbour's x and the current width of a widget, so
 * changes of either are followed.
 */
#include "app/common/kit/layout/VarnickSpecialAnchor.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

namespace Varnick::Tools {

// clang-format off
const Engine::FieldTable VarnickSpecialAnchor::fields = Engine::Describe<VarnickSpecialAnchor>("VarnickSpecialAnchor")
    .Field("wgtLength", &VarnickSpecialAnchor::wgtLength)
    .Field("nextElement", &VarnickSpecialAnchor::nextElement)
    .Field("divPosition", &VarnickSpecialAnchor::divPosition);
// clang-format on

void VarnickSpecialAnchor::onFrame() {
    const Engine::Vector3 at = transform().localPosition();
    const float next = nextElement->transform().localPosition().x;
    // A neighbour at 100, a `divPosition` of -10 and a width of 60 give 30. Both positions are
    // local, so the two objects need parents with the same origin and scale.
    transform().localPosition({next + divPosition - wgtLength->width(), at.y, at.z});
}

} // namespace Varnick::Tools
