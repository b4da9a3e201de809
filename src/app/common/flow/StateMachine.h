#pragma once

#include "app/common/flow/GameState.h"
#include "backend/common/MonoSingleton.h"

#include <typeindex>

namespace GameCore {

class PanelPool;

/// The top-level screen state, on the main scene's object "StateMachine". Its siblings there are `StartUp`,
/// `SignIn`, `PanelPool`, `ActionManager` and `SettingsController`.
///
///     StateMachine::State(GameState::Shop);
///
/// Components learn of the application's pause, return and end through `onPause`, `onResume` and `onQuit`.
class StateMachine final : public MonoSingleton<StateMachine> {
public:
    static const Engine::FieldTable fields;

    /// The map of the current or next match, from 1.
    static inline int currentMap = 1;

    /// `Error` while there is no state machine. During a switch, such as in the new screen's `onEnable`, it
    /// is still the state being left.
    static GameState State();
    static void State(GameState v);
    /// The state that a switch in progress leads to, and otherwise the same as `State`.
    static GameState StateNext();

    /// Whether start-up has reached the main menu.
    static bool GameIsLoaded();

    /// Missing while there is no state machine. It holds the menu screens once they have been loaded.
    static Engine::Handle<PanelPool> panelPool();
    /// Shows the popup window of a class, and hides the others.
    static void ActivatePopup(std::type_index type);
    static void DeactivateAllPopups();
    static void DeactivateAllPanels();

    /// What the back key does when there is no tooltip or dialog to close.
    static void BackButtonAction();

private:
    friend class StartUp;

    void SwitchTo(GameState next);
    void ShowScreen(GameState next);

    Engine::Handle<Engine::SceneObject> mainBackground;
    GameState state = GameState::Error;
    GameState stateNext = GameState::Error;
    bool isLoaded = false;
};

} // namespace GameCore
