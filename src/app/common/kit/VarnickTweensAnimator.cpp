/*
 * Starts tweeners from either end, or puts them at one end without playing. Empty handles are
 * skipped.
 */
#include "app/common/kit/VarnickTweensAnimator.h"

namespace Varnick::Tools::VarnickTweensAnimator {

void PlayFormStart(const Engine::Handle<Engine::Tweener>& tweener) {
    if (!tweener) return;
    tweener->ResetToBeginning();
    tweener->PlayForward();
}

void PlayFormEnd(const Engine::Handle<Engine::Tweener>& tweener) {
    if (!tweener) return;
    tweener->factor = 1;
    // Shows the end value at once, before the reverse play moves away from it.
    tweener->Sample(1);
    tweener->PlayReverse();
}

void SetNull(const Engine::Handle<Engine::Tweener>& tweener) {
    if (!tweener) return;
    tweener->ResetToBeginning();
    tweener->enabled(false);
}

void SetFinish(const Engine::Handle<Engine::Tweener>& tweener) {
    // Stops the tweener first, so that nothing moves it off the end value sampled next.
    SetNull(tweener);
    if (tweener) tweener->Sample(1);
}

} // namespace Varnick::Tools::VarnickTweensAnimator
