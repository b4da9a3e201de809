/*
 * Checks when an ability's target counts as visible, reachable and usable. The tests replace the
 * level's raycaster with one that gives a fixed answer, so that the result depends on the kind of
 * obstruction and not on the arena. The last test leaves the raycaster alone and looks at when a
 * status notices a change.
 */
#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"

#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/world/IRaycaster.h"
#include "simulation/world/LevelVisibility.h"

namespace GameCore::Common::Game::Abilities {
namespace {

// Reports the same obstruction for every pair of objects, whatever their distance.
class FixedRaycaster final : public IRaycaster {
public:
    explicit FixedRaycaster(VisibilityBlock inTheWay) : block(inTheWay) {}
    VisibilityBlock Raycast(const GameInstance&, const GameInstance&, float, bool) override { return block; }

private:
    VisibilityBlock block;
};

using BaseAbilityTargetStatusTest = AbilityScenario;

TEST_F(BaseAbilityTargetStatusTest, EachKindOfAbilityHasItsOwnObstructions) {
    using enum VisibilityBlock;
    // Each row names what is in the way and which abilities still see their target. Doors, for
    // example, stop all but the one that breaks doors, while WallsTransparent lets only Free
    // through.
    const struct {
        VisibilityBlock block;
        bool repair, free, breakDoor, missile;
    } passes[] = {
        {Obstacles, true, true, true, true},
        {ThorwableBlock, true, true, true, false},
        {DoorsTransparent, false, true, true, false},
        {WallsTransparent, false, true, false, false},
        {Doors, false, false, true, false},
        {Walls, false, false, false, false},
    };
    const auto sees = [this](BaseAbility* ability) {
        IAbilityTargetStatus& status = *ability->GetAllTargetStatuses().front();
        // Placing the carrier also runs the match, so the status has been refreshed with the fixed
        // raycaster before it is read.
        match->Place(*ability->carrier, status.Target()->GetPosition() + Point(0, 3));
        return status.IsTargetVisiblilityValid()->value();
    };
    for (const auto& expected : passes) {
        SCOPED_TRACE(static_cast<int>(expected.block));
        // A new match for each row keeps positions and statuses of the previous one out of the
        // result.
        Begin(Role::Survivor);
        LevelVisibility::Raycaster = std::make_shared<FixedRaycaster>(expected.block);
        EXPECT_EQ(sees(My<Repair>()), expected.repair);
        EXPECT_EQ(sees(My<Free>()), expected.free);
        EXPECT_EQ(sees(Of<BreakDoor>(maniac())), expected.breakDoor);
        EXPECT_EQ(sees(My<UseGrenadeAbility>()), expected.missile);
    }
}

TEST_F(BaseAbilityTargetStatusTest, AHiddenTargetCanBeWalkedToButNotUsed) {
    Begin(Role::Survivor);
    LevelVisibility::Raycaster = std::make_shared<FixedRaycaster>(VisibilityBlock::Walls);
    // The survivor stands at the generator's anchor, so distance can't be the reason for the
    // refusal below.
    StandAt(me(), generator());
    EXPECT_TRUE(StatusOf<Repair>(generator()).CanGetCloserAndTrigger()->value());
    EXPECT_FALSE(Can<Repair>(generator()));
}

TEST_F(BaseAbilityTargetStatusTest, CanBeUpdatedAheadOfThePassesAndTellsWhetherItCanTrigger) {
    Begin(Role::Survivor);
    StandAt(me(), generator());
    auto& status = dynamic_cast<BaseAbilityTargetStatus&>(StatusOf<Repair>(generator()));
    Names texts;
    status.CanTrigger()->BindGraph([&] { texts.push_back(status.ToString()); }).AddTo(connections);
    // No tick follows, so the bound text stays as it was until Update is called by hand. The first
    // entry comes from the binding itself, which runs once immediately.
    generator().repairProgress.value(1);
    EXPECT_EQ(texts, Names{"can trigger"});
    status.Update();
    EXPECT_EQ(texts, (Names{"can trigger", "cant trigger"}));
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
