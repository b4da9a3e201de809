/*
 * Moves a state's bytes into and out of records, under the state's index. Two separate marks tell
 * what is still to be sent: upToDate by viewer for CollectUpdate, and the single flag dirty for
 * AddDataToInfo. OnDirty resets both at a change. Derived classes supply the bytes and, in
 * Collect, the choice by viewer.
 */
#include "simulation/replication/IGameInstanceState.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "messages/Entries.h"
#include "messages/events.pb.h"

#include <utility>

namespace GameCore::Data {
namespace {

// An empty set of asked flags passes, so a state without a frequency takes part in each pass.
template <class Flags>
bool HasAll(Flags flags, Flags asked) {
    return (static_cast<int>(asked) & ~static_cast<int>(flags)) == 0;
}

// Index 33 shares bit 1 with index 1, so a set bit only hints at an entry, and Find decides.
std::int32_t MaskBit(std::int32_t index) { return static_cast<std::int32_t>(1u << (index & 31)); }

/// Skips the duplicate check of `Messages::Add`, which took half of a pass's time.
void AddTo(Events::GameInstanceUpdateInfo& info, std::int32_t index, std::string bytes) {
    info.set_mask(info.mask() | MaskBit(index));
    Messages::Fill(*info.mutable_data()->Add(), index, std::move(bytes));
}

} // namespace

void IGameInstanceState::CollectUpdate(
    std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn) {
    // Comes before the checks, so the value of a pass is kept even if no viewer is sent it.
    if (UseHistory()) SaveSnapshot(turn.updateIndex);
    // Also before the checks: a viewer whom they leave out stays marked for a later pass.
    if (turn.force) SetDirty(turn.actorNr, true);
    if (!HasAll(turn.frequencyMask, UpdateFrequency())) return;
    if (TargetType() == Tools::StateTargetTypes::OnlyLocal && !turn.local) return;
    Collect(info, turn);
}

void IGameInstanceState::AddDataToInfo(Events::GameInstanceCreateInfo& info) {
    Messages::Add(*info.mutable_data(), index, Serialize(true));
    dirty = false;
}

void IGameInstanceState::AddDataToInfo(Events::GameInstanceUpdateInfo& info, bool force) {
    if (!dirty && !force) return;
    AddTo(info, index, Serialize(force));
    dirty = false;
}

void IGameInstanceState::GetDataFromInfo(const Events::GameInstanceCreateInfo& info) {
    if (const auto* entry = Messages::Find(info.data(), index)) Deserialize(entry->value());
}

void IGameInstanceState::GetDataFromInfo(const Events::GameInstanceUpdateInfo& info, float time) {
    if (!(info.mask() & MaskBit(index))) return;
    const auto* entry = Messages::Find(info.data(), index);
    if (entry && Deserialize(entry->value()) && !(time > 0)) forceUpdate.Send();
}

void IGameInstanceState::DisposeStreams() {
    for (EmptyStream* stream : {&DirtyStream, &forceUpdate, &ClientHistoryUpdated, &ServerHistoryUpdated}) {
        stream->Dispose();
    }
}

void IGameInstanceState::OnDirty() {
    // The marks come before the stream, so a listener that collects at once finds the state dirty.
    upToDate.Clear();
    dirty = true;
    DirtyStream.Send();
}

bool IGameInstanceState::IsInRange(Tools::StateDeliveryDistances range) const {
    return HasAll(range, UpdateRange());
}

void IGameInstanceState::Add(std::optional<Events::GameInstanceUpdateInfo>& info, std::string bytes) const {
    AddTo(info ? *info : info.emplace(), index, std::move(bytes));
}

void IGameInstanceState::LogMalformed() const {
    Engine::LogCurrentException(Engine::Format("Replicated state {0}", index));
}

} // namespace GameCore::Data
