#pragma once

#include "reactive/cells/DerivedCell.h"
#include "simulation/replication/GameInstanceState.h"
#include "simulation/skills/BaseSkill.h"

namespace GameCore::Common::Game::Skills {

/// A skill with a number of uses. Each completion of its ability spends one.
class ActiveSkill : public BaseSkill {
public:
    ActiveSkill();

    Data::GameInstanceState<std::int32_t> count;

protected:
    void ActivateInner() override;
    /// Returns null if the carrier lacks the ability.
    virtual Abilities::BaseAbility* GetAbility() const = 0;
    virtual void Trigger();

    DerivedCell<bool> hasUsesLeft;

private:
    std::vector<IGameInstanceState*> GatherStates() override;
};

} // namespace GameCore::Common::Game::Skills
