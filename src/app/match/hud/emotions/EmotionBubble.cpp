/*
 * Shows one coloured text at a target for a limited time. InitBubble sets the look, the target and
 * the time together, so that a reused bubble keeps nothing from its last showing; onFrame then
 * counts down and switches the object off.
 */
#include "app/match/hud/emotions/EmotionBubble.h"

#include "app/common/kit/layout/UIFollowTarget.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable EmotionBubble::fields = Engine::Describe<EmotionBubble>("EmotionBubble")
    .Field("bubble", &EmotionBubble::bubble)
    .Field("tail", &EmotionBubble::tail)
    .Field("label", &EmotionBubble::label)
    .Field("followTarget", &EmotionBubble::followTarget);
// clang-format on

void EmotionBubble::InitBubble(
    Engine::Color color, std::string term, float seconds, const Engine::Handle<Engine::SceneObject>& target) {
    // The tail is a separate widget and must match the body.
    bubble->color = tail->color = color;
    label->term(std::move(term));
    followTarget->target = target;
    timeLeft = seconds;
}

void EmotionBubble::onFrame() {
    timeLeft -= clock().frameTime();
    if (timeLeft <= 0) object()->active(false);
}

} // namespace GameCore::UI
