/*
 * Builds up destroyProgress on a repaired generator until it is full, then undoes the whole
 * repair. The ability is active only while the carrier's properties allow it and the level has no
 * power, and the target status asks for a generator that is repaired. Strike runs where the
 * outcome is decided, and its last blow resets both progress values.
 */
#include "simulation/gameplay/abilities/hits/DestroyGenerator.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class DestroyGeneratorTargetStatus final : public TargetStatusOf<Generator> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override {
        return MergeAllTrue(object().repaired, Not(Ability()->level()->powerOn()));
    }
    SharedCell<bool> Check_IsDone() override { return Not(object().repaired); }
};

} // namespace

std::vector<GameInstance*> DestroyGenerator::CollectTargets() { return AsTargets(level()->generators()); }

std::shared_ptr<IAbilityTargetStatus>
DestroyGenerator::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<DestroyGeneratorTargetStatus>(*this, target, parentGraph);
}

SharedCell<float> DestroyGenerator::GetProgressCell(GameInstance* target) {
    return Shared(static_cast<Generator&>(*target).destroyProgress);
}

SharedCell<bool> DestroyGenerator::Check_IsActive() {
    const auto isAllowed = carrier->playerProperties->IsAllowed<Properties::IDestroyGeneratorAction>();
    return AllInGraph(UpdateGraph(), isAllowed, Not(level()->powerOn()));
}

void DestroyGenerator::Strike(float power) {
    auto& generator = static_cast<Generator&>(*currentTarget());
    generator.HitDestroy(power, *carrier);
    // If each blow adds 0.25, the first three return here, and the fourth reaches 1 and goes on.
    if (generator.destroyProgress.value() < 1) return;
    carrier->playerStats->AddStatCount(Stats::PlayerStat::ManiacBreakGenerator, 1);
    generator.Explode(false);
    // With both values at zero, the generator has to be repaired, and later destroyed, from the
    // start.
    generator.repairProgress.value(0);
    generator.destroyProgress.value(0);
}

} // namespace GameCore::Common::Game::Abilities
