#pragma once

#include "engine/core/math/Color.h"
#include "engine/widgets/tweens/Tweener.h"

namespace Engine {

/// Fades the widget on its object, with its descendants.
class TweenAlpha final : public Tween<float> {
public:
    static const FieldTable fields;
    TweenAlpha() : Tween(0, 1) {}
    float value() const override;
    void value(float v) override;
};

/// Colours the widget on its object.
class TweenColor final : public Tween<Color> {
public:
    static const FieldTable fields;
    TweenColor() : Tween(Color::White, Color::White) {}
    Color value() const override;
    void value(Color v) override;
};

/// Fills the Image on its object.
class TweenFill final : public Tween<float> {
public:
    static const FieldTable fields;
    TweenFill() : Tween(0, 1) {}
    float value() const override;
    void value(float v) override;
};

/// Fades the shadow or glow of the Image on its object.
class TweenShadow final : public Tween<float> {
public:
    static const FieldTable fields;
    TweenShadow() : Tween(0, 1) {}
    float value() const override;
    void value(float v) override;
};

/// Fades the shadow or outline of the label on its object.
class TweenOutline final : public Tween<float> {
public:
    static const FieldTable fields;
    TweenOutline() : Tween(0, 1) {}
    float value() const override;
    void value(float v) override;
    float alpha() const { return value(); }
    void alpha(float v) { value(v); }

private:
    void Apply(float progress) override { Tween::Apply(Mathf::Clamp01(progress)); }
};

class TweenScale final : public Tween<Vector3> {
public:
    static const FieldTable fields;
    TweenScale() : Tween(Vector3::One, Vector3::One) {}
    Vector3 value() const override;
    void value(Vector3 v) override;
};

/// Local positions. Anchors and layouts overrule it: tween a child of the object that they place.
class TweenPosition final : public Tween<Vector3> {
public:
    static const FieldTable fields;
    TweenPosition() : Tween({}, {}) {}
    Vector3 value() const override;
    void value(Vector3 v) override;
};

/// Local Euler angles, so that it can turn further than half a circle.
class TweenRotation final : public Tween<Vector3> {
public:
    static const FieldTable fields;
    TweenRotation() : Tween({}, {}) {}
    Vector3 value() const override;
    void value(Vector3 v) override;
};

} // namespace Engine
