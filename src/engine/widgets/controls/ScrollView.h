#pragma once

#include "engine/widgets/controls/Slider.h"

namespace Engine {

/// Moves `content` within the clipping Panel on its object: by dragging anywhere in it, also on a button,
/// with momentum, and by the mouse wheel. The extent of the content is its widget, or else all widgets below
/// it.
class ScrollView final : public Layout, public PointerListener {
public:
    static const FieldTable fields;

    /// From 0 at the top or left to 1 at the other end.
    float value() const { return range > 0 ? offset / range : 0; }
    void value(float v) { Set(v, Notify::Yes); }
    void Set(float v, Notify notify);
    void ResetPosition() { value(0); }

    void Reposition() override;

    bool isHorizontal = false;
    Handle<SceneObject> content;
    Handle<ScrollBar> scrollBar;
    Padding padding;
    Handlers<float> onChange;

    void OnPress(const PointerEventData&) override { speed = 0; }
    void OnDragStart(const PointerEventData&) override;
    void OnDrag(const PointerEventData& data) override;
    void OnDragEnd(const PointerEventData&) override { isDragged = false; }
    void OnScroll(float notches) override;
    bool takesDrags() const override { return true; }
    bool takesScrolling() const override { return true; }

private:
    void onCreate() override;
    void onLateFrame() override;
    void onDisable() override;
    bool needsFrames() const override { return true; }

    /// In the space of this object.
    Rect ContentBounds() const;
    void ScrollTo(float target, Notify notify);
    void FollowBar(float v) { value(v); }

    float offset = 0; // in units, from 0 to `range`
    float range = 0;
    float speed = 0;
    float draggedInFrame = 0;
    bool isDragged = false;
};

} // namespace Engine
