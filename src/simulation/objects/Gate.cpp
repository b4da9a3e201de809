/*
 * Opens a gate through the work of its actors and then runs down the time it takes to swing open.
 * Both happen in `Update` on the server, one after the other: `opened` follows from the progress
 * and switches between them. Hits push the progress back, and a message on `openStartStream`
 * becomes a notification on the minimap.
 */
#include "simulation/objects/Gate.h"

#include "config/CharacterProperty.h"
#include "messages/events.pb.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/progress/OpenGate.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Exit.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/replication/StateTable.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

#include <algorithm>

namespace GameCore::Data {
inline namespace MapObjects {

Gate::Gate() : opened(Quillmoss::Map(openProgress, [](float progress) { return progress >= 1; })) {}

std::vector<IGameInstanceState*> Gate::GatherStates() {
    using namespace StateTable;
    static const Fields<Gate> fields{
        {"opening", Normal, {AllInRange, MinFrequency, SmallRange}, &Gate::opening},
        {"openProgress", Normal, {All, MediumFrequency, SmallRange}, &Gate::openProgress}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

Events::GameInstanceType Gate::GetInstanceType() const { return Events::Gate; }

std::int32_t Gate::cost() { return AbilityActors::Cost(CharacterPropertyEnum::open_gate); }

AbilityActors& Gate::actors() { return GetAbilityActors(CharacterPropertyEnum::open_gate); }

Exit* Gate::exit() const {
    // The exit is looked up at the first call and then kept. An empty list is not remembered, so a
    // later call tries again; `min` also requires at least one element.
    if (!nearestExit && !level->exits().empty()) {
        nearestExit = std::ranges::min(level->exits(), {}, [this](const Exit* e) { return Distance(*e); });
    }
    return nearestExit;
}

void Gate::Hit(float power, PlayerObject& player) {
    // The power is a share of the whole progress and isn't divided by the cost as work is: 0.6
    // less a hit of 0.2 leaves 0.4.
    openProgress.value(openProgress.value() - power);
    hitStream.Send(&player);
}

void Gate::Prepare() {
    openStartStream.Listen([this] { AnnounceOpening(); }).AddTo(tails);
    // The state follows the abilities that target this gate, so nothing here has to reset it when
    // they end.
    opening.SetInputCell(level->levelAbilities->IsTargetOfAbility<Common::Game::Abilities::OpenGate>(*this));
}

void Gate::Update(float delta) {
    if (!isServer()) return;
    // The tick that completes the progress does only work, and the timer starts with the next one.
    // Its last step may take it slightly below 0, where it stops.
    if (!opened->value()) {
        actors().Work(openProgress, delta, Common::Game::Stats::PlayerStat::SurvivorOpenGate);
    } else if (openTimer.value() > 0) {
        openTimer.value(openTimer.value() - delta);
    }
}

void Gate::AnnounceOpening() {
    level->SendNotification(
        MinimapNotification::At(GetPosition(), MinimapEvent::Gate, "Map_message_SurvivorOpenDoor"));
}

} // namespace MapObjects
} // namespace GameCore::Data
