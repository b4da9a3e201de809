/*
 * Connects each kind of tween to the property that it animates, on the object it belongs to.
 * Tweener calls the setter with each interpolated value, while the getter serves to take `from` or
 * `to` from the current state. Nothing is cached, so a change made elsewhere is seen by the next
 * read and overwritten by the next write.
 */
#include "engine/widgets/tweens/Tweens.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace Engine {
namespace {

template <class T>
T& WidgetOf(const Tweener& tweener) {
    // The object must carry a widget of type T, as the result is dereferenced at once.
    return *References::As<T>(tweener.object());
}

template <class T>
Describe<T> DescribeTween(std::string name) {
    // Adds the two end values to the fields that all tweens share.
    return Describe<T>(std::move(name)).Extends(Tweener::fields).Field("from", &T::from).Field("to", &T::to);
}

} // namespace

const FieldTable TweenAlpha::fields = DescribeTween<TweenAlpha>("TweenAlpha");
float TweenAlpha::value() const { return WidgetOf<Widget>(*this).alpha(); }
void TweenAlpha::value(float v) { WidgetOf<Widget>(*this).alpha(v); }

const FieldTable TweenColor::fields = DescribeTween<TweenColor>("TweenColor");
Color TweenColor::value() const { return WidgetOf<Widget>(*this).color; }
// Replaces the whole colour, its alpha included.
void TweenColor::value(Color v) { WidgetOf<Widget>(*this).color = v; }

const FieldTable TweenFill::fields = DescribeTween<TweenFill>("TweenFill");
float TweenFill::value() const { return WidgetOf<Image>(*this).fillAmount; }
// A curve may overshoot: from 0 to 1, a progress of 1.1 still fills just 1.
void TweenFill::value(float v) { WidgetOf<Image>(*this).fillAmount = Mathf::Clamp01(v); }

const FieldTable TweenShadow::fields = DescribeTween<TweenShadow>("TweenShadow");
float TweenShadow::value() const { return WidgetOf<Image>(*this).shape().shadow.color.a; }
// Fades the shadow only; its red, green and blue stay as they are.
void TweenShadow::value(float v) { WidgetOf<Image>(*this).shape().shadow.color.a = v; }

const FieldTable TweenOutline::fields = DescribeTween<TweenOutline>("TweenOutline");
float TweenOutline::value() const { return WidgetOf<TextLabel>(*this).effectColor.a; }
void TweenOutline::value(float v) { WidgetOf<TextLabel>(*this).effectColor.a = v; }

const FieldTable TweenScale::fields = DescribeTween<TweenScale>("TweenScale");
Vector3 TweenScale::value() const { return transform().localScale(); }
// This and the tweens below use the transform, so they need no widget.
void TweenScale::value(Vector3 v) { transform().localScale(v); }

const FieldTable TweenPosition::fields = DescribeTween<TweenPosition>("TweenPosition");
Vector3 TweenPosition::value() const { return transform().localPosition(); }
void TweenPosition::value(Vector3 v) { transform().localPosition(v); }

const FieldTable TweenRotation::fields = DescribeTween<TweenRotation>("TweenRotation");
Vector3 TweenRotation::value() const { return transform().localEulerAngles(); }
// The angles are interpolated as plain numbers: from 350 to 10 it turns back through 180, not on
// through 360.
void TweenRotation::value(Vector3 v) { transform().localEulerAngles(v); }

} // namespace Engine
