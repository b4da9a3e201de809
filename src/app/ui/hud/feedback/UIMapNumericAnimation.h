#pragma once

#include "app/ui/hud/HudPart.h"
#include "engine/core/Color.h"
#include "engine/core/Random.h"

#include <string>

namespace Engine {
class TextLabel;
}

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::UI {

/// Texts that rise from the local character and fade. Without that character nothing is shown.
class UIMapNumericAnimation final : public HudPart<UIMapNumericAnimation> {
public:
    static const Engine::FieldTable fields;

    /// The outcome of an attempt. Its place varies, so that several in a row stay legible.
    void ShowResult(std::string text, bool good);
    /// The outcome of a hit; a good one is larger.
    void ShowHit(std::string text, bool good);
    /// Shows nothing for less than 1.
    void ShowExp(int value);

private:
    bool needsFrames() const override { return false; }

    void Launch(std::string text, float fontSize, Engine::Color color, Engine::Vector3 offset);
    /// From -0.5 to 0.5.
    float Scatter();

    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
    Engine::Color colorGood, colorBad, colorExp;
    Engine::Random random;
};

} // namespace GameCore::UI
