#pragma once

#include "engine/core/text/Text.h"
#include "simulation/players/PlayerState.h"
#include "tools/geometry/Point.h"

#include <cstdint>
#include <typeindex>

namespace GameCore::Common::Game::AI {

/// Something that a bot can do. Each bot has one object per configured action, which is reused whenever the
/// action becomes current: `Prepare`, then `Process` once per update until it is `finished` or displaced,
/// then `Cancel`.
class AIBaseAction {
public:
    explicit AIBaseAction(PlayerAI& ai);
    virtual ~AIBaseAction() = default;
    AIBaseAction(const AIBaseAction&) = delete;
    AIBaseAction& operator=(const AIBaseAction&) = delete;

    /// Whether the action is possible now.
    virtual bool Check() = 0;
    void Prepare() { PrepareInner(); }
    virtual void Process() {}
    virtual bool finished() = 0;
    void Cancel() { Clear(); }

    /// Whether the bot stands still on purpose, so that the idle check must not end the action.
    virtual bool IgnoreIdleCheck() const { return false; }

    Engine::Text DebugName;
    PlayerState State = {}; ///< the state of the bot that the action is for
    std::int32_t priority = 0;
    std::int32_t priorityDispersion = 0; ///< by how much a score may differ from `priority`
    std::int32_t breakability = 0;       ///< it may displace only actions whose breakability is lower

protected:
    virtual void PrepareInner() {}
    virtual void Clear() {}

    bool isMoving() const;
    bool IsPowerOn() const;
    float deltaTime() const;
    PlayerMovement& movement() const;
    /// A range of 0 stands for the bot's vision distance.
    bool IsSeen(const GameInstance& target, float range = 0) const;
    /// Returns the target's position or, with `lastSeen`, where the bot last saw that player: the empty point
    /// if that was more than `actuality` seconds ago, where 0 is no limit.
    Point GetPosition(const GameInstance& target, bool lastSeen, float actuality = 0) const;
    /// Whether the progress of the target, such as a generator's repair, is full.
    static bool IsComplete(const GameInstance& target);
    /// Survivors don't stop for healing where the maniac starts.
    bool IsFarFromManiacSpawn() const;

    /// Hands over to the breaking of a closed door that is just ahead on a maniac's path. Returns false if
    /// there is none, or while the bot can't: when it is silenced, or busy with a hit.
    bool BreakDoorInTheWay();

    /// Uses the first of these items that the bot has and can use, unless it has only just used one.
    template <class... Item>
    void UseItem() {
        static_cast<void>((UseItem(typeid(Item)) || ...));
    }

    PlayerAI& controller;
    PlayerObject& player;
    Level& level;

private:
    bool IsDoorInTheWay();
    bool UseItem(std::type_index type);
};

} // namespace GameCore::Common::Game::AI
