#pragma once

#include "engine/core/Handle.h"
#include "reactive/detail/Subscription.h"
#include "reactive/fwd.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

/// Shows the seconds as a cooldown, such as "2h 14m", and hides the label once they have run out.
Subscription ShowCooldown(const Engine::Handle<Engine::TextLabel>& label, const ICell<int>& seconds);

} // namespace GameCore::UI
