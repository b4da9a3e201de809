/*
 * Runs a bot as a coroutine on the level's scheduler. Start builds the actions on first use and
 * launches the loop; each step ends a stalled action, updates the escape flag, processes the
 * current action, refreshes the memory and, when due, looks for an action of higher rank. Switches
 * go through ForceStartAction and DestroyAction, which keep the current action, the movement and
 * the player's ability in step. Stop ends the loop but leaves the bot able to start again, while
 * Dispose also drops the subscription to the player's state.
 */
#include "simulation/gameplay/ai/PlayerAI.h"

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/ai/AIActionFactory.h"
#include "simulation/gameplay/ai/AIBaseAction.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/Anchor.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace GameCore::Common::Game::AI {

using Abilities::AbilityStates;

namespace {

constexpr float actionCheckDelay = 0.33f;
constexpr float maxIdleTime = 1;
constexpr float stopDelay = 2;            // after the player's death or escape
constexpr float beginnerManiacDelay = 10; // the survivors' head start
constexpr float forcedEscapeDistance = 15;

// A configured action must list a weight for the role in use; a missing one throws while the
// actions are being built.
std::int32_t WeightFor(Data::AIRole role, const Data::GameDataStorage::AIActionPriority& entry) {
    const auto weight = entry.roles.find(ToText(role));
    if (weight != entry.roles.end()) return weight->second;
    throw std::runtime_error(
        "the bot action " + entry.Action + " has no weight for " + std::string(ToText(role)));
}

PlayerState StateFor(const Data::GameDataStorage::AIAction& action) {
    if (action.State.empty()) return PlayerState::Normal;
    for (const PlayerState state : EnumValues(PlayerState())) {
        if (ToText(state) == action.State) return state;
    }
    throw std::runtime_error(
        "the bot action " + action.Action + " is for \"" + action.State + "\", which is no player state");
}

/// Whether the gate is open and near, and the survivor would reach its exit before the maniac.
bool IsWayOut(const Gate& gate, const PlayerObject& survivor) {
    if (!gate.opened->value()) return false;
    const Exit& exit = *gate.exit();
    const float toExit = exit.Distance(survivor);
    // The second test also accepts a survivor who has passed the gate: with gate and exit 4 apart,
    // being within 19 of the exit is enough.
    const bool isNear = gate.Distance(survivor) <= forcedEscapeDistance ||
        toExit <= gate.Distance(exit) + forcedEscapeDistance;
    // A tie goes to the survivor: with both 6 from the exit, this is still a way out.
    return isNear && exit.Distance(*survivor.level->maniac()) >= toExit;
}

bool IsWaitingForServer(AbilityStates state) {
    using enum AbilityStates;
    return state == WaitingForServerApproval || state == WaitingForHitResult || state == ApplyingHitResult;
}

} // namespace

PlayerAI::PlayerAI(PlayerObject& player) : Player(player), memory(player) {
    const auto stopWhenOut = [this] {
        if (!Player.CheckState(PlayerState::Dead, PlayerState::Escaped)) return;
        // Held by connections and not by stepping, because the routine calls Stop, which disposes
        // of stepping.
        Player.level->scheduler.StartCoroutine(StopLater())->AddTo(connections);
    };
    Player.state.OnChanged(stopWhenOut).AddTo(connections);
}

// May be called again. The actions are built once and reused, and a bot that is already running
// just has its flag and last position refreshed, with no second loop or count.
void PlayerAI::Start() {
    if (actions.empty()) Init();
    Player.playerData()->isBot = true;
    lastPosition = Player.GetPosition();
    if (std::exchange(isRunning, true)) return;

    Level& level = *Player.level;
    // The flag belongs to the level, so its first bot counts the room and later ones don't.
    if (!std::exchange(level.AnyBots, true)) IncRoomsWithActiveBots();
    IncActiveBots();
    level.scheduler.StartCoroutine(StepCoro())->AddTo(stepping);
}

void PlayerAI::Stop() {
    Player.playerData()->isBot = false;
    EndStepping();
    DestroyAction(true);
}

// Unlike Stop, forgets the current action without calling Cancel and leaves the movement and
// abilities of the player alone.
void PlayerAI::Dispose() {
    EndStepping();
    connections.Dispose();
    current = nullptr;
}

void PlayerAI::DestroyAction(bool cancelAbility) {
    if (!current) return;
    Player.playerMovement->StopMovement(StopReason::AIAgentDestroyedAction);
    // The pointer is cleared before Cancel runs, so a call back into DestroyAction from there
    // finds no action and returns.
    std::exchange(current, nullptr)->Cancel();
    if (cancelAbility) Player.playerAbilities->TryCancelCurrentAbility(Player.isServer());
    if (Player.StuckedAnchor) Player.StuckedAnchor->Refresh();
}

// Restarting the action that is already current calls Prepare again without a Cancel before it. A
// different one is ended first, together with any ability it was using.
void PlayerAI::ForceStartAction(AIBaseAction& action) {
    if (current != &action) DestroyAction(true);
    current = &action;
    CurrentActionName.value(action.DebugName);
    action.Prepare();
}

void PlayerAI::Init() {
    memory.Analyze();
    const Data::PlayerData& record = *Player.playerData();
    for (const auto& entry : Data::GameDataStorage::GetAILevel(record.role(), record.aiLevel).actions) {
        const auto& description = Data::GameDataStorage::GetAIAction(entry.Action);
        auto action = AIActionFactory::CreateAction(description, *this);
        // An unknown class costs the bot just this one action, whereas a bad state or a missing
        // weight throws below.
        if (!action) continue;
        action->State = StateFor(description);
        action->priority = WeightFor(record.aiRole, entry);
        action->priorityDispersion = entry.Modificator;
        action->breakability = entry.Breakability;
        actions.push_back(std::move(action));
    }
}

