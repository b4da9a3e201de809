#pragma once

#include "reactive/streams/Stream.h"
#include "simulation/replication/ViewerSet.h"
#include "tools/serialization/StateTargetAttribute.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Events {
class GameInstanceCreateInfo;
class GameInstanceUpdateInfo;
} // namespace Events

namespace GameCore::Data {

/// One viewer's turn in an update pass over an object.
struct ViewerTurn {
    std::int32_t actorNr = 0;                    ///< the viewer
    bool local = false;                          ///< the object is the viewer's own player
    Tools::StateDeliveryDistances range{};       ///< how near the viewer is to the object
    Tools::StateUpdateFrequency frequencyMask{}; ///< the states that the pass is for
    std::int64_t updateIndex = 0;                ///< the same for all viewers of a pass
    bool force = false;                          ///< also sends what the viewer has
};

/// A replicated state of a match object: a value, or a group of states that travels as one value.
///
/// A state is sent under its index, which both ends derive from the object's class. A start record holds all
/// states, an update record those that one viewer lacks. Empty bytes in an update mark the value as unknown.
class IGameInstanceState {
public:
    virtual ~IGameInstanceState() = default;
    virtual void Dispose() = 0;

    std::int32_t Index() const { return index; }
    void SetIndex(std::int32_t v) { index = v; }

    Tools::StateTargetTypes TargetType() const { return target.TargetType; }
    void TargetType(Tools::StateTargetTypes v) { target.TargetType = v; }
    Tools::StateUpdateFrequency UpdateFrequency() const { return target.Frequency; }
    void UpdateFrequency(Tools::StateUpdateFrequency v) { target.Frequency = v; }
    Tools::StateDeliveryDistances UpdateRange() const { return target.Range; }
    void UpdateRange(Tools::StateDeliveryDistances v) { target.Range = v; }
    bool UseHistory() const { return target.UseHistory; }
    void UseHistory(bool v) { target.UseHistory = v; }
    bool UsedByInput() const { return target.UsedByInput; }
    void UsedByInput(bool v) { target.UsedByInput = v; }

    EmptyStream DirtyStream; ///< sends at every change
    EmptyStream forceUpdate; ///< sends when a received value is to be shown at once, without smoothing
    EmptyStream ClientHistoryUpdated;
    EmptyStream ServerHistoryUpdated;

    /// Whether the viewer still has to be sent the current value, as a new one has.
    bool GetDirty(std::int32_t actorNr) const { return !upToDate.Has(actorNr); }
    /// A viewer who is marked dirty counts as new: earlier updates may have been lost.
    virtual void SetDirty(std::int32_t actorNr, bool v) { upToDate.Set(actorNr, !v); }

    /// Adds what the viewer lacks, creating the record if necessary.
    void CollectUpdate(std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn);

    void AddDataToInfo(Events::GameInstanceCreateInfo& info);
    /// Adds what has changed since the last call or the start record; with `force`, everything.
    void AddDataToInfo(Events::GameInstanceUpdateInfo& info, bool force);

    /// Invalid data is logged and ignored.
    void GetDataFromInfo(const Events::GameInstanceCreateInfo& info);
    /// A `time` is how long the change may take to show.
    void GetDataFromInfo(const Events::GameInstanceUpdateInfo& info, float time);

    virtual void SaveInClientHistory(std::uint32_t timestamp) = 0;
    virtual void SaveInServerHistory(std::uint32_t timestamp) = 0;
    /// These drop all entries up to the timestamp.
    virtual void TrimClientHistory(std::uint32_t timestamp) = 0;
    virtual void TrimServerHistory(std::uint32_t timestamp) = 0;
    /// Shows the value that the server history has for a time, until `ReturnToPresent`.
    virtual void FallBackToTimestamp(std::uint32_t timestamp) = 0;
    virtual void ReturnToPresent() = 0;

protected:
    void DisposeStreams();
    /// Marks the state as dirty for all viewers, and sends `DirtyStream`.
    void OnDirty();
    bool IsInRange(Tools::StateDeliveryDistances range) const;
    /// Puts bytes under its index into the record, which is made if there is none.
    void Add(std::optional<Events::GameInstanceUpdateInfo>& info, std::string bytes) const;
    /// Logs the exception that is being handled.
    void LogMalformed() const;

    /// The bytes of the value. A group leaves out what hasn't changed, unless `force`.
    virtual std::string Serialize(bool force) = 0;
    /// Returns false if the bytes are invalid, or if a listener has disposed the state.
    virtual bool Deserialize(std::string_view bytes) = 0;

private:
    /// `CollectUpdate` in a pass that is for this state and this viewer.
    virtual void Collect(std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn) = 0;
    virtual void SaveSnapshot(std::int64_t) {}

    std::int32_t index = 0;
    Tools::StateTargetAttribute target{.Frequency = {}};
    bool dirty = false;
    ViewerSet upToDate;
};

} // namespace GameCore::Data
