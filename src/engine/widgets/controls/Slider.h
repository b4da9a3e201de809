#pragma once

#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/input/PointerListener.h"

namespace Engine {

/// A bar whose value follows the pointer.
class Slider : public ProgressBar, public PointerListener {
public:
    static const FieldTable fields;

    void OnPress(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    bool takesDrags() const override { return true; }

private:
    void onCreate() override;
    Vector2 LocalPoint(const PointerEventData& data) const;

    Vector2 grip; // from the thumb's centre to where it was grabbed
};

/// A slider whose thumb is as long as the visible share of a list. It is invisible while all of that shows.
class ScrollBar final : public Slider {
public:
    static const FieldTable fields;

    void Reposition() override;

    float barSize = 1;
};

} // namespace Engine
