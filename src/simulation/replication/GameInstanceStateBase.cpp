/*
 * Decides for each viewer whether a replicated value goes into an update record, and marks what
 * that viewer then has. A change marks all viewers dirty through OnChange; Collect then adds the
 * value, adds empty bytes, or adds nothing. Viewers of one pass share the serialised bytes.
 */
#include "simulation/replication/GameInstanceStateBase.h"

#include "messages/events.pb.h"

namespace GameCore::Data {

// A pass for one viewer reuses the index of the last full pass, which may precede the change.
void GameInstanceStateBase::OnChange() {
    serializedCache.reset();
    OnDirty();
}

void GameInstanceStateBase::SetDirty(std::int32_t actorNr, bool v) {
    IGameInstanceState::SetDirty(actorNr, v);
    // Collect sends the empty bytes for out of range only to a viewer who counts as known.
    if (v) SetKnown(actorNr, true);
}

void GameInstanceStateBase::Collect(
    std::optional<Events::GameInstanceUpdateInfo>& info, const ViewerTurn& turn) {
    const bool known = GetKnown(turn.actorNr);
    const bool inRange = TargetType() != Tools::StateTargetTypes::AllInRange || turn.local || IgnoreRange ||
        IsInRange(turn.range);
    if (inRange) {
        // A change that ShouldSend withholds leaves the viewer dirty, so later passes compare
        // again.
        if (known && !(GetDirty(turn.actorNr) && ShouldSend(turn))) return;
        if (!serializedCache || serializedForUpdateIndex != turn.updateIndex) {
            serializedCache = Serialize(true);
            serializedForUpdateIndex = turn.updateIndex;
        }
        Add(info, *serializedCache);
        OnSent(turn);
    } else {
        if (!known) return;
        Add(info, {});
    }
    SetKnown(turn.actorNr, inRange);
    SetDirty(turn.actorNr, false);
}

} // namespace GameCore::Data
