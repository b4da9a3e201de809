/*
 * Gets a survivor out through an exit or away from the maniac. Both ways of fleeing share AI_Flee,
 * whose target is the maniac itself: FindPath asks the pathfinder for an escape path of the
 * action's type instead of a walk to that target. AI_EscapeManiac starts on sight and is limited
 * by a timer, while AI_FindSafePlace depends on fear and distance.
 */
#include "simulation/gameplay/ai/actions/SurvivorEscapeActions.h"

#include "simulation/gameplay/ai/AITargetPicker.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/SurvivorItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Exit.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::AI::Actions {

namespace {

constexpr float farExitDistance = 40; // beyond it, a closed exit is no better than any other
constexpr float fearThreshold = 0.7f;
constexpr float calmThreshold = 0.4f;

} // namespace

GameInstance* AI_EscapeLevel::GetTarget() {
    Exit* const nearest =
        AITargetPicker::GetNearest(level.exits(), AITargetPicker::Any, player.GetPosition());
    // An inactive exit 30 away is still taken, but at 50 the choice is random among all exits, the
    // nearest included. Without exits the result is null.
    if (!nearest || nearest->active || player.Distance(*nearest) <= farExitDistance) return nearest;
    return AITargetPicker::GetRandom(level.exits(), AITargetPicker::Any, level.random);
}

void AI_Flee::Process() {
    UseItem<Items::Grenade, Items::HolyWater, Items::EnergyDrink, Items::InvisiblePotion>();
    AI_Move::Process();
}

bool AI_Flee::IsManiacRecognizable() const {
    const PlayerObject& maniac = *level.maniac();
    return !maniac.playerProperties->invisibility()->value() &&
        !maniac.playerEffects->HasEffect<Effects::AncientMaskEffect>();
}

GameInstance* AI_Flee::GetTarget() { return level.maniac(); }

void AI_Flee::FindPath(const GameInstance& target) {
    const Point start = movement().GetPathStart();
    movement().Input(movement().pathfinder->ConstructPath(start, target.GetPosition(), pathType));
}

bool AI_EscapeManiac::Check() { return !controller.EscapeLevelForce() && SeesManiac(); }

void AI_EscapeManiac::Process() {
    AI_Flee::Process();
    // Each sight of the maniac refills the timer, so the bot runs on for up to 5 seconds after the
    // last one. A maniac who turns invisible or puts on a mask counts as unseen.
    unseen.Update(SeesManiac(), deltaTime());
}

void AI_EscapeManiac::PrepareInner() {
    AI_Flee::PrepareInner();
    unseen.Restart();
}

bool AI_EscapeManiac::SeesManiac() const { return IsSeen(*level.maniac()) && IsManiacRecognizable(); }

bool AI_FindSafePlace::Check() {
    return !controller.EscapeLevelForce() && player.fear.value() >= fearThreshold &&
        player.Distance(*level.maniac()) <= controller.safePlace.distance && IsManiacRecognizable();
}

bool AI_FindSafePlace::finished() {
    // The limits for stopping lie apart from those for starting, so the bot doesn't flip between
    // the two. At a fear of 0.5 a flight goes on but a new one doesn't start; with a distance of
    // 6.5 and a delta of 15, it starts within 6.5 and ends at 21.5.
    const float safeDistance = controller.safePlace.distance + controller.safePlace.deltaToFinish;
    return AI_Flee::finished() || player.fear.value() <= calmThreshold ||
        player.Distance(*level.maniac()) >= safeDistance;
}

} // namespace GameCore::Common::Game::AI::Actions
