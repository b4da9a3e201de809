/*
 * Launches a floating text with a random offset, and derives its colour and its plus sign from
 * whether the outcome is good.
 */
#include "app/match/hud/feedback/UIMapNumericAnimation.h"

#include "app/match/hud/feedback/FloatingTexts.h"
#include "engine/scene/templates/Describe.h"
#include "tools/Extensions.h"

namespace GameCore::UI {

namespace {

/// Returns a random number from -0.5 to 0.5.
float Scatter() { return 0.5f - static_cast<float>(Tools::Extensions::SharedRandom().NextDouble()); }

} // namespace

// clang-format off
const Engine::FieldTable UIMapNumericAnimation::fields =
    Engine::Describe<UIMapNumericAnimation>("UIMapNumericAnimation")
    .Field("floatingTexts", &UIMapNumericAnimation::floatingTexts);
// clang-format on

void UIMapNumericAnimation::Init(
    std::string text,
    float fontSize,
    const Engine::Handle<Engine::SceneObject>& target,
    bool good,
    bool plain) {
    // Being plain drops only the sign; the colour below still follows the outcome.
    if (good && !plain) text = "+" + text;
    // The x lies between -50 and 50 and the y between 75 and 125. Draws of 0.2 and -0.4 give 20
    // and 80.
    const Engine::Vector3 offset{100 * Scatter(), 100 + 50 * Scatter(), 0};
    floatingTexts->Launch(std::move(text), fontSize, floatingTexts->ColorOf(good), offset, target);
}

} // namespace GameCore::UI
