/*
 * Detects the change of the debug key from held to released by comparing with the previous call,
 * so it has to be polled every frame. In a release version the answer is false.
 */
#include "app/ui/kit/DebugKey.h"

#include "app/client/flow/ActionManager.h"
#include "engine/scene/Input.h"

#include <utility>

namespace GameCore::UI {

bool DebugKey::WasReleased() {
    const bool wasHeld = std::exchange(isHeld, Engine::Input::Current().isHeld(Engine::Key::A));
    return wasHeld && !isHeld && !ActionManager::isReleaseVersion();
}

} // namespace GameCore::UI