void PlayerAI::EndStepping() {
    // The exchange lets the count drop once per start, even when Stop is followed by Dispose.
    if (std::exchange(isRunning, false)) DecActiveBots();
    stepping.Dispose();
}

Engine::Routine PlayerAI::StopLater() {
    co_yield Player.level->scheduler.WaitSeconds(stopDelay);
    Stop();
}

Engine::Routine PlayerAI::StepCoro() {
    Tools::RoutineScheduler& scheduler = Player.level->scheduler;
    const Data::PlayerData& record = *Player.playerData();
    if (record.aiLevel == 1 && record.aiRole == Data::AIRole::Maniac)
        co_yield scheduler.WaitSeconds(beginnerManiacDelay);
    for (;;) {
        if (Player.startTimer.value() > 0) co_yield scheduler.WaitSeconds(Player.startTimer.value());
        if (Player.stunned.value()) {
            DestroyAction(true);
            co_yield scheduler.WaitUpdate();
        }
        // Reading the time also resets it, so one call of Sleep causes one pause. Afterwards the
        // loop begins anew, so that the start timer and a stun are looked at before the next step.
        if (const float seconds = std::exchange(sleepTime, 0.0f); seconds > 0) {
            DestroyAction(true);
            co_yield scheduler.WaitSeconds(seconds);
            continue;
        }
        Step(Player.level->timer.deltaTime());
        co_yield scheduler.WaitUpdate();
    }
}

// The escape flag is updated before Process so that the action sees the present value. A finished
// action ends before the check for a new one, which doesn't wait for its timer when nothing is
// current, so a successor can start in the same step.
void PlayerAI::Step(float deltaTime) {
    CheckIdle(deltaTime);
    if (!Player.IsManiac()) CheckEscape();
    if (current) current->Process(); // may end the action, or start another
    memory.Step(deltaTime);
    if (current && current->finished()) DestroyAction(false);
    CheckActionWhenDue(deltaTime);
}

/// Ends an action that keeps the bot standing for no reason.
void PlayerAI::CheckIdle(float deltaTime) {
    if (Player.Distance(std::exchange(lastPosition, Player.GetPosition())) > 0.001f) {
        idleTime = 0;
        return;
    }
    const bool isBusy = Player.playerAbilities->CurrentAbilityState.value() == AbilityStates::Using;
    // These cases pause the idle time without resetting it; only movement or the end of the action
    // does that.
    if (!current || current->IgnoreIdleCheck() || isBusy || Player.isRecovering()) return;
    idleTime += deltaTime;
    // Exactly one second is still allowed: with steps of 0.25, the action ends at the fifth, at
    // 1.25.
    if (idleTime <= maxIdleTime) return;
    DestroyAction(true);
    idleTime = 0;
}

void PlayerAI::CheckEscape() {
    const bool hasWayOut =
        std::ranges::any_of(Player.level->gates(), [this](Gate* gate) { return IsWayOut(*gate, Player); });
    // Acts on a change in either direction, so the bot chooses again both when a way out appears
    // and when it is lost.
    if (std::exchange(escapeLevelForce, hasWayOut) != hasWayOut) DestroyAction(true);
}

void PlayerAI::CheckActionWhenDue(float deltaTime) {
    actionCheckTime -= deltaTime;
    if (current && actionCheckTime > 0) return;
    // Returns before the timer is set again, so the check takes place at the first step after the
    // server's answer.
    if (IsWaitingForServer(Player.playerAbilities->CurrentAbilityState.value())) return;

    // The jitter keeps the bots from all thinking in the same tick.
    actionCheckTime = actionCheckDelay * Player.level->random.GetRandom(1.0f, 0.1f, 0.01f);
    const auto& profiler = Player.level->scheduler.Profiler;
    if (profiler) profiler->AI.Start();
    CheckAction();
    if (profiler) profiler->AI.Stop();
}

void PlayerAI::CheckAction() {
    if (Player.CheckState(PlayerState::Stunned, PlayerState::Dead)) return;
    priorityActions.clear();
    std::int32_t best = 0;
    for (const auto& action : actions) {
        const std::int32_t score = Score(*action);
        if (score == 0) continue;
        // Scores of 5, 8 and 8 leave the two eights, one of which is drawn at random below. The
        // test for an empty list lets a negative first score in, although best starts at 0.
        if (priorityActions.empty() || score > best) {
            priorityActions.clear();
            best = score;
        }
        if (score == best) priorityActions.push_back(action.get());
    }
    // With no candidate the current action simply goes on.
    if (priorityActions.empty()) return;
    const auto count = static_cast<std::int32_t>(priorityActions.size());
    ForceStartAction(
        *priorityActions[static_cast<std::size_t>(Player.level->random.GetRandomFromRange(count))]);
}

/// Returns 0 for an action that is impossible, or that may not displace the current one.
std::int32_t PlayerAI::Score(AIBaseAction& action) const {
    // Equal breakability isn't enough, which also rules out the current action itself.
    if (current && action.breakability <= current->breakability) return 0;
    const std::int32_t score = Player.level->random.GetRandom(action.priority, action.priorityDispersion);
    // The drawn score must beat the plain priority of the current action, not the score it won
    // with. Against a priority of 10, an action of priority 12 and dispersion 3 loses if it draws
    // 9.
    if (current && score <= current->priority) return 0;
    // Check is asked last, just for actions that may displace the current one. A drawn score of 0
    // counts as impossible even if Check agrees.
    return action.Check() ? score : 0;
}

} // namespace GameCore::Common::Game::AI
