/*
 * Offers the level's doors as targets and lets each successful hit damage one of them. The status
 * cells tell which doors can be struck and how far the work has got, while CheckHitResult looks at
 * the door again when the blow falls. Strike then does the damage, and ShowStrike reports the hit
 * through the door's hitStream.
 */
#include "simulation/gameplay/abilities/hits/BreakDoor.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/objects/Door.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class BreakDoorTargetStatus final : public TargetStatusOf<Door> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override { return Not(MergeAnyTrue(IsDone(), object().opened)); }
    SharedCell<bool> Check_IsDone() override { return object().destructed; }
    SharedCell<float> Check_Progress() override { return Remainder(object().hp); }
    VisibilityBlock blockedBy() const override { return VisibilityBlock::AbilityBlockWithoutDoors; }
};

} // namespace

std::vector<GameInstance*> BreakDoor::CollectTargets() { return AsTargets(level()->doors()); }

std::shared_ptr<IAbilityTargetStatus>
BreakDoor::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<BreakDoorTargetStatus>(*this, target, parentGraph);
}

HitResultTypes BreakDoor::CheckHitResult(GameInstance* target) {
    // The door may have been opened, or the maniac moved away, during the preparation; either
    // turns the blow into a miss.
    const bool isClosed = !static_cast<Door&>(*target).opened->value();
    const bool lands = isClosed && currentStatus().IsTargetWithinAvailableRange()->value();
    return lands ? HitResultTypes::SuccessNormal : HitResultTypes::MissRange;
}

void BreakDoor::Strike(float power) {
    auto& door = static_cast<Door&>(*currentTarget());
    door.Hit(power, *carrier);
    // Read after Hit, so that the blow which breaks the door earns the credit.
    if (door.destructed->value()) Credit(Stats::PlayerStat::ManiacDoor);
}

void BreakDoor::ShowStrike() { static_cast<Door&>(*currentTarget()).hitStream.Send(carrier); }

} // namespace GameCore::Common::Game::Abilities
