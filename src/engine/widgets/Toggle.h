#pragma once

#include "engine/widgets/Handlers.h"
#include "engine/widgets/drawing/RoundedShape.h"
#include "engine/widgets/input/PointerListener.h"

namespace Engine {

/// A check box or a tab. While it is off, the widget on its object has `offLook`, and `mark` is hidden.
class Toggle final : public Component, public PointerListener {
public:
    static const FieldTable fields;

    bool isOn() const { return on; }
    void isOn(bool v);

    /// As for tabs: a click only switches it on, and that switches the siblings' toggles off.
    bool isExclusive = false;
    Look offLook;
    Handle<SceneObject> mark;
    /// Notified of every real change, also of one made by code.
    Handlers<bool> onValueChanged;

    void OnClick(const PointerEventData&) override { isOn(isExclusive || !on); }

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void ShowState();
    void SwitchSiblingsOff();

    bool on = false;
};

} // namespace Engine
