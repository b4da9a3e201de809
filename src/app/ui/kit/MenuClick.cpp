/*
 * Adds a handler that wraps the action. Calling it twice for one button adds a second handler, and
 * doesn't replace the first.
 */
#include "app/ui/kit/MenuClick.h"

#include "app/client/audio/AudioManager.h"
#include "engine/widgets/Button.h"

namespace GameCore::UI {

void OnMenuClick(const Engine::Handle<Engine::Button>& button, std::function<void()> action) {
    button->onClick.Add([action = std::move(action)] {
        // Played first, so that the click is heard even if the action closes the screen.
        AudioManager::Play(AudioList::MenuClick);
        action();
    });
}

} // namespace GameCore::UI
