/*
 * Turns an angle into a place on an ellipse and a rotation of the object, whenever SetAngle is
 * called. The screen's proportion is read in that call, so a later change of the screen shows only
 * after the next one.
 */
#include "app/common/kit/layout/ArrowAngleDistancer.h"

#include "app/common/kit/layout/VarnickComonTool.h"
#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>
#include <cmath>

namespace GameCore::UI {
namespace {

constexpr float WidestEllipse = 1.5f;

} // namespace

const Engine::FieldTable ArrowAngleDistancer::fields =
    Engine::Describe<ArrowAngleDistancer>("ArrowAngleDistancer")
        .Field("arrowVerticalDistance", &ArrowAngleDistancer::arrowVerticalDistance);

void ArrowAngleDistancer::SetAngle(float angle) {
    // A proportion of 1.78 is cut to 1.5: with a distance of 100, the arrow is 150 away at 0
    // degrees and 100 at 90.
    const float proportion = std::min(Varnick::Tools::VarnickComonTool::screenProportion(), WidestEllipse);
    const float radians = Engine::Mathf::Radians(angle);
    transform().localPosition(
        Engine::Vector3{std::cos(radians) * proportion, std::sin(radians), 0} * arrowVerticalDistance);
    transform().localEulerAngles({0, 0, angle});
}

} // namespace GameCore::UI
