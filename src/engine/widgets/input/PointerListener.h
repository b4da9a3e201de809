#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/core/math/Vector3.h"

namespace Engine {

/// What a pointer did: a finger, or the mouse.
struct PointerEventData {
    int pointer = 0;      ///< the finger; the mouse is 0
    Vector2 position{};   ///< on the screen, in pixels
    Vector3 world{};      ///< the same point in the world of the widgets
    Vector3 worldDelta{}; ///< how far it has moved since the previous drag event, or since the press
    /// For the end of a drag and a release: whether the system ended the touch.
    bool isCanceled = false;
};

/// A component that also derives from this receives, while it works, the pointer events of its object. The
/// object needs a TouchArea. After a press, all events of that finger go to the pressed object, in this
/// order.
class PointerListener {
public:
    virtual ~PointerListener() = default;

    virtual void OnPress(const PointerEventData&) {}
    virtual void OnDragStart(const PointerEventData&) {}
    virtual void OnDrag(const PointerEventData&) {}
    virtual void OnDragEnd(const PointerEventData&) {}
    virtual void OnRelease(const PointerEventData&) {}
    /// Follows a release over the object, unless a listener has taken the drag, the touch was cancelled, or
    /// another object has covered this one since the press.
    virtual void OnClick(const PointerEventData&) {}

    virtual void OnHover(bool /*isOver*/) {}
    /// In notches of the mouse wheel; positive is up.
    virtual void OnScroll(float /*notches*/) {}

    /// Whether this listener uses drags. Unless a listener on the pressed object does, they also go to the
    /// nearest ancestor that has one, so dragging a button in a list scrolls the list. The pressed object is
    /// asked after its `OnDragStart`, and so may decide by the first movement.
    virtual bool takesDrags() const { return false; }
    /// The same for the mouse wheel.
    virtual bool takesScrolling() const { return false; }
};

} // namespace Engine
