#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <cstdint>
#include <vector>

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore {
struct LobbyTicket;
namespace Data {
struct PlayerData;
}
} // namespace GameCore

namespace GameCore::UI {

class UILobby_CharAnimator;

/// Reserves a place in a match, joins it, and shows its five places filling up.
class UILobby final : public Engine::Component, public IMainScreen {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UILobby> instance();

    /// Enters the lobby with the profile's selected character, and locks the queue of UI actions.
    void InitScreen();
    void ButtonBack();
    /// Empties the five places.
    void SetNull();

    GameState state() const override { return GameState::Lobby; }
    void BackButtonAction() override;

    Engine::Handle<Engine::Button> BtnBack; ///< the host hides it when the room is full

private:
    void onCreate() override;
    void onDisable() override { _tails.Dispose(); }

    void Join(const LobbyTicket& ticket);
    void InitCharacter(const Data::PlayerData* player, int slotId);
    void UpdateCounter(int totalPlayers);

    Engine::Handle<Engine::TextLabel> labelCounter;
    Engine::Handle<Engine::Button> BtnStart;
    std::vector<Engine::Handle<UILobby_CharAnimator>> places; ///< by slot id
    std::int64_t frameOfLastEntry = 0;                        ///< its entries share their sounds
    ConnectionCollector _tails;                               ///< of one visit
};

} // namespace GameCore::UI
