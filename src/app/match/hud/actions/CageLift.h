#pragma once

#include "app/common/kit/layout/UIFollowTarget.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

/// Lifts a widget that follows the player over the bars while the player is in a cage.
inline Subscription
BindCageLift(const Engine::Handle<UIFollowTarget>& follower, const Data::PlayerObject& player) {
    return player.isLocked->Bind([follower](bool isLocked) {
        follower->offsetPosition = {0, isLocked ? 100.f : 0.f, 0};
    });
}

} // namespace GameCore::UI
