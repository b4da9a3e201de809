/*
 * Makes a screen's back button lead to the main menu.
 */
#include "app/client/flow/Panels.h"

#include "app/client/flow/StateMachine.h"

namespace GameCore {

void IMainScreen::BackButtonAction() { StateMachine::State(GameState::MainMenu); }

} // namespace GameCore
