/*
 * Keeps past values of a replicated cell for two kinds of lookup. The maps by timestamp are filled
 * and trimmed by calls from outside, and on the server the cell can be set back to a value of the
 * server map. The list by update pass is filled by CollectUpdate through SaveSnapshot, and an
 * entry goes once the players have confirmed it and the input no longer needs it. ReturnToPresent
 * must end what FallBackToTimestamp began, and both do nothing without isServer.
 */
#pragma once

#include "simulation/replication/GameInstanceStateBase.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <utility>
#include <vector>

namespace GameCore::Data {

/// A replicated value with two histories: one by timestamp, and one by update pass.
template <class T>
class GameInstanceStateHistory : public Cell<T>, public GameInstanceStateBase {
public:
    using Cell<T>::Cell;

    void Dispose() override;

    void SaveInClientHistory(std::uint32_t timestamp) override;
    void SaveInServerHistory(std::uint32_t timestamp) override;
    void TrimClientHistory(std::uint32_t timestamp) override { Trim(clientHistory, timestamp); }
    void TrimServerHistory(std::uint32_t timestamp) override;
    // These return the last value saved up to then, else the first one saved later, else the current one.
    T GetClientHistoryValue(std::uint32_t timestamp) const { return ValueAt(clientHistory, timestamp); }
    T GetServerHistoryValue(std::uint32_t timestamp) const { return ValueAt(serverHistory, timestamp); }

    void FallBackToTimestamp(std::uint32_t timestamp) override;
    void ReturnToPresent() override;
    bool InThePast() const { return inThePast; }

    bool isServer = false; ///< only the server falls back and trims the server history

    // The value as of one pass, kept while a mask bit or NeedForInput is set.
    struct ValuePerUpdate {
        std::uint32_t UpdateId = 0;
        T Value{};
        std::uint32_t NeedForPlayersMask = 0b11111; ///< bit (actor number - 1)
        bool NeedForInput = false;
    };
    /// With `UseHistory`, each pass calls this after dropping the values that no player needs. Without it,
    /// nothing is saved.
    void SaveCurrentValueForUpdateId(std::uint32_t updateId);
    void ClearUpdatesHistory();
    /// Null when it isn't kept.
    const ValuePerUpdate* GetValuePerUpdate(std::uint32_t updateId) const;
    /// The current value when none is kept.
    T GetValueForUpdateId(std::uint32_t updateId) const;
    /// Records that the player no longer needs the values up to this update.
    void PlayerReceivedUpdate(std::uint32_t updateId, std::int32_t actorNr);
    void UsedStateForInput(std::uint32_t updateId);

private:
    using History = std::map<std::uint32_t, T>;

    static void Trim(History& history, std::uint32_t timestamp) {
        // The bound is inclusive: of entries at 10, 20 and 30, a trim at 20 leaves only 30.
        history.erase(history.begin(), history.upper_bound(timestamp));
    }
    T ValueAt(const History& history, std::uint32_t timestamp) const;
    void SaveSnapshot(std::int64_t updateIndex) override;

