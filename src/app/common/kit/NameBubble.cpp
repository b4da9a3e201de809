/*
 * Keeps a name tag on its target and hides it when the target goes. InitBubble sets it up and
 * shows it, and UIFollowTarget on the same object holds the target that onFrame watches.
 */
#include "app/common/kit/NameBubble.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/kit/layout/UIFollowTarget.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable NameBubble::fields = Engine::Describe<NameBubble>("NameBubble")
    .Requires(UIFollowTarget::fields)
    .Field("label", &NameBubble::label)
    .Field("colorTweens", &NameBubble::colorTweens)
    .Field("startColor", &NameBubble::startColor)
    .Field("disableColor", &NameBubble::disableColor);
// clang-format on

void NameBubble::InitBubble(std::string name, const Engine::Handle<Engine::SceneObject>& target) {
    label->text(std::move(name));
    SetTarget(target);
    // Equal ends put the tag at its plain start colour, replacing a colour left by an earlier
    // DisableName.
    SetColor(startColor, startColor);
    object()->active(true);
}

void NameBubble::onFrame() {
    const auto& target = object()->Get<UIFollowTarget>()->target;
    // Hides the tag both when the target is gone and when it or a parent is inactive.
    if (!target || !target->activeInTree()) object()->active(false);
}

void NameBubble::SetTarget(const Engine::Handle<Engine::SceneObject>& target) {
    object()->Get<UIFollowTarget>()->target = target;
}

void NameBubble::SetColor(Engine::Color from, Engine::Color to) {
    for (const auto& tween : colorTweens) {
        tween->from = from;
        tween->to = to;
    }
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(colorTweens);
}

// Fades from the colour that the last SetColor aimed at, so there must be at least one tween.
void NameBubble::DisableName() { SetColor(colorTweens.front()->to, disableColor); }

} // namespace GameCore::UI
