/*
 * Tells the queue that its action has ended when the component goes.
 */
#include "app/common/flow/EndsQueuedAction.h"

#include "app/common/flow/ActionQueueController.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable EndsQueuedAction::fields = Engine::Describe<EndsQueuedAction>("EndsQueuedAction");

// Kept from the start, because calling `Inst` in `onDestroy` could create a new queue.
void EndsQueuedAction::onCreate() { queue = &ActionQueueController::Inst(); }

void EndsQueuedAction::onDestroy() {
    if (queue) queue->CallAction();
}

} // namespace GameCore
