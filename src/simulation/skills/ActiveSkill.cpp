/*
 * Keeps the number of uses in a replicated cell, from which hasUsesLeft is derived. Activation
 * fills it from the skill's truncated value, and only the server then listens for the ability's
 * completions, each of which calls the virtual Trigger.
 */
#include "simulation/skills/ActiveSkill.h"

#include "engine/core/math/Numbers.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/players/PlayerObject.h"
#include "tools/serialization/ReflectionUtil.h"

namespace GameCore::Common::Game::Skills {

ActiveSkill::ActiveSkill() : hasUsesLeft(Map(count, [](std::int32_t uses) { return uses > 0; })) {}

void ActiveSkill::ActivateInner() {
    count.value(Engine::Truncate(Value()));
    const Abilities::BaseAbility* const ability = carrier->isServer() ? GetAbility() : nullptr;
    if (ability) ability->doneStream.Listen([this] { Trigger(); }).AddTo(connections);
}

void ActiveSkill::Trigger() {
    // Stops at zero, so completions after the last use don't make the count negative.
    if (count.value() > 0) count.value(count.value() - 1);
}

std::vector<Data::IGameInstanceState*> ActiveSkill::GatherStates() {
    static const Tools::StateFields<IGameInstanceState, ActiveSkill> fields{
        {"count", Tools::GameInstanceStatePhase::Normal, Tools::StateTargetAttribute(), &ActiveSkill::count}};
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

} // namespace GameCore::Common::Game::Skills
