/*
 * Gives the bot's actions their common questions and moves: what the bot sees, where a target is
 * or was, whether a door blocks the path, and the use of items. Actions keep no copy of shared
 * knowledge; last seen positions and the time of the last item use live in the controller, and the
 * doors ahead in the player's movement.
 */
#include "simulation/gameplay/ai/AIBaseAction.h"

#include "config/CharacterData.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/ai/actions/ManiacAbilityActions.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Door.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelVisibility.h"
#include "simulation/world/SpawnData.h"

#include <algorithm>
#include <chrono>

namespace GameCore::Common::Game::AI {

namespace {

// Compared with UTC time, not with the level's timer.
constexpr std::chrono::seconds itemUseMinPeriod{2};
constexpr float maniacSpawnDistance = 10;
constexpr float distanceToDoor = 1.5f;
constexpr float doorPassedDistance = 0.3f;

// The type test must come first, because the cast to a player is unchecked.
bool IsInvisible(const GameInstance& target) {
    return target.IsPlayer() &&
        static_cast<const PlayerObject&>(target).playerProperties->invisibility()->value();
}

} // namespace

AIBaseAction::AIBaseAction(PlayerAI& ai) : controller(ai), player(ai.Player), level(*ai.Player.level) {}

bool AIBaseAction::isMoving() const { return movement().followingPath(); }

bool AIBaseAction::IsPowerOn() const { return level.powerOn()->value(); }

float AIBaseAction::deltaTime() const { return level.timer.deltaTime(); }

PlayerMovement& AIBaseAction::movement() const { return *player.playerMovement; }

bool AIBaseAction::IsSeen(const GameInstance& target, float range) const {
    if (range <= 0) range = player.data().visionDistance();
    // The match's own ray caster reports neither range nor invisibility.
    if (player.Distance(target) > range || (&target != &player && IsInvisible(target))) return false;
    return !IsBlocked(
        LevelVisibility::GetVisibility(player, target, range, false), VisibilityBlock::AbilityBlock);
}

Point AIBaseAction::GetPosition(const GameInstance& target, bool lastSeen, float actuality) const {
    // The memory has records of players only, so other objects give their real position even when
    // the last seen one is asked for.
    if (!lastSeen || !target.IsPlayer()) return target.GetPosition();
    return controller.memory.GetLastSeenPosition(static_cast<const PlayerObject&>(target), actuality);
}

bool AIBaseAction::IsComplete(const GameInstance& target) { return target.GetState() >= 1; }

bool AIBaseAction::IsFarFromManiacSpawn() const {
    return player.Distance(level.maniacSpawn()->position) > maniacSpawnDistance;
}

/// Also forgets the doors that the bot has passed.
bool AIBaseAction::IsDoorInTheWay() {
    // A reference, so erasing changes the movement's own list. An open door is dropped within 0.3
    // and a closed one is kept however near. With both at 1.2, the open door stays listed but
    // doesn't count, while the closed one makes the result true, being within 1.5.
    std::vector<Door*>& doors = movement().DoorsOnPath;
    std::erase_if(doors, [this](Door* door) {
        return door->opened->value() && player.Distance(*door) <= doorPassedDistance;
    });
    return std::ranges::any_of(doors, [this](Door* door) {
        return !door->opened->value() && player.Distance(*door) <= distanceToDoor;
    });
}

bool AIBaseAction::BreakDoorInTheWay() {
    if (!IsDoorInTheWay()) return false;
    auto* const action = controller.FindAction<Actions::AI_DestroyDoor>();
    if (!action || !action->Check()) return false;
    // This cancels the action that was current, usually the caller, which should therefore do
    // nothing more once it gets true.
    controller.ForceStartAction(*action);
    return true;
}

bool AIBaseAction::UseItem(std::type_index type) {
    Items::BaseItem* const item = player.playerItems->GetItemOfType(type);
    if (!item) return false;
    const Engine::UtcTime now = Engine::UtcNow();
    // The pause is kept in the controller, so it spans all actions of the bot. During it each type
    // is refused, and the template that tries several types ends without using one.
    if (controller.LastTimeUsedItem && now - *controller.LastTimeUsedItem < itemUseMinPeriod) return false;
    if (!player.playerItems->TriggerItem(item)) return false;
    // Set only after a successful trigger, so a refused item starts no pause and the next type can
    // still be tried.
    controller.LastTimeUsedItem = now;
    return true;
}

} // namespace GameCore::Common::Game::AI
