/*
 * Advances the repair of a generator on the server and gives it a chance to explode while somebody
 * works on it. Each `Repair` first works out the chance from the present actors, then adds their
 * work, then passes the time to the tracker, which calls `Explode` when it fires. Elsewhere,
 * `Prepare` only connects explosions to a notification.
 */
#include "simulation/objects/Generator.h"

#include "config/CharacterProperty.h"
#include "messages/events.pb.h"
#include "reactive/operators/Map.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/replication/StateTable.h"
#include "simulation/world/Level.h"

namespace GameCore::Data {
inline namespace MapObjects {

namespace {

// Sums the chances of the repairers by weight: two players with 0.1 each, at weights 1 and 0.75,
// give 0.175. An empty list gives 0.
float ExplosionChanceOf(const AbilityActors& repairers) {
    using Common::Game::Properties::INoGeneratorExplosionProperty;
    float chance = 0;
    for (const AbilityActors::Actor& actor : repairers) {
        Common::Game::Properties::PlayerProperties& properties = *actor.Player->playerProperties;
        // Such a player adds no risk but keeps its place in the ranking, so the weights of the
        // others stay the same.
        if (properties.GetPropertyAny<INoGeneratorExplosionProperty>()->value()) continue;
        chance += properties.GetProperty(CharacterPropertyEnum::explosion_chance)->value() * actor.Power;
    }
    return chance;
}

} // namespace

std::vector<IGameInstanceState*> Generator::GatherStates() {
    using namespace StateTable;
    // `repaired` goes to all, the two progresses only to those in range, so a distant client
    // learns that a generator is done but not how far along it is.
    static const Fields<Generator> fields{
        {"destroyProgress", Normal, {AllInRange, MediumFrequency, SmallRange}, &Generator::destroyProgress},
        {"repaired", Normal, {All, HighFrequency}, &Generator::repaired},
        {"repairProgress", Normal, {AllInRange, MediumFrequency, SmallRange}, &Generator::repairProgress}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

Events::GameInstanceType Generator::GetInstanceType() const { return Events::Generator; }

std::int32_t Generator::cost() { return AbilityActors::Cost(CharacterPropertyEnum::repair); }

AbilityActors& Generator::actors() { return GetAbilityActors(CharacterPropertyEnum::repair); }

void Generator::Hit(float power, PlayerObject& player) {
    repairProgress.value(repairProgress.value() - power);
    hitStream.Send(&player);
}

void Generator::HitDestroy(float power, PlayerObject& player) {
    destroyProgress.value(destroyProgress.value() + power);
    // Both kinds of hit use this stream, and the message holds only the player, not which progress
    // has changed.
    hitStream.Send(&player);
}

void Generator::Prepare() {
    if (isServer()) {
        // The tracker exists only on the server, and `Repair` uses it unchecked, so `Prepare` must
        // run before the first `Update` with an actor.
        explosionTracker.emplace(level->random, Shared(explosionChance), 1.0f);
        explosionTracker->Subscribe([this] { Explode(true); });
        repaired.SetInputCell(Quillmoss::Map(repairProgress, [](float progress) { return progress >= 1; }));
    } else {
        // The authoritative match sends a notification of its own.
        explodeStream.Listen([this](bool notify) { OnRemoteExplosion(notify); }).AddTo(tails);
    }
}

void Generator::Update(float delta) {
    // At full progress the explosions stop too, as the tracker gets its time only through
    // `Repair`.
    if (isServer() && repairProgress.value() < 1) Repair(delta);
}

void Generator::Repair(float delta) {
    // The chance comes before the work, since completing the progress can make the actors leave
    // the list.
    explosionChance.value(ExplosionChanceOf(actors()));
    actors().Work(repairProgress, delta, Common::Game::Stats::PlayerStat::SurvivorRepair);
    // The time counts once however many repair, since their number is already in the chance. The
    // count is read after the work, so a list emptied by completion adds no time.
    if (actors().Count() > 0) explosionTracker->Add(delta);
}

void Generator::OnRemoteExplosion(bool notify) {
    if (!notify) return;
    level->SendNotification(
        MinimapNotification::At(GetPosition(), MinimapEvent::Explode, "Map_message_generatorExploded"));
}

} // namespace MapObjects
} // namespace GameCore::Data
