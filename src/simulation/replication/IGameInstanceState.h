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
/// It travels in the records of its object under its index, which both ends derive from the class of the
/// object. A start record holds all states. In an update record stands what one viewer lacks; empty bytes
/// there mean that the viewer doesn't know the value any more.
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
    /// A viewer who is made dirty counts as a new one: what it was sent may be lost.
    virtual void SetDirty(std::int32_t actorNr, bool v) { upToDate.Set(actorNr, !v); }

    /// Adds what the viewer lacks. The first state that has something to add makes the record.
    void CollectUpdate(std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn);

    void AddDataToInfo(Events::GameInstanceCreateInfo& info);
    /// The same for all viewers: adds what has changed since this or the start record last took it, or all.
    void AddDataToInfo(Events::GameInstanceUpdateInfo& info, bool force);

    /// What doesn't decode is logged, and changes nothing.
    void GetDataFromInfo(const Events::GameInstanceCreateInfo& info);
    /// A `time` is how long the change may take to show.
    void GetDataFromInfo(const Events::GameInstanceUpdateInfo& info, float time);

    virtual void SaveInClientHistory(std::uint32_t timestamp) = 0;
    virtual void SaveInServerHistory(std::uint32_t timestamp) = 0;
    /// These forget all up to the timestamp.
    virtual void TrimClientHistory(std::uint32_t timestamp) = 0;
    virtual void TrimServerHistory(std::uint32_t timestamp) = 0;
    /// Shows the value that the server history has for a time, until `ReturnToPresent`.
    virtual void FallBackToTimestamp(std::uint32_t timestamp) = 0;
    virtual void ReturnToPresent() = 0;

protected:
    void DisposeStreams();
    /// Marks it as changed for everybody, and tells.
    void OnDirty();
    bool IsInRange(Tools::StateDeliveryDistances range) const;
    /// Puts bytes under its index into the record, which is made if there is none.
    void Add(std::optional<Events::GameInstanceUpdateInfo>& info, std::string bytes) const;
    /// Logs the exception that is being handled.
    void LogMalformed() const;

    /// The bytes of the value. A group leaves out what hasn't changed, unless `force`.
    virtual std::string Serialize(bool force) = 0;
    /// Takes the value. False when the bytes don't hold one, or a listener has disposed the state.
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
