#include "engine/widgets/controls/Slider.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/input/TouchArea.h"

namespace Engine {

const FieldTable Slider::fields = Describe<Slider>("Slider").Extends(ProgressBar::fields);
const FieldTable ScrollBar::fields = Describe<ScrollBar>("ScrollBar").Extends(Slider::fields);

void Slider::onCreate() {
    ProgressBar::onCreate();
    TouchArea::Require(*object());
}

void Slider::OnPress(const PointerEventData& data) {
    const Rect seized = thumb ? thumb->RectIn(transform()) : Rect{};
    grip = seized.Contains(LocalPoint(data)) ? LocalPoint(data) - seized.center() : Vector2{};
    OnDrag(data);
}

void Slider::OnDrag(const PointerEventData& data) {
    const auto [start, end] = Travel();
    if (start != end)
        value(Vector2::Dot(LocalPoint(data) - grip - start, end - start) / (end - start).SquaredLength());
}

Vector2 Slider::LocalPoint(const PointerEventData& data) const {
    const Vector3 point = transform().InverseTransformPoint(data.world);
    return {point.x, point.y};
}

void ScrollBar::Reposition() {
    constexpr float ShortestThumb = 0.1f;
    const float share = std::clamp(barSize, ShortestThumb, 1.f);
    widget().alpha(barSize < 1 ? 1 : 0);
    if (thumb)
        thumb->size(Vector2::Scale(widget().size(), isVertical() ? Vector2{1, share} : Vector2{share, 1}));
    Slider::Reposition();
}

} // namespace Engine
