#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/input/PointerListener.h"

#include <optional>

namespace Varnick::Tools {

/// Shows an item's description while a finger rests on the object.
class VarnickLongPress final : public Engine::Component, public Engine::PointerListener {
public:
    static const Engine::FieldTable fields;

    int itemId = -1; ///< negative for none

    void OnPress(const Engine::PointerEventData& data) override;
    void OnRelease(const Engine::PointerEventData& data) override;

private:
    struct Hold {
        int fingerId;
        Engine::Vector3 pressFingerPosition;
        float timer;
    };

    void onCreate() override;
    void onFrame() override;
    void onDisable() override { Drop(); }

    /// None if the finger has left or moved too far.
    std::optional<Engine::Vector3> restingFinger() const;
    void Drop();

    float longPressTimerValue = 0.25f;
    std::optional<Hold> hold;
};

} // namespace Varnick::Tools
