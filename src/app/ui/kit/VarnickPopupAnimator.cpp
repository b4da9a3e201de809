/*
 * Decides once, at creation, whether the object needs default tweens, and plays the tweens from
 * their start each time the object is enabled.
 */
#include "app/ui/kit/VarnickPopupAnimator.h"

#include "app/ui/kit/VarnickTweensAnimator.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"

namespace Varnick::Tools {
namespace {

constexpr float PopupOpeningSeconds = 0.2f;
constexpr float PopupOpeningScale = 0.92f;

} // namespace

const Engine::FieldTable VarnickPopupAnimator::fields =
    Engine::Describe<VarnickPopupAnimator>("VarnickPopupAnimator");

void VarnickPopupAnimator::onCreate() {
    // One tween of its own is enough to keep the defaults away, so an object with just a fade
    // isn't scaled as well.
    if (object()->Get<Engine::TweenScale>() || object()->Get<Engine::TweenAlpha>()) return;
    const auto scale = object()->Add<Engine::TweenScale>();
    // Opens from 92 percent of the size; EaseOutBack overshoots a little before it settles.
    scale->from = Engine::Vector3::One * PopupOpeningScale;
    scale->duration = PopupOpeningSeconds;
    scale->curve = Engine::Curve::EaseOutBack();

    const auto alpha = object()->Add<Engine::TweenAlpha>();
    alpha->duration = PopupOpeningSeconds;
    alpha->curve = Engine::Curve::EaseOut();
}

void VarnickPopupAnimator::onEnable() {
    // An object that brought just one of the tweens has no other, so PlayFormStart has to accept
    // an empty handle.
    VarnickTweensAnimator::PlayFormStart(object()->Get<Engine::TweenScale>());
    VarnickTweensAnimator::PlayFormStart(object()->Get<Engine::TweenAlpha>());
}

} // namespace Varnick::Tools
