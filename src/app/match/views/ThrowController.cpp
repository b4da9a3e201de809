/*
 * Answers the thrower's throw stream with a sound at this object and a flying item.
 */
#include "app/match/views/ThrowController.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/effects/FlyingObject.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

ThrowController::ThrowController(Data::PlayerObject& thrower) {
    const auto launch = [this](const Data::ThrowInfo& info) {
        // Tested at the throw, not at the subscription, because the listener stays connected until
        // onDestroy.
        if (!works()) return;
        AudioManager::PlayIn3D(AudioList::GameItemThrow, object());
        FlyingObject::Create(info);
    };
    thrower.throwStream.Listen(launch).AddTo(tails);
}

} // namespace GameCore
