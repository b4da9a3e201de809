#pragma once

#include "reactive/streams/Stream.h"
#include "simulation/fwd.h"
#include "tools/serialization/StateTargetAttribute.h"

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

namespace GameCore::Common::Game::Multiplayer {

/// Builds the update messages of a match whose players are remote: for each human player, the states that it
/// lacks and the events queued for it. The host decides how often a pass runs, and for which frequencies.
class UpdateStatesContext {
public:
    using Message = std::optional<Events::UpdateStateMessage>;

    static constexpr float MinRange = 15;
    static constexpr float MediumRange = 30;

    /// The level outlives the context.
    explicit UpdateStatesContext(const Level& match);
    ~UpdateStatesContext();

    // Nothing is queued for a bot.
    void AddEventToPlayer(const Events::GameEventInfo& event, const PlayerObject& player);
    void AddEventToAll(const Events::GameEventInfo& event);

    /// Runs the next pass. A player who lacks nothing gets no message.
    void SendUpdates(Tools::StateUpdateFrequency frequencyMask);
    /// Treats the player as lacking everything. States of other frequencies follow in the regular passes.
    void SendForceUpdate(const PlayerObject& player, Tools::StateUpdateFrequency frequencyMask);

    /// Adds what the player lacks of one object.
    void CollectUpdateForPlayer(
        Message& message,
        const PlayerObject& viewer,
        GameInstance& instance,
        Tools::StateUpdateFrequency frequencyMask,
        bool force) const;

    static Tools::StateDeliveryDistances GetRangeMask(float distance);
    std::int64_t UpdateId() const { return updateId; } ///< of the last regular pass

    /// Sends each message with the actor number of its receiver.
    Stream<Events::UpdateStateMessage, std::int32_t> SendUpdateStream;

private:
    void Serve(const PlayerObject& viewer, Tools::StateUpdateFrequency frequencyMask, bool force);
    void MoveEventsInto(Message& message, const PlayerObject& viewer);

    const Level& level;
    std::int64_t updateId = 0;
    std::map<std::int16_t, std::vector<Events::GameEventInfo>> eventsPerPlayer; ///< by instance id
};

} // namespace GameCore::Common::Game::Multiplayer
