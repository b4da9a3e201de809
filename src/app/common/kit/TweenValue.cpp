/*
 * Writes a running whole number to the label as the tween advances. Apply turns progress into a
 * number, and value stores and shows it.
 */
#include "app/common/kit/TweenValue.h"

#include "engine/core/math/Numbers.h"
#include "engine/core/text/ParseInteger.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable TweenValue::fields = Engine::Describe<TweenValue>("TweenValue")
    .Extends(Tweener::fields)
    .Field("from", &TweenValue::from)
    .Field("to", &TweenValue::to)
    .Field("isShowPlus", &TweenValue::isShowPlus);
// clang-format on

void TweenValue::value(int v) {
    // Stored before the label is looked up, so the count is right even on an object without a
    // label.
    currentValue = v;
    if (const auto label = object()->Get<Engine::TextLabel>())
        label->text((isShowPlus && v > 0 ? "+" : "") + std::to_string(v));
}

int TweenValue::TryParseValue() const {
    const auto label = object()->Get<Engine::TextLabel>();
    std::string_view text = label ? label->text() : std::string_view{};
    // Strips the plus that value may have written: "+15" gives 15.
    if (text.starts_with('+')) text.remove_prefix(1);
    return Engine::ParseInteger<int>(text).value_or(0);
}

// From 10 to 15, progress 0.5 gives 12.5, shown as 12. The clamp keeps a curve that overshoots
// from counting past either end.
void TweenValue::Apply(float progress) {
    // In double precision, so that a large amount ends on its exact value.
    value(Engine::Truncate(from + double(Engine::Mathf::Clamp01(progress)) * (double(to) - from)));
}

} // namespace GameCore::UI
