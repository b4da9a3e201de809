/*
 * Switches the top-level screen and what goes with it: tile popups, dialogs, the main background
 * and the music. The static functions forward to the one instance. Without it, the state getters
 * answer Error or false and panelPool is empty, while the popup and panel functions need it to
 * exist. A switch announces its target in stateNext, shows the screen through the panel pool, and
 * only then changes state.
 */
#include "app/common/flow/StateMachine.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/toasts/TilePopupManager.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "backend/common/Log.h"
#include "engine/core/Contains.h"
#include "engine/core/Log.h"
#include "engine/scene/templates/Describe.h"

#include <initializer_list>

namespace GameCore {

const Engine::FieldTable StateMachine::fields =
    Engine::Describe<StateMachine>("StateMachine").Field("mainBackground", &StateMachine::mainBackground);

GameState StateMachine::State() { return Instance() ? Instance()->state : GameState::Error; }

void StateMachine::State(GameState v) {
    // Without an instance the request is logged and dropped, not kept for later.
    if (!Instance())
        return Engine::LogInfo("[StateMachine] Error: StateMachine is not initializet yet (State.set)");
    Instance()->SwitchTo(v);
}

GameState StateMachine::StateNext() { return Instance() ? Instance()->stateNext : GameState::Error; }

bool StateMachine::GameIsLoaded() { return Instance() && Instance()->isLoaded; }

Engine::Handle<PanelPool> StateMachine::panelPool() {
    return Instance() ? Instance()->object()->Get<PanelPool>() : nullptr;
}

void StateMachine::ActivatePopup(std::type_index type) { panelPool()->SetActivePopup(type); }

void StateMachine::DeactivateAllPopups() { panelPool()->SetActivePopup(); }

void StateMachine::DeactivateAllPanels() {
    Log::Write("[StateMachine] DeactivateAllPanels");
    panelPool()->DeactivateAll();
}

void StateMachine::BackButtonAction() {
    if (!GameIsLoaded()) return;
    // An open popup takes the key first, then the current screen's own action. Only a state
    // without a screen falls back to the main menu.
    if (panelPool()->BackActionCheckPopup())
        return Log::Write("[StateMachine] BackButtonAction = close popup");

    Log::Write("[StateMachine] BackButtonAction = Current state = {0}", State());
    if (const auto screen = panelPool()->ScreenOf(State())) return screen->BackButtonAction();
    State(GameState::MainMenu);
}

void StateMachine::SwitchTo(GameState next) {
    using enum GameState;
    // Stands before the early return, so it is applied again even when the state stays the same.
    UI::TilePopupManager::Instance()->IsActive(
        Engine::IsOneOf(next, {MainMenu, CharacterSelection, Shop, Workhouse}));
    if (next == state) return;

    stateNext = next;
    UI::PopupManager::Instance()->CloseNonPriorityPopupDialogs();
    // These three states leave the panels and the music as they were, but the main background
    // below is still hidden for them.
    if (!Engine::IsOneOf(next, {Settings, Error, Ads})) ShowScreen(next);
    mainBackground->active(Engine::IsOneOf(next, {MainMenu, DailyQuests, StoryQuests}));
    state = next;
}

void StateMachine::ShowScreen(GameState next) {
    panelPool()->Activate(next);
    // A match returns early with the music of its map. All other screens share the main music, and
    // the lobby alone among them skips Init.
    if (next == GameState::Game) {
        return AudioManager::PlayBackground(
            AudioList::GetBackgroundMusic(static_cast<Data::Maps::Map>(currentMap)));
    }
    AudioManager::PlayBackground(AudioList::BackgroundMain);
    if (next != GameState::Lobby) UI::UIReferenceResources::Instance()->Init();
}

} // namespace GameCore
