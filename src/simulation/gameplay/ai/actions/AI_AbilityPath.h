#pragma once

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/ai/AIBaseAction.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::AI::Actions {

/// Walks up to the target that an ability has available, and uses the ability on it.
class AI_AbilityPathBase : public AIBaseAction {
public:
    bool Check() override { return GetTarget() != nullptr; }
    bool finished() override;

protected:
    AI_AbilityPathBase(PlayerAI& ai, Abilities::BaseAbility& used) : AIBaseAction(ai), ability(used) {}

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
    Abilities::BaseAbility& ability;
};

template <class Ability>
class AI_AbilityPath : public AI_AbilityPathBase {
public:
    explicit AI_AbilityPath(PlayerAI& ai)
        : AI_AbilityPathBase(ai, Required(ai.Player.playerAbilities->GetAbility<Ability>())) {}
};

} // namespace GameCore::Common::Game::AI::Actions
