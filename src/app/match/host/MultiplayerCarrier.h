#pragma once

#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "reactive/cells/Cell.h"
#include "reactive/cells/CellList.h"
#include "reactive/streams/Stream.h"
#include "simulation/fwd.h"
#include "simulation/match/PlayerRelay.h"

#include <cstdint>
#include <memory>
#include <string>

namespace GameCore {

class IMultiplayer;

/// A place of the lobby. It holds the seated player, or null.
struct PlayerSlot : Cell<std::shared_ptr<Data::PlayerData>> {
    PlayerSlot(int position, Data::Role side) : id(position), role(side) {}

    const int id; ///< 0 to 3 are the survivors', 4 is the maniac's
    const Data::Role role;
};

/// Who asks to join a lobby, and with which character.
struct LobbyTicket {
    std::string token;
    std::int64_t userId = 0;
    std::string username;
    int characterId = 0;
    int league = 0;
    int level = 0;
    int skillLevel = 0;
};

/// The client's one point of contact with the match connection. The main scene gets it by including
/// `match/Carrier`. Without a connection, the commands for it do nothing.
class MultiplayerCarrier final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    MultiplayerCarrier() = default;
    MultiplayerCarrier(const MultiplayerCarrier&) = delete;

    static Engine::Handle<MultiplayerCarrier> instance();

    /// Opens a connection, which sends `connectedStream` within this call.
    void Connect(std::int64_t userId);
    /// Creates the five slots, and starts to fill them.
    void JoinLobby(const LobbyTicket& ticket);
    /// Ends as `Disconnect` does, also before there is a connection.
    void LeaveLobby() { Disconnect(); }
    void LeaveRoom();
    void ForceStartGame();
    void StartGame();
    void PlayerReady();
    void EndGame();
    /// Tears down the lobby or the match, and returns to the character screen.
    void Disconnect();

    /// Seats the player in the first free slot of its role, unless it is seated already.
    void FillSlot(const std::shared_ptr<Data::PlayerData>& player);
    void FreeSlot(std::int64_t userId);
    /// The number of seated players.
    int total() const;

    /// Has the local player's relay pass its inputs to `send`. Does nothing outside a match.
    static void SendInput(const Common::Game::Multiplayer::PlayerRelay::Sender& send);

    /// Throws without a connection.
    const ICell<bool>& badConnection() const;
    /// Whether the backend has yet to accept the result of a match.
    bool isReporting() const;

    EmptyStream connectedStream;
    CellList<std::shared_ptr<PlayerSlot>> slots;

private:
    void onCreate() override;
    std::shared_ptr<PlayerSlot> SlotOf(std::int64_t userId) const;

    Engine::Handle<IMultiplayer> multiplayer;
};

} // namespace GameCore
