/*
 * Lifts every widget of a dragged object by depthChange and sets the object back when the drag
 * ends. The DragObject's start event leads to Lift, which records the target with its parent and
 * local position. Its end event, or disabling this component, leads to ForceReturn. A set dragObj
 * is what marks a drag as running.
 */
#include "app/common/kit/Varnick_SimpleDragObject.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/DragObject.h"

namespace Varnick::Tools {
namespace {

void ChangeDepths(Engine::SceneObject& root, int by) {
    // Inactive widgets count too, so that one switched on or off during the drag still gets back
    // to its old depth.
    for (const auto& widget : root.FindAll<Engine::Widget>(Engine::Inactive::Include)) widget->depth += by;
}

} // namespace

// clang-format off
const Engine::FieldTable Varnick_SimpleDragObject::fields = Engine::Describe<Varnick_SimpleDragObject>("Varnick_SimpleDragObject")
    .Requires(Engine::DragObject::fields)
    .Field("depthChange", &Varnick_SimpleDragObject::depthChange);
// clang-format on

void Varnick_SimpleDragObject::onCreate() {
    const auto drag = object()->Get<Engine::DragObject>();
    drag->onDragStart.Add(this, &Varnick_SimpleDragObject::Lift);
    drag->onDragEnd.Add(this, &Varnick_SimpleDragObject::ForceReturn);
}

void Varnick_SimpleDragObject::onFrame() {
    if (isinDrag()) onDragUpdate.Raise();
}

void Varnick_SimpleDragObject::Lift() {
    if (!works()) return;
    dragObj = object()->Get<Engine::DragObject>()->target;
    lastParent = dragObj->parent();
    lastPos = dragObj->transform().localPosition();
    ChangeDepths(*dragObj, depthChange);
    onDragStart.Raise();
}

void Varnick_SimpleDragObject::ForceReturn() {
    // Emptied first, so that a second call, such as one caused by the disabling below, returns at
    // once instead of lowering the depths twice.
    const auto target = std::exchange(dragObj, nullptr);
    if (!target) return;
    onDragEnd.Raise();

    // Disabling the DragObject makes it let go, if it hasn't yet.
    if (const auto drag = object()->Get<Engine::DragObject>(); drag && drag->isDragging()) {
        drag->enabled(false);
        drag->enabled(true);
    }
    // The parent comes before the position, since lastPos is local to it.
    if (lastParent && target->parent() != lastParent) target->parent(lastParent);
    target->transform().localPosition(lastPos);
    ChangeDepths(*target, -depthChange);
}

} // namespace Varnick::Tools