    History clientHistory;
    History serverHistory;
    T presentValue{};
    bool inThePast = false;
    std::vector<ValuePerUpdate> valuesPerUpdate;
    // Starts below 0 so that a pass with index 0 is saved too.
    std::int64_t historyHandledAtUpdateId = -1;
};

template <class T>
void GameInstanceStateHistory<T>::Dispose() {
    if (this->Disposed()) return;
    clientHistory.clear();
    serverHistory.clear();
    presentValue = T();
    valuesPerUpdate.clear();
    DisposeStreams();
    Cell<T>::Dispose();
}

template <class T>
void GameInstanceStateHistory<T>::SaveInClientHistory(std::uint32_t timestamp) {
    clientHistory.insert_or_assign(timestamp, this->value());
    ClientHistoryUpdated.Send();
}

template <class T>
void GameInstanceStateHistory<T>::SaveInServerHistory(std::uint32_t timestamp) {
    serverHistory.insert_or_assign(timestamp, this->value());
    ServerHistoryUpdated.Send();
}

template <class T>
void GameInstanceStateHistory<T>::TrimServerHistory(std::uint32_t timestamp) {
    if (isServer) Trim(serverHistory, timestamp);
}

template <class T>
T GameInstanceStateHistory<T>::ValueAt(const History& history, std::uint32_t timestamp) const {
    if (history.empty()) return this->value();
    const auto later = history.upper_bound(timestamp);
    // With entries at 10 and 20, a query for 10 or 15 gives the first, 20 or more the second, and
    // 5 the first for want of an earlier one.
    return later == history.begin() ? later->second : std::prev(later)->second;
}

template <class T>
void GameInstanceStateHistory<T>::FallBackToTimestamp(std::uint32_t timestamp) {
    if (!isServer) return;
    // Only the first fallback saves the present value; a second one before the return would
    // otherwise put a past value in its place.
    if (!std::exchange(inThePast, true)) presentValue = this->value();
    const auto later = serverHistory.upper_bound(timestamp);
    // Unlike in ValueAt, a time before the first entry gives the present value, as does an empty
    // history.
    this->Set(later == serverHistory.begin() ? presentValue : std::prev(later)->second);
}

template <class T>
void GameInstanceStateHistory<T>::ReturnToPresent() {
    // A value set while in the past is overwritten here.
    if (isServer && std::exchange(inThePast, false)) this->Set(std::exchange(presentValue, T()));
}

template <class T>
void GameInstanceStateHistory<T>::SaveSnapshot(std::int64_t updateIndex) {
    // Each viewer's turn comes here, but only the first with a new index saves; a repeated index
    // changes nothing.
    if (historyHandledAtUpdateId >= updateIndex) return;
    historyHandledAtUpdateId = updateIndex;
    ClearUpdatesHistory();
    SaveCurrentValueForUpdateId(static_cast<std::uint32_t>(updateIndex));
}

template <class T>
void GameInstanceStateHistory<T>::SaveCurrentValueForUpdateId(std::uint32_t updateId) {
    if (!UseHistory()) return;
    // UsedByInput is read now, so a later change of that setting leaves saved entries as they are.
    valuesPerUpdate.push_back({.UpdateId = updateId, .Value = this->value(), .NeedForInput = UsedByInput()});
}

template <class T>
void GameInstanceStateHistory<T>::ClearUpdatesHistory() {
    std::erase_if(
        valuesPerUpdate, [](const ValuePerUpdate& v) { return !v.NeedForPlayersMask && !v.NeedForInput; });
}

template <class T>
auto GameInstanceStateHistory<T>::GetValuePerUpdate(std::uint32_t updateId) const -> const ValuePerUpdate* {
    const auto found = std::ranges::find(valuesPerUpdate, updateId, &ValuePerUpdate::UpdateId);
    // The pointer leads into the vector, so the next save, clearing or disposal may invalidate it.
    return found == valuesPerUpdate.end() ? nullptr : &*found;
}

template <class T>
T GameInstanceStateHistory<T>::GetValueForUpdateId(std::uint32_t updateId) const {
    // An id of 0 skips the lookup, even if a pass 0 was saved.
    const ValuePerUpdate* const kept = updateId ? GetValuePerUpdate(updateId) : nullptr;
    return kept ? kept->Value : this->value();
}

template <class T>
void GameInstanceStateHistory<T>::PlayerReceivedUpdate(std::uint32_t updateId, std::int32_t actorNr) {
    for (ValuePerUpdate& v : valuesPerUpdate) {
        // Actor 3 clears bit 2, so 0b11111 becomes 0b11011. Earlier updates are cleared as well,
        // and the & 31 keeps the shift within the mask's 32 bits.
        if (v.UpdateId <= updateId) v.NeedForPlayersMask &= ~(1u << ((actorNr - 1) & 31));
    }
}

template <class T>
void GameInstanceStateHistory<T>::UsedStateForInput(std::uint32_t updateId) {
    for (ValuePerUpdate& v : valuesPerUpdate) {
        // Matches this one update, whereas a player's confirmation also covers earlier ones.
        if (v.UpdateId == updateId) v.NeedForInput = false;
    }
}

} // namespace GameCore::Data
