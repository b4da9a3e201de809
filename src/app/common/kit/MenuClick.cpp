/*
 * Wires menu buttons to their sound and action, and answers refused taps with an error sound and a
 * speech bubble.
 */
#include "app/common/kit/MenuClick.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "engine/widgets/Button.h"

namespace GameCore::UI {

void OnMenuClick(const Engine::Handle<Engine::Button>& button, std::function<void()> action) {
    // The handler is added to those already on the button, so wiring the same button twice runs
    // both actions on one click.
    button->onClick.Add([action = std::move(action)] {
        AudioManager::Play(AudioList::MenuClick);
        action();
    });
}

void OnTesterClick(const Engine::Handle<Engine::Button>& button, std::function<void()> action) {
    OnMenuClick(button, [action = std::move(action)] {
        // The build is checked at each click, inside the wrapped action, so a release build still
        // plays the click sound.
        if (!ActionManager::isReleaseVersion()) action();
    });
}

void RefuseMenuClick(
    const Engine::Handle<Engine::SceneObject>& control, std::string reason, Engine::Vector3 offset) {
    AudioManager::Play(AudioList::MenuClickError);
    TooltipManager::Instance()->SetSpeachText(
        control, std::move(reason), BubbleDir::Up_HorizontalAuto, offset);
}

} // namespace GameCore::UI
