/*
 * Keeps an on/off state and shows it through the mark and the widget's look. Clicks and code both
 * go through `isOn`, which updates the siblings, then the display, then notifies. A template
 * writes `on` directly, so onCreate shows the initial state without a notification.
 */
#include "engine/widgets/Toggle.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/input/TouchArea.h"

namespace Engine {

// clang-format off
const FieldTable Toggle::fields = Describe<Toggle>("Toggle")
    .Field("isOn", &Toggle::on)
    .Field("isExclusive", &Toggle::isExclusive)
    .Optional("mark", &Toggle::mark)
    .Field<Gradient>("offFace", [](Toggle& toggle, Gradient v) { toggle.offLook.face = v; })
    .Field<Stroke>("offBorder", [](Toggle& toggle, Stroke v) { toggle.offLook.border = v; })
    .Field<Color>("offInk", [](Toggle& toggle, Color v) { toggle.offLook.ink = v; });
// clang-format on

void Toggle::isOn(bool v) {
    // Besides sparing needless events, this ends the calls between siblings: one that is switched
    // off never switches others.
    if (std::exchange(on, v) == v) return;
    // The siblings change first, so their handlers hear `false` before this toggle's hear `true`.
    if (on && isExclusive) SwitchSiblingsOff();
    ShowState();
    // Comes last, so that handlers find the new state and look in place.
    onValueChanged.Raise(v);
}

void Toggle::onCreate() {
    TouchArea::Require(*object());
    ShowState();
}

void Toggle::ShowState() {
    if (mark) mark->active(on);
    // Replaces the look as a whole, so changes made to it elsewhere are lost when the state is
    // shown again.
    if (const auto widget = object()->Get<Widget>()) widget->look = on ? Look{} : offLook;
}

void Toggle::SwitchSiblingsOff() {
    if (!object()->parent()) return;
    for (const auto& sibling : object()->parent()->children()) {
        const auto other = sibling->Get<Toggle>();
        // Only exclusive toggles form a group; a plain check box under the same parent keeps its
        // state.
        if (other && other.get() != this && other->isExclusive) other->isOn(false);
    }
}

} // namespace Engine
