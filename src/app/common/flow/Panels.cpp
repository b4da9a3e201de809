/*
 * Lives outside the header so that screens needn't include the state machine.
 */
#include "app/common/flow/Panels.h"

#include "app/common/flow/StateMachine.h"

namespace GameCore {

void IMainScreen::BackButtonAction() { StateMachine::State(GameState::MainMenu); }

} // namespace GameCore
