/*
 * Launches the text of a hit from a fixed offset, with both size and colour chosen by whether the
 * hit is good.
 */
#include "app/match/hud/feedback/UIMapNumericAnimationHit.h"

#include "app/match/hud/feedback/FloatingTexts.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {
namespace {

// There is no scatter as in UIMapNumericAnimation, so successive hits start at the same point.
constexpr Engine::Vector3 HitOffset{0, 210, 0};
constexpr float GoodHitFontSize = 100;
constexpr float BadHitFontSize = 75;

} // namespace

// clang-format off
const Engine::FieldTable UIMapNumericAnimationHit::fields =
    Engine::Describe<UIMapNumericAnimationHit>("UIMapNumericAnimationHit")
    .Field("floatingTexts", &UIMapNumericAnimationHit::floatingTexts);
// clang-format on

void UIMapNumericAnimationHit::Init(std::string text, bool good) {
    if (text.empty()) return;
    const float fontSize = good ? GoodHitFontSize : BadHitFontSize;
    // The text goes on unchanged, so a sign must already be part of it.
    floatingTexts->Launch(std::move(text), fontSize, floatingTexts->ColorOf(good), HitOffset);
}

} // namespace GameCore::UI
