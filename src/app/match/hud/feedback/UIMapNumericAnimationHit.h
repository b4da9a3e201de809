#pragma once

#include "app/match/hud/HudPart.h"

#include <string>

namespace GameCore::UI {

class FloatingTexts;

/// The outcome of a hit, over the local character.
class UIMapNumericAnimationHit final : public HudPart<UIMapNumericAnimationHit> {
public:
    static const Engine::FieldTable fields;

    /// A good one is larger. An empty text shows nothing.
    void Init(std::string text, bool good);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<FloatingTexts> floatingTexts;
};

} // namespace GameCore::UI
