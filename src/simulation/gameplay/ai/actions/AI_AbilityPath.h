#pragma once

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/ai/AIBaseAction.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::AI::Actions {

/// Walks up to the target that an ability has available, and uses the ability on it. With a `period` above 0
/// it starts that anew every so many seconds, unless the use is under way.
class AI_AbilityPathBase : public AIBaseAction {
public:
    bool Check() override { return GetTarget() != nullptr; }
    void Process() override;
    bool finished() override;

protected:
    AI_AbilityPathBase(PlayerAI& ai, Abilities::BaseAbility& used, float period)
        : AIBaseAction(ai), ability(used), repathTime(period) {}

    virtual GameInstance* GetTarget();
    void PrepareInner() override;
    void Clear() override;

    /// Whether the use can go on. The target's validity is left out, since the use itself may end it.
    bool CanKeepUsing() const;
    bool IsTargetValid() const;

    /// Throws a std::runtime_error for null: the bot's table names an action of the other role.
    static Abilities::BaseAbility& Required(Abilities::BaseAbility* found);

    GameInstance* currentTarget = nullptr;

private:
    void NextAbility(GameInstance& target);

    Abilities::BaseAbility& ability;
    const float repathTime;
    float repathCountdown = 0;
};

template <class Ability>
class AI_AbilityPath : public AI_AbilityPathBase {
public:
    explicit AI_AbilityPath(PlayerAI& ai, float period = 0)
        : AI_AbilityPathBase(ai, Required(ai.Player.playerAbilities->GetAbility<Ability>()), period) {}
};

} // namespace GameCore::Common::Game::AI::Actions
