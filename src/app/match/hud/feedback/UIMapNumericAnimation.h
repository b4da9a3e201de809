#pragma once

#include "app/match/hud/HudPart.h"

#include <string>

namespace GameCore::UI {

class FloatingTexts;

/// The outcome of an attempt, over a part of the HUD or the local character. Its place varies, so that
/// several stay legible.
class UIMapNumericAnimation final : public HudPart<UIMapNumericAnimation> {
public:
    static const Engine::FieldTable fields;

    /// Without a target, the text is over the local character. A good one gets a plus sign unless it is
    /// plain.
    void Init(
        std::string text,
        float fontSize,
        const Engine::Handle<Engine::SceneObject>& target,
        bool good,
        bool plain = false);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<FloatingTexts> floatingTexts;
};

} // namespace GameCore::UI
