/*
 * Lets the maniac push the opening of a gate back towards zero. The target status rules out gates
 * that are open or have no progress to lose. A successful hit reaches Strike, which works on
 * openProgress through the gate's Hit, and then ShowStrike, which reports it on the gate's
 * hitStream.
 */
#include "simulation/gameplay/abilities/hits/BreakGate.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/objects/Gate.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class BreakGateTargetStatus final : public TargetStatusOf<Gate> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override { return Not(MergeAnyTrue(IsDone(), object().opened)); }
    // An untouched gate counts as done, so it can't be a target until its opening has begun.
    SharedCell<bool> Check_IsDone() override { return IsEmpty(object().openProgress); }
    SharedCell<float> Check_Progress() override { return Shared(object().openProgress); }
};

} // namespace

std::vector<GameInstance*> BreakGate::CollectTargets() { return AsTargets(level()->gates()); }

std::shared_ptr<IAbilityTargetStatus>
BreakGate::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<BreakGateTargetStatus>(*this, target, parentGraph);
}

SharedCell<float> BreakGate::GetProgressCell(GameInstance* target) {
    return Remainder(static_cast<Gate&>(*target).openProgress);
}

void BreakGate::Strike(float power) {
    auto& gate = static_cast<Gate&>(*currentTarget());
    gate.Hit(power, *carrier);
    // Hit has done its work by now, so the blow that uses up the progress earns the credit.
    if (gate.openProgress.value() <= 0) Credit(Stats::PlayerStat::ManiacGate);
}

void BreakGate::ShowStrike() { static_cast<Gate&>(*currentTarget()).hitStream.Send(carrier); }

} // namespace GameCore::Common::Game::Abilities
