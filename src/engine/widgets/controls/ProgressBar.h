#pragma once

#include "engine/widgets/Image.h"
#include "engine/widgets/layout/Layout.h"

namespace Engine {

enum class Notify { No, Yes };

/// Shows a value from 0 to 1 by the fill of `foreground`, and by the place of `thumb` along the widget.
class ProgressBar : public Layout {
public:
    static const FieldTable fields;

    float value() const { return current; }
    void value(float v) { Set(v, Notify::Yes); }
    /// Clamps the value. Only a real change is notified.
    void Set(float v, Notify notify);

    void Reposition() override;

    Handle<Image> foreground;
    Handle<Widget> thumb;
    Handlers<float> onChange;

protected:
    /// Where the thumb's centre lies at 0 and at 1, in the object's own space. A widget that is higher than
    /// wide runs from top to bottom.
    std::pair<Vector2, Vector2> Travel() const;
    bool isVertical() const { return widget().height() > widget().width(); }

private:
    float current = 0;
};

} // namespace Engine
