#pragma once

#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"
#include "reactive/cells/DerivedCell.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <functional>
#include <optional>

namespace google::protobuf {
class Message;
}

namespace GameCore::Common::Game::Multiplayer {

/// A player's connection to the match. It runs only for the local player of a match that is hosted elsewhere,
/// whose actions it turns into input messages.
class PlayerRelay {
public:
    /// `code` is one of `PhotonMessage`. An input that isn't `reliable` may be lost.
    using Sender = std::function<void(
        std::uint8_t code, const google::protobuf::Message& input, std::int32_t actorNr, bool reliable)>;

    explicit PlayerRelay(PlayerObject& owner);

    void Start();
    /// Keeps what is to be sent until the next start.
    void Stop() { isRunning = false; }
    /// Moves the player back to where the match has it.
    void Reset();
    /// Sends the position, and then the latest use, cancel and change of view since the last call. Does
    /// nothing unless the relay is running.
    void SendInput(const Sender& send);

    /// Tells the host whose view the player follows; may be null.
    void AddInspectPlayerInput(const PlayerObject* inspected);
    /// Shows the emotion on the player at once. It isn't sent.
    void AddEmotionInput(std::int32_t emotion);
    void Dispose();

    Cell<std::uint32_t> RTT; ///< the round-trip time in milliseconds, as the connection measures it
    DerivedCell<bool> badConnection;

private:
    struct Use {
        std::int32_t abilityId = 0;
        std::int32_t targetId = 0;
        std::int32_t sourceId = 0;
    };

    void AddUseAbilityInput(
        const Abilities::BaseAbility* ability, const GameInstance* target, const GameInstance* source);
    void AddCancelAbilityInput(const Abilities::BaseAbility* ability, const GameInstance* target);

    Events::MoveInput NextMoveInput();
    Events::UseAbilityInput UseInput(const Use& use) const;
    Events::CancelAbilityInput CancelInput(const Use& use) const;
    Events::InspectPlayerInput InspectInput(std::int32_t targetId) const;

    PlayerObject* player;
    bool isRunning = false;
    std::uint32_t lastUpdateId = 0;
    std::uint32_t lastSentInputId = 0;
    std::optional<Use> pendingUse;
    std::optional<Use> pendingCancel;
    std::optional<std::int32_t> pendingInspect;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game::Multiplayer
