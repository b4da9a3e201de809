/*
 * Gathers, for one human player at a time, the states that each object of the level contributes
 * and the events queued since that player's last message, and sends them together. The message
 * begins as an empty optional and comes into being when the first state or event is added, which
 * is how a player who lacks nothing gets none. Regular and forced updates share this path and
 * differ in the force flag and in whether the update id advances.
 */
#include "simulation/network/UpdateStatesContext.h"

#include "messages/events.pb.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <utility>

namespace GameCore::Common::Game::Multiplayer {
namespace {

// Checks the record too, because a dead bot's AI stops and clears the player's `Bot` flag.
bool IsHuman(const PlayerObject& player) { return !player.playerData()->isBot && !player.IsBot(); }

// A player who watches another gets states by distance from the watched one, not from their own
// body.
Point ViewpointOf(const PlayerObject& viewer) {
    const PlayerObject* const watched = viewer.inspectingPlayer.value();
    return (watched ? *watched : viewer).GetPosition();
}

} // namespace

UpdateStatesContext::UpdateStatesContext(const Level& match) : level(match) {}
UpdateStatesContext::~UpdateStatesContext() = default;

void UpdateStatesContext::AddEventToPlayer(const Events::GameEventInfo& event, const PlayerObject& player) {
    if (IsHuman(player)) eventsPerPlayer[player.instanceId].push_back(event);
}

void UpdateStatesContext::AddEventToAll(const Events::GameEventInfo& event) {
    for (const PlayerObject* player : level.players()) AddEventToPlayer(event, *player);
}

void UpdateStatesContext::SendUpdates(Tools::StateUpdateFrequency frequencyMask) {
    // Advances before anyone is served, so all messages of a pass carry the same id, beginning
    // with 1. A forced update reuses the id of the last pass.
    ++updateId;
    for (const PlayerObject* player : level.players()) {
        if (IsHuman(*player)) Serve(*player, frequencyMask, false);
    }
}

void UpdateStatesContext::SendForceUpdate(
    const PlayerObject& player, Tools::StateUpdateFrequency frequencyMask) {
    Serve(player, frequencyMask, true);
}

// Each limit belongs to the wider range: 14.9 is small, 15 is medium and 30 is big.
Tools::StateDeliveryDistances UpdateStatesContext::GetRangeMask(float distance) {
    using Range = Tools::StateDeliveryDistances;
    if (distance < MinRange) return Range::SmallRange;
    return distance < MediumRange ? Range::MediumRange : Range::BigRange;
}

void UpdateStatesContext::Serve(
    const PlayerObject& viewer, Tools::StateUpdateFrequency frequencyMask, bool force) {
    Message message;
    for (GameInstance* instance : level.instances()) {
        CollectUpdateForPlayer(message, viewer, *instance, frequencyMask, force);
    }
    MoveEventsInto(message, viewer);
    if (!message) return;
    message->set_id(static_cast<std::uint32_t>(updateId));
    SendUpdateStream.Send(*message, viewer.playerData()->actorNr);
}

void UpdateStatesContext::CollectUpdateForPlayer(
    Message& message,
    const PlayerObject& viewer,
    GameInstance& instance,
    Tools::StateUpdateFrequency frequencyMask,
    bool force) const {
    instance.CollectUpdate(
        message,
        {.actorNr = viewer.playerData()->actorNr,
         .local = &instance == &viewer,
         .range = GetRangeMask(instance.Distance(ViewpointOf(viewer))),
         .frequencyMask = frequencyMask,
         .updateIndex = updateId,
         .force = force});
}

void UpdateStatesContext::MoveEventsInto(Message& message, const PlayerObject& viewer) {
    std::vector<Events::GameEventInfo>& queued = eventsPerPlayer[viewer.instanceId];
    // Events alone justify a message, even when no state has changed.
    if (!message && !queued.empty()) message.emplace();
    // The events are moved out and the queue is emptied, so each reaches its player once. A forced
    // update drains the queue as well.
    for (Events::GameEventInfo& event : queued) *message->add_events() = std::move(event);
    queued.clear();
}

} // namespace GameCore::Common::Game::Multiplayer
