/*
 * Detects a release by swapping the key's present state into `isHeld` and comparing it with the
 * state at the previous call.
 */
#include "app/common/testers/DebugKey.h"

#include "app/common/flow/ActionManager.h"
#include "engine/scene/Input.h"

#include <utility>

namespace GameCore::UI {

bool DebugKey::WasReleased() {
    const bool wasHeld = std::exchange(isHeld, Engine::Input::Current().isHeld(Engine::Key::A));
    return wasHeld && !isHeld && !ActionManager::isReleaseVersion();
}

} // namespace GameCore::UI
