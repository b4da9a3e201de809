#include "engine/widgets/controls/ScrollView.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/input/TouchArea.h"

#include <cmath>

namespace Engine {
namespace {

constexpr float ScrollFriction = 5;  // per second
constexpr float SpeedSmoothing = 30; // per second
constexpr float RestingSpeed = 10;
constexpr float UnitsPerNotch = 150;

} // namespace

// clang-format off
const FieldTable ScrollView::fields = Describe<ScrollView>("ScrollView")
    .Field("isHorizontal", &ScrollView::isHorizontal)
    .Field("content", &ScrollView::content)
    .Optional("scrollBar", &ScrollView::scrollBar)
    .Field("padding", &ScrollView::padding);
// clang-format on

void ScrollView::onCreate() {
    Layout::onCreate();
    TouchArea::Require(*object());
    if (scrollBar) scrollBar->onChange.Add(this, &ScrollView::FollowBar);
}

void ScrollView::Set(float v, Notify notify) {
    speed = 0;
    Reposition();
    ScrollTo(v * range, notify);
}

void ScrollView::ScrollTo(float target, Notify notify) {
    const float clamped = std::clamp(target, 0.f, range);
    if (clamped != target) speed = 0;
    if (std::exchange(offset, clamped) == clamped) return;
    if (scrollBar) scrollBar->Set(value(), Notify::No);
    Reposition();
    if (notify == Notify::Yes) onChange.Raise(value());
}

void ScrollView::Reposition() {
    const Rect view = padding.Inside(widget().rect());
    const Rect bounds = ContentBounds();
    const float visible = isHorizontal ? view.width() : view.height();
    const float length = isHorizontal ? bounds.width() : bounds.height();
    range = length > visible + 1 ? length - visible : 0;
    offset = std::min(offset, range);

    const Vector3 at = content->transform().localPosition();
    const Vector2 shift = isHorizontal ? Vector2{view.left - offset - bounds.left, 0}
                                       : Vector2{0, view.top + offset - bounds.top};
    if (!bounds.empty()) MoveTo(content->transform(), Vector2{at.x, at.y} + shift);
    if (!scrollBar) return;
    scrollBar->barSize = range > 0 ? visible / length : 1;
    scrollBar->Set(value(), Notify::No);
}

Rect ScrollView::ContentBounds() const {
    const auto whole = content->Get<Widget>();
    if (whole && !whole->rect().empty()) return whole->RectIn(transform());
    Rect bounds;
    for (const auto& part : content->FindAll<Widget>()) {
        const Rect rect = part->RectIn(transform());
        if (!rect.empty()) bounds = bounds.empty() ? rect : bounds.Union(rect);
    }
    return bounds;
}

void ScrollView::OnDragStart(const PointerEventData&) {
    isDragged = true;
    speed = 0;
}

void ScrollView::OnDrag(const PointerEventData& data) {
    const Vector3 moved = transform().localToWorld().Inverse().MapVector(data.worldDelta);
    const float distance = isHorizontal ? -moved.x : moved.y;
    draggedInFrame += distance;
    ScrollTo(offset + distance, Notify::Yes);
}

void ScrollView::OnScroll(float notches) { speed -= notches * UnitsPerNotch * ScrollFriction; }

void ScrollView::onLateFrame() {
    const float seconds = clock().realFrameTime();
    const float dragged = std::exchange(draggedInFrame, 0);
    if (seconds <= 0) return;
    if (isDragged) {
        speed = Mathf::Lerp(speed, dragged / seconds, SpeedSmoothing * seconds);
    } else if (std::abs(speed) > RestingSpeed) {
        const float lost = speed * (1 - std::exp(-ScrollFriction * seconds));
        speed -= lost;
        ScrollTo(offset + lost / ScrollFriction, Notify::Yes);
    }
}

void ScrollView::onDisable() {
    isDragged = false;
    speed = 0;
}

} // namespace Engine
