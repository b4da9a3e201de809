#pragma once

#include "engine/widgets/Widget.h"

namespace Engine {

/// Draws its descendants as one layer. Its `depth` is added to that of the panels around it, so a list inside
/// a dialog stays with the dialog.
class Panel : public Widget {
public:
    static const FieldTable fields;

    /// In the object's own space.
    Rect clipRegion() const { return rect().Moved(clipOffset); }

    /// Whether descendants are invisible and untouchable outside `clipRegion`.
    bool clips = false;
    Vector2 clipOffset;

private:
    const Panel* asPanel() const override { return this; }
};

} // namespace Engine
