/*
 * Plays a match inside the constructor and keeps a record of it. Before the first tick, Follow and
 * FollowMapObjects subscribe to the players, generators, doors and gates, whose changes then reach
 * counts and story through Count and Describe. After each tick, the Check methods compare
 * positions with those remembered from earlier and add to faults what a bot should not have done.
 * When the match is over the subscriptions are cut, and the results are ready for the caller.
 */
#include "simulation/gameplay/ai/MatchChronicle.h"

#include "engine/core/Files.h"
#include "engine/core/math/Numbers.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/ai/AIBaseAction.h"
#include "simulation/gameplay/ai/FiveBots.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <cstdlib>
#include <filesystem>
#include <utility>

namespace GameCore::Testing {

using Data::PlayerObject;
using Data::PlayerState;

namespace {

// How long a bot may stay within one unit of a spot without a reason.
constexpr float loiteringSeconds = 20;

// The order of the cases matters: what a player becomes comes before what it was, so a death in
// the cage counts as a death, and leaving the cage in another way as a rescue.
const char* EventOfChange(PlayerState before, PlayerState now) {
    if (now == PlayerState::Locked) return "caging";
    if (now == PlayerState::Dead) return "death";
    if (now == PlayerState::Escaped) return "escape";
    if (before == PlayerState::Locked) return "rescue";
    if (before == PlayerState::Wounded && now == PlayerState::Normal) return "healing";
    return now == PlayerState::Stunned ? "stun" : "other state";
}

// The comparison relies on the order of PlayerState: Stunned and all that follow it excuse a
// player from moving. The player must have an AI, as it is read unchecked.
bool HasReasonToStand(const PlayerObject& player) {
    const auto* const action = player.playerAI->currentAction();
    return player.state.value() >= PlayerState::Stunned || (action && action->IgnoreIdleCheck()) ||
        IsPastMoving(player.playerAbilities->CurrentAbilityState.value());
}

} // namespace

MatchChronicle::MatchChronicle(FiveBots& watched)
    : bots(watched), maniacPosition(bots.match.maniac().GetPosition()) {
    for (PlayerObject* player : bots.match.level().players()) Follow(*player);
    FollowMapObjects();
    while (bots.IsPlaying()) {
        // The checks must follow each tick, since CheckDoors takes the maniac's move since its
        // last call for a single step.
        bots.Tick();
        CheckDoors();
        for (Watch& watch : watches) {
            CheckLoitering(watch);
            // Only a generated arena has a drawing to look the walls up in.
            if (!bots.arena.empty()) CheckWalls(watch);
        }
    }
    // The listeners hold `this`, and the match can outlive the chronicle, so they must not stay
    // connected.
    connections.Dispose();
    if (std::getenv("STORIES")) WriteStory();
}

void MatchChronicle::Follow(PlayerObject& player) {
    watches.push_back({&player, player.GetPosition()});
    const auto noteAction = [this, &player](const Engine::Text& name) {
        story += Describe(name.str(), player) + '\n';
    };
    // The listener is told just the new state, so it keeps the previous one itself. After Normal,
    // Wounded, Normal the last call sees Wounded as `before` and counts a healing.
    const auto noteState = [this, &player, before = player.state.value()](PlayerState now) mutable {
        Count(EventOfChange(std::exchange(before, now), now), player);
    };
    const auto noteItem = [this, &player](auto*, auto*, const Data::GameInstance* source) {
        // Abilities triggered without a source object are not item uses.
        if (source) Count("item use", player);
    };
    player.playerAI->CurrentActionName.ListenUpdates(noteAction).AddTo(connections);
    player.state.ListenUpdates(noteState).AddTo(connections);
    player.playerAbilities->AbilityTriggered.Listen(noteItem).AddTo(connections);
    player.hitStream.Listen([this, &player] { Count("hit", player); }).AddTo(connections);
}

void MatchChronicle::FollowMapObjects() {
    const Common::Game::Level& level = bots.match.level();
    const auto counter = [this](const char* event, const Data::GameInstance* subject) {
        // Copies the two pointers, because the listener is called long after `event` and `subject`
        // have gone out of scope.
        return [=, this] { Count(event, *subject); };
    };
    for (Data::Generator* generator : level.generators()) {
        generator->repaired.OnChanged(counter("repair", generator)).AddTo(connections);
        generator->explodeStream.Listen(counter("explosion", generator)).AddTo(connections);
    }
    for (Data::Door* door : level.doors())
        door->brokenStream.Listen(counter("broken door", door)).AddTo(connections);
    for (Data::Gate* gate : level.gates())
        gate->opened->OnChanged(counter("opened gate", gate)).AddTo(connections);
}

void MatchChronicle::Count(const std::string& event, const Data::GameInstance& subject) {
    ++counts[event];
    story += Describe(event, subject) + '\n';
}

std::string MatchChronicle::Describe(const std::string& what, const Data::GameInstance& subject) const {
    return std::to_string(bots.seconds()) + " s: #" + std::to_string(subject.instanceId) + ' ' + what +
        " at " + ToText(subject.GetPosition());
}

void MatchChronicle::WriteStory() const {
    const std::filesystem::path folder = "build/stories";
    std::filesystem::create_directories(folder);
    Engine::Files::Replace(folder / (bots.name + ".txt"), story);
}

void MatchChronicle::CheckLoitering(Watch& watch) {
    const PlayerObject& player = *watch.player;
    if (player.Distance(watch.spot) <= 1 && !HasReasonToStand(player)) {
        // Standing still is timed from arrivalTime. Any move beyond one unit, or a reason to
        // stand, skips this and restarts the clock below.
        if (bots.seconds() - watch.arrivalTime < loiteringSeconds) return;
        // The clock restarts after a fault as well, so a bot that stands from 30 s on is reported
        // at about 50 s and again at 70 s, not at each tick.
        faults.push_back(Describe("loiters in " + player.aiAction.value().str(), player));
    }
    watch.spot = player.GetPosition();
    watch.arrivalTime = bots.seconds();
}

void MatchChronicle::CheckWalls(Watch& watch) {
    const Tools::Point square = watch.player->GetPosition() / 2;
    const std::size_t lineLength = bots.arena.find('\n') + 1;
    // Turns a position into an index of the drawing: (23, 21) is square (11, 10), which is at 10 *
    // 36 + 11 = 371, the line break being part of each line.
    const std::size_t index = static_cast<std::size_t>(Engine::Truncate(square.y)) * lineLength +
        static_cast<std::size_t>(Engine::Truncate(square.x));
    const bool isInWall = bots.arena.at(index) == '#';
    // Reports the entry alone; a bot that stays in the wall adds no further faults until it has
    // left it.
    if (isInWall && !watch.wasInWall)
        faults.push_back(Describe("enters a wall in " + watch.player->aiAction.value().str(), *watch.player));
    watch.wasInWall = isInWall;
}

void MatchChronicle::CheckDoors() {
    const PlayerObject& maniac = bots.match.maniac();
    // Stores the new position even if no door is touched, so that the next call starts from here.
    const Tools::Point before = std::exchange(maniacPosition, maniac.GetPosition());
    if (before == maniacPosition) return;
    for (const Data::Door* door : bots.match.level().doors()) {
        // Tests the whole line of the move, as a step may begin on one side of a door and end on
        // the other.
        if (!door->opened->value() && !door->destructed->value() && door->Intersect(before, maniacPosition))
            faults.push_back(Describe("passes a closed door in " + maniac.aiAction.value().str(), maniac));
    }
}

} // namespace GameCore::Testing
