/*
 * Lifts the range limit on one player's position for the effect's carrier and marks him on the
 * carrier's minimap. The server hooks switch the position's replication, and the local hooks show
 * and end the marker. The server's cancel hook asks `Target` again, so a subclass must keep its
 * answer the same for a whole run.
 */
#include "simulation/gameplay/effects/CompassEffects.h"

#include "reactive/operators/Map.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "tools/serialization/ReflectionUtil.h"

#include <utility>

namespace GameCore::Common::Game::Effects {

void CompassEffect::OnServerStart() {
    PlayerObject* const shown = Target();
    if (!shown) return;
    const std::int32_t viewer = carrier->playerData()->actorNr;
    // This is one flag for the whole position, while the two calls below concern only the
    // carrier's actor number.
    shown->position.IgnoreRange = true;
    shown->position.SetDirty(viewer, true);
    shown->position.SetKnown(viewer, true);
}

void CompassEffect::OnServerCancel() {
    if (PlayerObject* const shown = Target()) shown->position.IgnoreRange = false;
}

void CompassEffect::OnLocalStart() {
    const PlayerObject* const shown = Target();
    if (!shown) return;
    marker = std::make_shared<Data::MinimapNotification>(Data::MinimapNotification{
        .minimapEvent = Data::MinimapEvent::Compass,
        .distanceMode = Data::MinimapDistanceMode::ActualDistance,
        .position = Shared(shown->position),
        .tag = MessageTag()});
    carrier->SendNotification(marker, duration());
}

void CompassEffect::OnLocalCancel() {
    // Uses the kept marker and not `Target`: on a copy that is both server and local, the server
    // hook may already have cleared the target id.
    if (const auto ended = std::exchange(marker, nullptr)) ended->time = 0;
}

PlayerObject* ShowManiacEffect::Target() const { return carrier->level->maniac(); }

std::vector<Data::IGameInstanceState*> ShowSurvivorEffect::GatherStates() {
    // `Pre` puts the id ahead of `durationSync`, so `OnLocalStart` can already find the target.
    static const Tools::StateFields<IGameInstanceState, ShowSurvivorEffect> fields{
        States(), {{"targetPlayer", Tools::GameInstanceStatePhase::Pre, &ShowSurvivorEffect::targetPlayer}}};
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

PlayerObject* ShowSurvivorEffect::Target() const {
    return dynamic_cast<PlayerObject*>(carrier->level->GetTarget(targetPlayer.value()));
}

void ShowSurvivorEffect::OnServerStart() {
    // Must precede the base start, which looks the target up by this id.
    if (const PlayerObject* const chosen = ChooseTarget()) targetPlayer.value(chosen->instanceId);
    CompassEffect::OnServerStart();
}

void ShowSurvivorEffect::OnServerCancel() {
    // Needs the id that the next line clears.
    CompassEffect::OnServerCancel();
    targetPlayer.value(0);
}

PlayerObject* ShowSurvivorEffect::ChooseTarget() const {
    PlayerObject* nearest = nullptr;
    for (PlayerObject* const survivor : carrier->level->survivors()) {
        // States from `Stunned` upwards are passed over. Of survivors at distances 12, 8 and 8,
        // the first at 8 wins.
        if (survivor->state.value() >= PlayerState::Stunned) continue;
        if (!nearest || carrier->Distance(*survivor) < carrier->Distance(*nearest)) nearest = survivor;
    }
    return nearest ? nearest : RandomSurvivor();
}

} // namespace GameCore::Common::Game::Effects
