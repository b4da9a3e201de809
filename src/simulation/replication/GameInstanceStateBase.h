#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/replication/IGameInstanceState.h"

namespace GameCore::Data {

/// The type-independent part of a replicated value: what each viewer has received.
class GameInstanceStateBase : public IGameInstanceState {
public:
    bool IgnoreRange = false; ///< sends an AllInRange state to everybody
    Cell<bool> Unknown;       ///< at a viewer: the value is stale, and changes are no longer sent

    /// Whether the viewer has a value, as everybody does from the start record.
    bool GetKnown(std::int32_t actorNr) const { return !unaware.Has(actorNr); }
    void SetKnown(std::int32_t actorNr, bool v) { unaware.Set(actorNr, !v); }

    void SetDirty(std::int32_t actorNr, bool v) override;

protected:
    void OnChange();

private:
    /// Whether a viewer with an older value should receive this one.
    virtual bool ShouldSend(const ViewerTurn& turn) const = 0;
    virtual void OnSent(const ViewerTurn& turn) = 0;

    void Collect(std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn) override;

    ViewerSet unaware;
    std::optional<std::string> serializedCache; ///< for all viewers of one pass
    std::int64_t serializedForUpdateIndex = 0;
};

} // namespace GameCore::Data
