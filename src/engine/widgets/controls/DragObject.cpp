#include "engine/widgets/controls/DragObject.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/input/TouchArea.h"

#include <cmath>

namespace Engine {

const FieldTable DragObject::fields = Describe<DragObject>("DragObject")
                                          .Optional("target", &DragObject::target)
                                          .Field("scrollAngle", &DragObject::scrollAngle);

void DragObject::onCreate() {
    TouchArea::Require(*object());
    if (!target) target = object();
}

void DragObject::OnDragStart(const PointerEventData& data) {
    if (drag || !target || Scrolls(data.worldDelta)) return;
    const auto widget = target->Get<Widget>();
    drag = {
        data.pointer,
        target->transform().localPosition(),
        widget ? std::exchange(widget->anchors, {}) : Anchors{}};
    fingerPoint = data.world - data.worldDelta;
    onDragStart.Raise();
}

void DragObject::OnDrag(const PointerEventData& data) {
    if (!drag || drag->finger != data.pointer || !target) return;
    fingerPoint = data.world;
    target->transform().position(target->transform().position() + data.worldDelta);
}

void DragObject::OnDragEnd(const PointerEventData& data) {
    if (drag && drag->finger == data.pointer) Drop(data.isCanceled);
}

bool DragObject::Scrolls(Vector3 movement) const {
    return Mathf::Degrees(std::atan2(std::abs(movement.x), std::abs(movement.y))) < scrollAngle;
}

void DragObject::Drop(bool cutOff) {
    const std::optional<Drag> ended = std::exchange(drag, std::nullopt);
    if (!ended) return;
    isCutOff = cutOff;
    onDragEnd.Raise();
    if (!target) return;
    target->transform().localPosition(ended->home);
    if (const auto widget = target->Get<Widget>()) widget->anchors = ended->anchors;
}

} // namespace Engine
