/*
 * Answers questions about the state of the app by asking the state machine, the level and the
 * action manager anew on each call. It stores nothing itself.
 */
#include "app/client/ports/AppState.h"

#include "app/client/flow/ActionManager.h"
#include "app/client/flow/StateMachine.h"
#include "app/client/match/LevelController.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

bool AppState::GameIsLoaded() const { return StateMachine::GameIsLoaded(); }

bool AppState::MatchIsRunning() const {
    if (StateMachine::State() != GameState::Game) return false;
    // While `me()` returns nothing, the match counts as running; within the Game state only
    // `IsEnded` says otherwise.
    return !LevelController::me() || !LevelController::me()->IsEnded;
}

std::string AppState::Language() const { return ActionManager::Language(); }

} // namespace GameCore
