/*
 * Answers the backend's questions about the application from the state machine, the current level
 * and the action manager.
 */
#include "app/startup/ports/AppState.h"

#include "app/common/flow/ActionManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/match/scene/LevelController.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

bool AppState::GameIsLoaded() const { return StateMachine::GameIsLoaded(); }

bool AppState::MatchIsRunning() const {
    if (StateMachine::State() != GameState::Game) return false;
    // In the Game state, a null here still counts as a running match.
    return !LevelController::me() || !LevelController::me()->IsEnded;
}

std::string AppState::Language() const { return ActionManager::Language(); }

} // namespace GameCore
