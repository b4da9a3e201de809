#pragma once

#include "app/match/hud/HudPart.h"
#include "engine/core/math/Color.h"

namespace GameCore::UI {

class FloatingTexts;

/// Gains of experience, over the local character.
class UIMapNumericAnimationExp final : public HudPart<UIMapNumericAnimationExp> {
public:
    static const Engine::FieldTable fields;

    /// Shows nothing for less than 1.
    void Init(int value);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<FloatingTexts> floatingTexts;
    Engine::Color color;
    float fontSize = 0;
};

} // namespace GameCore::UI
