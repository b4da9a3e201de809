#include "engine/widgets/controls/ProgressBar.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/Describe.h"

#include <cmath>

namespace Engine {

// clang-format off
const FieldTable ProgressBar::fields = Describe<ProgressBar>("ProgressBar")
    .Field("value", &ProgressBar::current)
    .Optional("foreground", &ProgressBar::foreground)
    .Optional("thumb", &ProgressBar::thumb);
// clang-format on

void ProgressBar::Set(float v, Notify notify) {
    const float clamped = std::isnan(v) ? 0 : Mathf::Clamp01(v);
    if (std::exchange(current, clamped) == clamped) return;
    Reposition();
    if (notify == Notify::Yes) onChange.Raise(current);
}

void ProgressBar::Reposition() {
    if (foreground) foreground->fillAmount = current;
    if (!thumb) return;
    const auto [start, end] = Travel();
    MoveTo(thumb->transform(), Mathf::Lerp(start, end, current));
}

std::pair<Vector2, Vector2> ProgressBar::Travel() const {
    const Rect track = widget().rect();
    const Vector2 margin = thumb ? thumb->size() / 2 : Vector2{};
    const Vector2 middle = track.center();
    if (isVertical()) return {{middle.x, track.top - margin.y}, {middle.x, track.bottom + margin.y}};
    return {{track.left + margin.x, middle.y}, {track.right - margin.x, middle.y}};
}

} // namespace Engine
