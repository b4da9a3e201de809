/*
 * Carries its object around a closed polygon, one lap in duration seconds. onEnable turns the
 * segment lengths into running shares of the lap, and onFrame looks up the segment for tweenFactor
 * there. Positions changed later count only after the next enabling.
 */
#include "app/common/kit/decorations/VarnickTweenPath.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

namespace Varnick::Tools {

// clang-format off
const Engine::FieldTable VarnickTweenPath::fields = Engine::Describe<VarnickTweenPath>("VarnickTweenPath")
    .Field("listOfPositions", &VarnickTweenPath::listOfPositions)
    .Field("duration", &VarnickTweenPath::duration)
    .Field("tweenFactor", &VarnickTweenPath::tweenFactor);
// clang-format on

void VarnickTweenPath::onEnable() {
    listOfFactorPoints.clear();
    float length = 0;
    for (std::size_t i = 0; i < listOfPositions.size(); ++i)
        listOfFactorPoints.push_back(length += Corner(i).Distance(Corner(i + 1)));
    // No corners, or all in one place: the list is emptied to avoid dividing by 0, and onFrame
    // then leaves the object alone.
    if (length == 0) return listOfFactorPoints.clear();
    for (float& point : listOfFactorPoints) point /= length;
}

void VarnickTweenPath::onFrame() {
    if (listOfFactorPoints.empty()) return;
    tweenFactor = Engine::Mathf::Repeat(tweenFactor + clock().frameTime() / duration, 1);
    // On a square the points are 0.25, 0.5, 0.75 and 1. A factor of 0.6 finds the third, and the
    // object is 0.4 of the way from corner 2 to corner 3.
    const auto end = std::ranges::lower_bound(listOfFactorPoints, tweenFactor);
    const float start = end == listOfFactorPoints.begin() ? 0 : *(end - 1);
    const auto segment = static_cast<std::size_t>(end - listOfFactorPoints.begin());
    transform().localPosition(Engine::Mathf::Lerp(
        Corner(segment), Corner(segment + 1), Engine::Mathf::InverseLerp(start, *end, tweenFactor)));
}

} // namespace Varnick::Tools
