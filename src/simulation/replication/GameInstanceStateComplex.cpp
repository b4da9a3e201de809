/*
 * Sends a group of states as an update record nested in the group's own entry. A change in a
 * member marks the group dirty through the streams listened to here, and Collect or Serialize then
 * gathers the members' entries into the inner record. Deserialize hands received entries back to
 * the members by index. Constructed must run first, as sending and receiving throw until the
 * members are gathered.
 */
#include "simulation/replication/GameInstanceStateComplex.h"

#include "messages/Encoding.h"
#include "messages/events.pb.h"

#include <stdexcept>
#include <utility>

namespace GameCore::Data {

void GameInstanceStateComplex::Constructed() {
    PreInit();
    states = GatherStates();
    gathered = true;
    for (IGameInstanceState* state : states) Listen(*state);
}

std::vector<IGameInstanceState*>& GameInstanceStateComplex::GatheredStates() {
    if (!gathered) throw std::logic_error("Engine::Make must make a group of states before it is used");
    return states;
}

void GameInstanceStateComplex::AddState(IGameInstanceState& state) {
    // The next free index is the count so far: after three gathered states, the added one gets 3.
    state.SetIndex(static_cast<std::int32_t>(GatheredStates().size()));
    Listen(state);
    states.push_back(&state);
    OnDirty();
}

void GameInstanceStateComplex::Listen(IGameInstanceState& state) {
    state.DirtyStream.Listen([this] { OnDirty(); }).AddTo(connections);
}

void GameInstanceStateComplex::Dispose() {
    if (std::exchange(disposed, true)) return;
    // Stops listening before the members go, so nothing they send while being disposed reaches the
    // group.
    connections.Dispose();
    DisposeStreams();
    for (IGameInstanceState* state : states) state->Dispose();
}

void GameInstanceStateComplex::SetDirty(std::int32_t actorNr, bool v) {
    IGameInstanceState::SetDirty(actorNr, v);
    // Clearing stays with the group, as a member clears its own mark when it has been sent.
    if (!v) return;
    for (IGameInstanceState* state : states) state->SetDirty(actorNr, true);
}

void GameInstanceStateComplex::Collect(
    std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn) {
    // Out of range the viewer stays dirty, and gets the pending changes once back in range.
    if (TargetType() == Tools::StateTargetTypes::AllInRange && !IsInRange(turn.range)) return;
    if (!GetDirty(turn.actorNr)) return;
    std::optional<Events::GameInstanceUpdateInfo> inner;
    for (IGameInstanceState* state : GatheredStates()) state->CollectUpdate(inner, turn);
    if (inner) Add(info, Messages::Encode(*inner));
    SetDirty(turn.actorNr, false);
}

std::string GameInstanceStateComplex::Serialize(bool force) {
    Events::GameInstanceUpdateInfo inner;
    for (IGameInstanceState* state : GatheredStates()) state->AddDataToInfo(inner, force);
    return Messages::Encode(inner);
}

bool GameInstanceStateComplex::Deserialize(std::string_view bytes) {
    Events::GameInstanceUpdateInfo inner;
    try {
        Messages::Parse(inner, bytes);
    } catch (const std::runtime_error&) {
        LogMalformed();
        return false;
    }
    // A time of 1 keeps the members from sending forceUpdate; the group sends its own, by the time
    // that it was given.
    for (IGameInstanceState* state : GatheredStates()) state->GetDataFromInfo(inner, 1);
    return !disposed;
}

void GameInstanceStateComplex::SaveInClientHistory(std::uint32_t timestamp) {
    for (IGameInstanceState* state : states) state->SaveInClientHistory(timestamp);
    // Sent last, so that a listener finds the entries of all members.
    ClientHistoryUpdated.Send();
}

void GameInstanceStateComplex::SaveInServerHistory(std::uint32_t timestamp) {
    for (IGameInstanceState* state : states) state->SaveInServerHistory(timestamp);
    ServerHistoryUpdated.Send();
}

void GameInstanceStateComplex::TrimClientHistory(std::uint32_t timestamp) {
    for (IGameInstanceState* state : states) state->TrimClientHistory(timestamp);
}

void GameInstanceStateComplex::TrimServerHistory(std::uint32_t timestamp) {
    for (IGameInstanceState* state : states) state->TrimServerHistory(timestamp);
}

void GameInstanceStateComplex::FallBackToTimestamp(std::uint32_t timestamp) {
    for (IGameInstanceState* state : states) state->FallBackToTimestamp(timestamp);
}

void GameInstanceStateComplex::ReturnToPresent() {
    for (IGameInstanceState* state : states) state->ReturnToPresent();
}

} // namespace GameCore::Data
