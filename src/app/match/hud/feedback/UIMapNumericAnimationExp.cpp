/*
 * Launches a gain of experience as a floating text, with the colour and size that its fields hold.
 */
#include "app/match/hud/feedback/UIMapNumericAnimationExp.h"

#include "app/match/hud/feedback/FloatingTexts.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {
namespace {

// As high as the HitOffset of UIMapNumericAnimationHit but 40 to the side, so the two do not start
// at the same point.
constexpr Engine::Vector3 ExpOffset{-40, 210, 0};

} // namespace

// clang-format off
const Engine::FieldTable UIMapNumericAnimationExp::fields =
    Engine::Describe<UIMapNumericAnimationExp>("UIMapNumericAnimationExp")
    .Field("floatingTexts", &UIMapNumericAnimationExp::floatingTexts)
    .Field("color", &UIMapNumericAnimationExp::color)
    .Field("fontSize", &UIMapNumericAnimationExp::fontSize);
// clang-format on

void UIMapNumericAnimationExp::Init(int value) {
    // A gain of 25 reads "+25".
    if (value >= 1) floatingTexts->Launch("+" + std::to_string(value), fontSize, color, ExpOffset);
}

} // namespace GameCore::UI
