/*
 * Checks for the back key on each frame and hands a press to the first taker, so one press closes
 * one layer at a time. The click sounds for each accepted press, even if nothing closes.
 */
#include "app/common/flow/BackButtonAction.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/Input.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {
namespace {

constexpr double BackKeyPauseSeconds = 0.25;

} // namespace

const Engine::FieldTable BackButtonAction::fields = Engine::Describe<BackButtonAction>("BackButtonAction");

void BackButtonAction::onFrame() {
    const Engine::Input& input = Engine::Input::Current();
    // In a text field, the key only leaves the field, as it only closes a phone's keyboard.
    if (!input.wasPressed(Engine::Key::Back) || input.wantsText) return;
    // Drops a press that follows too soon: after one at 10.0 s, one at 10.2 s is ignored. It
    // doesn't restart the pause, so one at 10.3 s counts.
    if (lastPress && clock().realTime() - *lastPress <= BackKeyPauseSeconds) return;
    lastPress = clock().realTime();
    AudioManager::Play(AudioList::MenuClick);

    if (TooltipManager::Instance()->isActive()) {
        TooltipManager::Instance()->CloseBubble();
    } else if (!PopupManager::Instance()->CloseNonPriorityPopupDialog()) {
        StateMachine::BackButtonAction();
    }
}

} // namespace GameCore::UI
