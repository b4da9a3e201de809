/*
 * Runs the cycle of locking a survivor in and letting it out. `Lock` resets the progress, moves
 * the player in and puts the listeners for this one captivity into `lockedTails`. `Update` then
 * adds the work of those who free it, until the listeners lead to `Release`, or to `CloseForGood`
 * if the prisoner dies. The server releases on full progress, a client when `locked` turns false.
 */
#include "simulation/objects/Cage.h"

#include "config/CharacterProperty.h"
#include "messages/events.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Conditions.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/replication/StateTable.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore::Data {
inline namespace MapObjects {

namespace Abilities = Common::Game::Abilities;

std::vector<IGameInstanceState*> Cage::GatherStates() {
    using namespace StateTable;
    static const Fields<Cage> fields{
        {"freeProgress", Normal, {AllInRange, MediumFrequency, SmallRange}, &Cage::freeProgress},
        {"locked", Normal, {All, MediumFrequency, SmallRange}, &Cage::locked},
        {"opening", Normal, {AllInRange, MinFrequency, SmallRange}, &Cage::opening}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

Events::GameInstanceType Cage::GetInstanceType() const { return Events::Cage; }

std::int32_t Cage::freeCost() { return AbilityActors::Cost(CharacterPropertyEnum::free); }

AbilityActors& Cage::freeActors() { return GetAbilityActors(CharacterPropertyEnum::free); }

void Cage::Prepare() {
    if (isServer()) {
        const auto byOthers = level->levelAbilities->IsTargetOfAbility<Abilities::Free>(*this);
        const auto byPrisoner = level->levelAbilities->IsTargetOfAbility<Abilities::FreeSelf>(*this);
        // Work from outside and the prisoner's own attempt both count as opening.
        opening.SetInputCell(MergeAnyTrue(byOthers, byPrisoner));
    }
    LockedPlayer.Bind([this](const PlayerObject* prisoner) { FollowPrisoner(prisoner); }).AddTo(tails);
}

void Cage::FollowPrisoner(const PlayerObject* prisoner) {
    // Without a prisoner there is no ability to follow, so a plain false takes the place of the
    // input cell.
    if (!prisoner) return LockedPlayerBusy.value(false);
    LockedPlayerBusy.SetInputCell(
        level->levelAbilities->IsTargetOfAbility<Abilities::HealSelfLocked>(*prisoner));
}

void Cage::Lock(PlayerObject& player) {
    if (player.isServer()) {
        locked.value(true);
        // The progress rests at 1 in an empty cage, and `Update` returns at once at that value, so
        // without this reset nobody's work would count.
        freeProgress.value(0);
    }
    player.playerMovement->Teleport(GetPosition());
    LockedPlayer.value(&player);
    player.LockedInCage.value(this);

    // The listeners hold copies of this lambda, which refers to the player, so the player must
    // outlive `lockedTails`.
    const auto releaseIf = [this, &player](bool isFreed) {
        if (isFreed) Release(player);
    };
    if (isServer()) {
        freeProgress.ListenUpdates([=](float progress) { releaseIf(progress >= 1); }).AddTo(lockedTails);
    } else { // a client far away isn't told the progress
        locked.ListenUpdates([=](bool isLocked) { releaseIf(!isLocked); }).AddTo(lockedTails);
    }
    WhenSatisfy(player.isDead)->Listen([this] { CloseForGood(); }).AddTo(lockedTails);
}

void Cage::Release(PlayerObject& prisoner) {
    // The listeners go first, so that clearing `locked` below can't start another release. This
    // also ends the watch for the player's death, which no longer matters to the cage once it is
    // out.
    lockedTails.Dispose();
    locked.value(false);
    LockedPlayer.value(nullptr);
    prisoner.LockedInCage.value(nullptr);
}

void Cage::CloseForGood() {
    // This must come before the progress is set: on the server, a listener that was still
    // connected would take the 1 for a rescue and release the dead player.
    lockedTails.Dispose();
    // Full progress stops `Update`, while `locked` and `LockedPlayer` stay as they are.
    freeProgress.value(1);
}

void Cage::Update(float delta) {
    if (freeProgress.value() >= 1) return;
    freeActors().Work(freeProgress, delta, Common::Game::Stats::PlayerStat::SurvivorFree);
}

void Cage::Dispose() {
    lockedTails.Dispose();
    MapObject::Dispose();
}

} // namespace MapObjects
} // namespace GameCore::Data
