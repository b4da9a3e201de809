#pragma once

#include "engine/core/Routine.h"
#include "engine/core/time/TimeSource.h"
#include "reactive/cells/Cell.h"
#include "simulation/fwd.h"
#include "simulation/gameplay/ai/AIMemory.h"
#include "tools/geometry/Point.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace GameCore::Common::Game::AI {

class AIBaseAction;

/// When a survivor bot looks for a safe place, in map units from the maniac.
struct SafePlaceRange {
    float distance = 15;     ///< it may start to within this
    float deltaToFinish = 5; ///< and stops this much farther away
};

/// The brain of a bot. It runs one action at a time, and three times a second looks for a better one. The
/// actions drive the player through the same operations as a human's input.
class PlayerAI {
public:
    explicit PlayerAI(PlayerObject& player);

    void Start();
    void Stop();
    void Dispose();
    /// Drops the current action at the next step, and does nothing for that time.
    void Sleep(float seconds) { sleepTime = seconds; }

    /// Ends the current action and stops the player.
    void DestroyAction(bool cancelAbility);
    void ForceStartAction(AIBaseAction& action);

    bool IsRunning() const { return isRunning; }
    AIBaseAction* currentAction() const { return current; }
    /// Returns the bot's action of this class, or null if its table has none.
    template <class Action>
    Action* FindAction() const;
    /// Whether this survivor is so close to an open gate that it runs for it, whatever the maniac does.
    bool EscapeLevelForce() const { return escapeLevelForce; }

    PlayerObject& Player;
    Cell<Engine::Text> CurrentActionName; ///< of the action started last
    AIMemory memory;
    SafePlaceRange safePlace;
    std::optional<Engine::UtcTime> LastTimeUsedItem;

    // Counted over all matches of the process. Any thread may use these.
    static inline std::atomic<std::int32_t> ActiveBots = 0;
    static inline std::atomic<std::int32_t> RoomsWithActiveBots = 0;
    static void IncActiveBots() { ++ActiveBots; }
    static void DecActiveBots() { --ActiveBots; }
    static void IncRoomsWithActiveBots() { ++RoomsWithActiveBots; }
    static void DecRoomsWithActiveBots() { --RoomsWithActiveBots; }

private:
    void Init();
    void EndStepping();
    Engine::Routine StopLater();
    Engine::Routine StepCoro();
    void Step(float deltaTime);
    void CheckIdle(float deltaTime);
    void CheckEscape();
    void CheckActionWhenDue(float deltaTime);
    void CheckAction();
    std::int32_t Score(AIBaseAction& action) const;

    bool isRunning = false;
    bool escapeLevelForce = false;
    std::vector<std::shared_ptr<AIBaseAction>> actions; // in the order of the configuration
    std::vector<AIBaseAction*> priorityActions;         // the best of one check; reused
    AIBaseAction* current = nullptr;
    Point lastPosition;
    float sleepTime = 0;
    float idleTime = 0;
    float actionCheckTime = 0;
    ConnectionCollector stepping; // holds the routine while the bot runs
    ConnectionCollector connections;
};

template <class Action>
Action* PlayerAI::FindAction() const {
    for (const auto& action : actions) {
        if (auto* const found = dynamic_cast<Action*>(action.get())) return found;
    }
    return nullptr;
}

} // namespace GameCore::Common::Game::AI
