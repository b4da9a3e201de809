/*
 * Plays the object's tweens in reverse and destroys it when the first one finishes, or when it is
 * disabled meanwhile.
 */
#include "app/common/popups/dialogs/ClosesBackwards.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweener.h"

namespace GameCore::UI {

const Engine::FieldTable ClosesBackwards::fields = Engine::Describe<ClosesBackwards>("ClosesBackwards");

void ClosesBackwards::Play() {
    // Later calls return here, so the callback is added only once.
    if (std::exchange(plays, true)) return;
    const auto opening = object()->GetAll<Engine::Tweener>();
    for (const auto& tween : opening) tween->PlayReverse();
    opening.front()->onFinished.Add([this] { object()->Destroy(); });
}

void ClosesBackwards::onDisable() {
    if (plays) object()->Destroy();
}

} // namespace GameCore::UI
