/*
 * Plays a popup's tweens forwards when it is enabled and backwards on Hide, then deactivates it.
 * onCreate gathers the tweens once. The first of them stands for the whole animation: its enabled
 * flag tells whether one is running, and its end triggers FinishHiding.
 */
#include "app/common/kit/VarnickPopupAnimator.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/tweens/Tweens.h"

#include <algorithm>

namespace Varnick::Tools {
namespace {

constexpr float PopupOpeningSeconds = 0.2f;
constexpr float PopupOpeningScale = 0.92f;
constexpr float DarkAlphaValue = 0.94f;

Engine::Handle<Engine::TweenAlpha> AddFading(Engine::SceneObject& object) {
    const auto alpha = object.Add<Engine::TweenAlpha>();
    alpha->duration = PopupOpeningSeconds;
    alpha->curve = Engine::Curve::EaseOut();
    return alpha;
}

} // namespace

// clang-format off
const Engine::FieldTable VarnickPopupAnimator::fields = Engine::Describe<VarnickPopupAnimator>("VarnickPopupAnimator")
    .Optional("wgtDarkAlphaBackground", &VarnickPopupAnimator::wgtDarkAlphaBackground)
    .Optional("objDeactivateOnHide", &VarnickPopupAnimator::objDeactivateOnHide)
    .Field("darkMultiplyer", &VarnickPopupAnimator::darkMultiplyer);
// clang-format on

void VarnickPopupAnimator::onCreate() {
    // The default opening is added only if both tweens are missing; an object with just one keeps
    // that one alone.
    if (!object()->Get<Engine::TweenScale>() && !object()->Get<Engine::TweenAlpha>()) AddOpening();
    // After the empty handles are erased, the object's own scale or alpha tween is in front, and
    // the other methods rely on the list not being empty.
    tweens = {object()->Get<Engine::TweenScale>(), object()->Get<Engine::TweenAlpha>()};
    std::erase(tweens, nullptr);
    // Added last, since its handle may be empty and must not become the first.
    if (wgtDarkAlphaBackground) tweens.push_back(wgtDarkAlphaBackground->object()->Get<Engine::TweenAlpha>());
}

void VarnickPopupAnimator::AddOpening() {
    const auto scale = object()->Add<Engine::TweenScale>();
    scale->from = Engine::Vector3::One * PopupOpeningScale;
    scale->duration = PopupOpeningSeconds;
    scale->curve = Engine::Curve::EaseOutBack();

    AddFading(*object());
    // The background fades in to a share of the full darkness: a multiplier of 0.5 gives 0.47.
    if (wgtDarkAlphaBackground)
        AddFading(*wgtDarkAlphaBackground->object())->to = darkMultiplyer * DarkAlphaValue;
}

void VarnickPopupAnimator::onEnable() {
    // The handler of an earlier Hide is still attached. Left there, it would hide the popup as
    // soon as it had opened.
    tweens.front()->onFinished.Remove(this, &VarnickPopupAnimator::FinishHiding);
    VarnickTweensAnimator::PlayFormStart(tweens);
}

void VarnickPopupAnimator::Hide() {
    // Also ignores a second Hide during the closing, so the handler isn't added twice.
    if (tweens.front()->enabled()) return;
    VarnickTweensAnimator::PlayFormEnd(tweens);
    tweens.front()->onFinished.Add(this, &VarnickPopupAnimator::FinishHiding);
}

void VarnickPopupAnimator::FinishHiding() {
    (objDeactivateOnHide ? objDeactivateOnHide : object())->active(false);
}

} // namespace Varnick::Tools
