/*
 * Takes back the repairs on a generator, blow by blow, and makes it explode when none are left. A
 * generator is a target only while it has some progress, isn't repaired yet and the level's power
 * is off. A repaired one belongs to DestroyGenerator instead, so the two abilities never share a
 * target.
 */
#include "simulation/gameplay/abilities/hits/BreakGenerator.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/objects/Generator.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class BreakGeneratorTargetStatus final : public TargetStatusOf<Generator> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override {
        return Not(MergeAnyTrue(IsDone(), object().repaired, Ability()->level()->powerOn()));
    }
    SharedCell<bool> Check_IsDone() override { return IsEmpty(object().repairProgress); }
    SharedCell<float> Check_Progress() override { return Shared(object().repairProgress); }
};

} // namespace

std::vector<GameInstance*> BreakGenerator::CollectTargets() { return AsTargets(level()->generators()); }

std::shared_ptr<IAbilityTargetStatus>
BreakGenerator::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<BreakGeneratorTargetStatus>(*this, target, parentGraph);
}

SharedCell<float> BreakGenerator::GetProgressCell(GameInstance* target) {
    return Remainder(static_cast<Generator&>(*target).repairProgress);
}

void BreakGenerator::Strike(float power) {
    auto& generator = static_cast<Generator&>(*currentTarget());
    generator.Hit(power, *carrier);
    // Credit and explosion belong to the last blow: with 0.3 left and blows of 0.1, the first two
    // return here.
    if (generator.repairProgress.value() > 0) return;
    Credit(Stats::PlayerStat::ManiacGenerator);
    generator.Explode(false);
}

} // namespace GameCore::Common::Game::Abilities
