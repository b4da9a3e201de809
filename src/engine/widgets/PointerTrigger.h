#pragma once

#include "engine/widgets/Handlers.h"
#include "engine/widgets/input/PointerListener.h"

namespace Engine {

enum class PointerEventKind { Down = 2, Up = 3 };

/// Passes on the presses and releases of its object, for code that isn't a PointerListener itself.
class PointerTrigger final : public Component, public PointerListener {
public:
    static const FieldTable fields;

    Handlers<PointerEventData>& on(PointerEventKind kind) {
        return kind == PointerEventKind::Down ? down : up;
    }

    void OnPress(const PointerEventData& data) override { down.Raise(data); }
    void OnRelease(const PointerEventData& data) override { up.Raise(data); }

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    Handlers<PointerEventData> down;
    Handlers<PointerEventData> up;
};

} // namespace Engine
