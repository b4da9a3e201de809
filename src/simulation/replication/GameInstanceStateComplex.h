#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/replication/IGameInstanceState.h"

#include <vector>

namespace GameCore::Data {

/// A group of states that travels as one value: an update record of its own, without an object.
/// `Engine::Make` makes it.
///
/// The group's delivery settings apply first, then those of its states. After a pass the viewer counts as up
/// to date even if a state withheld a change, for example because of a lower frequency. That change is sent
/// with the group's next one.
class GameInstanceStateComplex : public IGameInstanceState {
public:
    void Constructed();

    /// Appends a state that didn't exist when the group was made. Both ends must add the same ones in the
    /// same order. It belongs to the caller, and must live as long as the group.
    void AddState(IGameInstanceState& state);

    /// Also disposes its states.
    void Dispose() override;
    bool Disposed() const { return disposed; }

    void SetDirty(std::int32_t actorNr, bool v) override;

    void SaveInClientHistory(std::uint32_t timestamp) override;
    void SaveInServerHistory(std::uint32_t timestamp) override;
    void TrimClientHistory(std::uint32_t timestamp) override;
    void TrimServerHistory(std::uint32_t timestamp) override;
    void FallBackToTimestamp(std::uint32_t timestamp) override;
    void ReturnToPresent() override;

protected:
    /// Creates the states that need the fully constructed object.
    virtual void PreInit() {}
    /// The states in the order of their indexes: `GatherStateFieldsSortedByPhaseAndName` of the class's
    /// table.
    virtual std::vector<IGameInstanceState*> GatherStates() { return {}; }
    /// The result of `GatherStates` for a group that keeps its states in a list of smart pointers.
    template <class List>
    static std::vector<IGameInstanceState*> NumberInOrder(const List& members) {
        std::vector<IGameInstanceState*> numbered;
        for (const auto& member : members) {
            member->SetIndex(static_cast<std::int32_t>(numbered.size()));
            numbered.push_back(member.get());
        }
        return numbered;
    }

private:
    /// Throws if the states aren't gathered yet: the group would be sent without them.
    std::vector<IGameInstanceState*>& GatheredStates();
    void Listen(IGameInstanceState& state);

    std::string Serialize(bool force) override;
    bool Deserialize(std::string_view bytes) override;
    void Collect(std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn) override;

    std::vector<IGameInstanceState*> states;
    bool gathered = false;
    bool disposed = false;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
