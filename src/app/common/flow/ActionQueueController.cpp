/*
 * Queues actions and starts the next one when the previous reports its end through `CallAction`.
 * While locked, actions are still accepted but wait for `Unlock`.
 */
#include "app/common/flow/ActionQueueController.h"

#include "engine/scene/Stage.h"

#include <utility>

namespace GameCore {

ActionQueueController& ActionQueueController::Inst() {
    static Engine::Handle<ActionQueueController> instance;
    if (!instance)
        instance = Engine::Stage::Current().root()->Create("ActionQueue")->Add<ActionQueueController>();
    return *instance;
}

void ActionQueueController::AddAction(std::function<void()> action) {
    pendingActions.push(std::move(action));
    if (!hasActive) CallAction();
}

void ActionQueueController::CallAction() {
    hasActive = !locked && !pendingActions.empty();
    if (!hasActive) return;
    // Taken off the queue before it runs, since the action may itself add actions or call
    // `CallAction`, which would otherwise find it at the front again.
    const auto action = std::move(pendingActions.front());
    pendingActions.pop();
    action();
}

void ActionQueueController::Unlock() {
    if (std::exchange(locked, false) && !pendingActions.empty()) CallAction();
}

} // namespace GameCore
