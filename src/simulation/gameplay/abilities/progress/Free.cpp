/*
 * Lets a survivor open a cage from outside, with the cage's freeProgress as the single source for
 * both progress and completion. The target status also keeps this use apart from the prisoner's
 * own attempt.
 */
#include "simulation/gameplay/abilities/progress/Free.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/objects/Cage.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class FreeTargetStatus final : public TargetStatusOf<Cage> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override {
        // Looks for FreeSelf on this cage across the level, so picking the lock from inside blocks
        // help from outside.
        const auto isBeingPicked = Ability()->level()->levelAbilities->IsTargetOfAbility<FreeSelf>(object());
        // One true cell is enough to reject the cage: already full, being picked, or its prisoner
        // busy. A finished cage therefore stops being a valid target.
        return Not(MergeAnyTrue(IsDone(), isBeingPicked, object().LockedPlayerBusy));
    }
    SharedCell<bool> Check_IsDone() override { return IsFull(object().freeProgress); }
    SharedCell<float> Check_Progress() override { return Shared(object().freeProgress); }
    VisibilityBlock blockedBy() const override { return VisibilityBlock::FreeBlock; }
};

} // namespace

std::vector<GameInstance*> Free::CollectTargets() { return AsTargets(level()->cages()); }

std::shared_ptr<IAbilityTargetStatus>
Free::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<FreeTargetStatus>(*this, target, parentGraph);
}

} // namespace GameCore::Common::Game::Abilities
