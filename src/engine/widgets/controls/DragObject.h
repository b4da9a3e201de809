#pragma once

#include "engine/widgets/Handlers.h"
#include "engine/widgets/input/PointerListener.h"
#include "engine/widgets/layout/Anchors.h"

#include <optional>

namespace Engine {

/// Moves `target` with the finger that drags this object, and puts it back when the drag ends or the
/// component stops working. Drags that it doesn't take go to the scroll view around it.
class DragObject final : public Component, public PointerListener {
public:
    static const FieldTable fields;

    bool isDragging() const { return drag.has_value(); }
    /// Where in the world the finger of the latest drag is; in `onDragStart`, where it was pressed.
    /// The target may be elsewhere, if another finger drags it too.
    Vector3 fingerAt() const { return fingerPoint; }

    Handle<SceneObject> target; ///< by default the object itself
    /// It doesn't take a drag that starts within so many degrees of straight up or down.
    float scrollAngle = 0;
    Handlers<> onDragStart;
    /// Notified while the target still lies where it was dropped.
    Handlers<> onDragEnd;
    /// Whether the last drag was cut off, by a hidden screen or by the system: the player dropped nothing.
    bool wasCutOff() const { return isCutOff; }

    void OnDragStart(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    void OnDragEnd(const PointerEventData& data) override;
    bool takesDrags() const override { return isDragging(); }

private:
    struct Drag {
        int finger;
        Vector3 home;
        Anchors anchors; ///< suspended meanwhile
    };

    void onCreate() override;
    void onDisable() override { Drop(true); }
    bool needsFrames() const override { return false; }

    bool Scrolls(Vector3 movement) const;
    void Drop(bool cutOff);

    std::optional<Drag> drag;
    Vector3 fingerPoint;
    bool isCutOff = false;
};

} // namespace Engine
