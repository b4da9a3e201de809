#pragma once

#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/match/EndGameReason.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"

/// The moves from which the tests of whole matches are made.
namespace GameCore::Testing {

/// Puts the player next to the target, and starts the ability as a tap on its button does.
template <class TAbility>
void WorkOn(TestMatch& match, Data::PlayerObject& player, Data::GameInstance& target) {
    match.Place(
        player, target.IsPlayer() ? target.GetPosition() + Tools::Point(0, 1) : target.GetAnchor(player));
    player.playerAbilities->StartMovingToUsePosition(player.playerAbilities->GetAbility<TAbility>(), &target);
}

inline void RunThroughGate(TestMatch& match, Data::PlayerObject& survivor) {
    Data::Gate& gate = *match.level().gates().front();
    gate.openProgress.value(1);
    survivor.position.value(gate.exit()->GetPosition());
}

inline void KillInCage(TestMatch& match, Data::PlayerObject& survivor) {
    match.LockUp(survivor);
    survivor.deathProgress.value(1);
    match.Tick();
}

inline const Common::Game::Stats::Stat&
StatOf(const Data::PlayerObject& player, Common::Game::Stats::PlayerStat stat) {
    return (*player.playerStats)[stat];
}

} // namespace GameCore::Testing
