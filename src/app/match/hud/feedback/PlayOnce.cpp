/*
 * Restarts the tweeners of a pooled object and lets the end of its fade switch the object off.
 */
#include "app/match/hud/feedback/PlayOnce.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

void PlayOnce(const Engine::Handle<Engine::SceneObject>& pooled) {
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(pooled->FindAll<Engine::Tweener>());
    auto& onFaded = pooled->Get<Engine::TweenAlpha>()->onFinished;
    // A reused object still carries the handler of its last run, and handlers would pile up
    // without this.
    onFaded.Clear();
    onFaded.Add([pooled] { pooled->active(false); });
}

} // namespace GameCore::UI
