#pragma once

#include "app/ui/hud/HudPart.h"

#include <string>

namespace GameCore::UI {

class FloatingTexts;

/// The outcome of an attempt, over the local character. Its place varies, so that several stay legible.
class UIMapNumericAnimation final : public HudPart<UIMapNumericAnimation> {
public:
    static const Engine::FieldTable fields;

    void Init(std::string text, float fontSize, bool good);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<FloatingTexts> floatingTexts;
};

} // namespace GameCore::UI
