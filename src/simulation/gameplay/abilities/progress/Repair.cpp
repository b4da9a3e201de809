/*
 * Offers the generators of the level as targets of a progress ability and reads validity,
 * completion and progress from a generator's repairProgress. The ability works while the level's
 * power is off, and a tool box is tied to its use unless an effect on the carrier stands in for
 * it.
 */
#include "simulation/gameplay/abilities/progress/Repair.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/items/SurvivorItems.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class RepairTargetStatus final : public TargetStatusOf<Generator> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override { return Not(IsDone()); }
    SharedCell<bool> Check_IsDone() override { return IsFull(object().repairProgress); }
    SharedCell<float> Check_Progress() override { return Shared(object().repairProgress); }
};

} // namespace

// Asks the effects at each call: a carrier that already has the repair effect needs no further
// item.
bool Repair::NeedItemConsumingBeforeUse() const {
    return !carrier->playerEffects->HasEffect<Effects::RepairItemEffect>();
}

std::optional<std::type_index> Repair::consumeItemOnUse() const { return typeid(Items::ToolBox); }

std::vector<GameInstance*> Repair::CollectTargets() { return AsTargets(level()->generators()); }

std::shared_ptr<IAbilityTargetStatus>
Repair::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<RepairTargetStatus>(*this, target, parentGraph);
}

// Negates the same power cell that opening a gate uses as it is, so power coming on ends repairs
// and enables the gates.
SharedCell<bool> Repair::Check_IsActive() { return StepInGraph(Not(level()->powerOn()), UpdateGraph()); }

} // namespace GameCore::Common::Game::Abilities
