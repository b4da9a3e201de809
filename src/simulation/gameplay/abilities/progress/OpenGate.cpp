/*
 * Offers the gates of the level as targets of a progress ability and reads validity, completion
 * and progress from a gate's openProgress. The level's power switches the ability on. Starting it
 * sends a signal on the gate; the progress isn't advanced here.
 */
#include "simulation/gameplay/abilities/progress/OpenGate.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/objects/Gate.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class OpenGateTargetStatus final : public TargetStatusOf<Gate> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    // Derived from IsDone, so a gate stops being a target as soon as its progress is full.
    SharedCell<bool> Check_IsTargetValid() override { return Not(IsDone()); }
    SharedCell<bool> Check_IsDone() override { return IsFull(object().openProgress); }
    SharedCell<float> Check_Progress() override { return Shared(object().openProgress); }
};

} // namespace

std::vector<GameInstance*> OpenGate::CollectTargets() { return AsTargets(level()->gates()); }

std::shared_ptr<IAbilityTargetStatus>
OpenGate::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<OpenGateTargetStatus>(*this, target, parentGraph);
}

SharedCell<bool> OpenGate::Check_IsActive() { return level()->powerOn(); }

// The unchecked cast relies on CollectTargets, which offers nothing but gates, and a target must
// be set before the start.
void OpenGate::StartInner() { static_cast<Gate&>(*currentTarget()).openStartStream.Send(); }

} // namespace GameCore::Common::Game::Abilities
