/*
 * Lets a caged player fill a bar on the cage and then draw lots for freedom. ProcessInner replaces
 * the cycle of BaseHit: it ticks the progress, waits for the outcome where awaitsOutcome asks for
 * it, applies the result and clears the bar. The chance grows with the failures kept in attempts,
 * and a success opens the cage by filling its freeProgress. LockpickOf looks the lock pick up
 * afresh, both for the message and for its use after the draw.
 */
#include "simulation/gameplay/abilities/hits/FreeSelf.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/items/UnlockItems.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class FreeSelfTargetStatus final : public TargetStatusOf<Cage> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    // A Free ability aimed at this cage goes first, and meanwhile the player inside can't start a
    // try.
    SharedCell<bool> Check_IsTargetValid() override {
        const auto isBeingFreed = Ability()->level()->levelAbilities->IsTargetOfAbility<Free>(object());
        return MergeAllTrue(Is(object().LockedPlayer, &carrier()), Not(isBeingFreed));
    }

    // An ability past its moving stage blocks the trigger but doesn't hide the button, as
    // IsOffered leaves that condition out.
    SharedCell<bool> Check_CanTrigger() override {
        const auto isBusy = Map(carrier().playerAbilities->CurrentAbilityState, IsPastMoving);
        return AllInGraph(UpdateGraph(), IsOffered(), Not(isBusy));
    }

    // The carrier sits in the cage already, so there is no way to walk and nothing to add to
    // CanTrigger.
    SharedCell<bool> Check_CanComeAndTrigger() override { return CanTrigger(); }

    // The cage has room for one button, and healing comes first.
    SharedCell<bool> Check_StatusObjectHasToBeShown() override {
        auto* const heal = carrier().playerAbilities->GetAbility<HealSelfLocked>();
        return MergeAllTrue(IsOffered(), heal ? Is(heal->AvailableTargetStatus(), nullptr) : Constant(true));
    }

    SharedCell<float> Check_Progress() override { return Shared(object().freeSelfProgress); }

    SharedCell<bool> IsOffered() {
        return MergeAllTrue(IsTargetValid(), Ability()->IsCarrierInValidState(), Ability()->IsActive());
    }
};

/// Returns null without one.
Items::BaseItem* LockpickOf(const PlayerObject& player) {
    const Items::PlayerItems& items = *player.playerItems;
    Items::BaseItem* const lockpick = items.GetItemOfType<Items::Lockpick>();
    return lockpick ? lockpick : items.GetItemOfType<Items::GoldenLockpick>();
}

} // namespace

std::string_view FreeSelf::LocalizationTagOfDisabledAbility() const {
    return LockpickOf(*carrier) ? "Map_message_abilityNotReady" : "Map_message_abilityFreeDisabled";
}

void FreeSelf::SetAllowedStates() { carrierAllowedStates = {PlayerState::Locked}; }

std::vector<GameInstance*> FreeSelf::CollectTargets() { return AsTargets(level()->cages()); }

std::shared_ptr<IAbilityTargetStatus>
FreeSelf::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<FreeSelfTargetStatus>(*this, target, parentGraph);
}

SharedCell<bool> FreeSelf::Check_CanUseAbility() { return Constant(true); }

// Stays active during a try, which may spend the last lock pick.
SharedCell<bool> FreeSelf::Check_IsActive() {
    return MergeAnyTrue(
        carrier->playerProperties->IsAllowed<Properties::IFreeSelfAction>(),
        Is(carrier->playerAbilities->CurrentAbility, this));
}

SharedCell<float> FreeSelf::ChanceByAttempts() {
    // With a base of 0.2 the first try has a chance of 0.2, the third, after two failures, 0.6,
    // and the fifth 1.
    return Merge(
        attempts, carrier->GetProperty(CharacterPropertyEnum::unlock_chance), [](int failures, float base) {
            return static_cast<float>(failures + 1) * base;
        });
}

Engine::Routine FreeSelf::ProcessInner() {
    auto* const cage = static_cast<Cage*>(currentTarget());
    scheduler().StopCoroutine(progressCoro); // that of a cancelled try would fill the same bar
    progressCoro = StartDetached(TickLocalProgress(cage));
    co_yield progressCoro;
    if (awaitsOutcome()) co_yield StartForUse(WaitForOutcome());

    HitResult();
    // The cage is opened on the server alone, while the report and the cleared bar below follow on
    // every copy that gets here.
    if (succeeded() && isServer()) Release(*cage);
    carrier->freeSelfResultStream.Send(succeeded());
    cage->freeSelfProgress.value(0);
}

Engine::Routine FreeSelf::TickLocalProgress(Cage* cage) {
    Cell<float>& progress = cage->freeSelfProgress;
    const auto rate = carrier->GetProperty(CharacterPropertyEnum::free);
    // A cancelled try can leave the bar partly filled, since ProcessInner clears it only at its
    // end.
    progress.value(0);
    while (progress.value() < 1) {
        // A rate of 2 against a cost of 40 adds 0.05 a second and so takes 20 seconds. The rate is
        // read on every update, so a change counts at once.
        progress.value(progress.value() + deltaTime() * rate->value() / static_cast<float>(Cage::freeCost()));
        co_yield scheduler().WaitUpdate();
    }
}

HitResultTypes FreeSelf::CheckHitResult(GameInstance*) {
    // The chance is read before attempts changes, so a failure helps only the next try.
    const bool opens = level()->random.NextDouble() < static_cast<double>(Chance()->value());
    attempts.value(opens ? 0 : attempts.value() + 1);
    return opens ? HitResultTypes::SuccessNormal : HitResultTypes::MissRange;
}

void FreeSelf::HitResult() {
    BaseHit::HitResult();
    // The lock pick is used whether the try succeeded or failed.
    if (Items::BaseItem* const lockpick = LockpickOf(*carrier)) lockpick->Trigger();
}

void FreeSelf::Release(Cage& cage) {
    carrier->playerStats->AddStat(Stats::PlayerStat::SurvivorFree, 1);
    carrier->playerStats->AddStatCount(Stats::PlayerStat::SurvivorFreeSelf, 1);
    cage.freeProgress.value(1);
}

} // namespace GameCore::Common::Game::Abilities
