#pragma once

#include "config/AbilityData.h"
#include "config/CharacterProperty.h"
#include "engine/core/Routine.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"
#include "simulation/events/HitResultTypes.h"
#include "simulation/gameplay/abilities/IAbilityTargetStatus.h"
#include "simulation/players/PlayerState.h"

#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace GameCore::Tools {
class RoutineScheduler;
} // namespace GameCore::Tools

namespace GameCore::Common::Game::Abilities {

using Data::PlayerActivity;

/// An action that a player starts on a target. Each player has an object of its own for each ability, which
/// its `PlayerAbilities` activates, triggers and cancels.
///
/// The same class runs in every copy of a match. Only the server and bots decide outcomes; the other copies
/// show the use and wait for the server's events.
class BaseAbility {
public:
    static constexpr float REACHABLE_DISTANCE = 5; ///< from within it, a player may walk up to a target
    static constexpr float IGNORING_DISTANCE = 8;  ///< statuses of targets beyond it skip graph updates
    static constexpr float AUTO_CANCEL_TIME = 10;

    explicit BaseAbility(AbilityData data);
    virtual ~BaseAbility() = 0;

    /// Collects the targets and makes a status for each. Called once, when the level is complete.
    virtual void Activate(PlayerObject& player, CellsGraph& parentGraph);
    /// Stops all routines of the ability without reporting the end of a use.
    virtual void Dispose();
    bool Disposed() const { return disposed; }
    /// Returns the name of the class.
    std::string ToString() const;

    const AbilityData ability;
    PlayerObject* carrier = nullptr;
    GameInstance* CurrentSource = nullptr; ///< the drop of the item that is being used
    Cell<float> cooldownTime;              ///< remaining seconds; keeps falling below zero

    // The use.

    /// Starts a use, or its next cycle. `target` must be one of `GetTargets`.
    void Trigger(GameInstance* target);
    void Cancel(bool byPlayer);
    /// Completes the use on the server's word.
    virtual void ForceDone();
    virtual void ApplyHitResult(HitResultTypes) {}

    Stream<GameInstance*, GameInstance*> triggerStream; ///< target and source
    Stream<GameInstance*> doneStream;
    Stream<GameInstance*> cancelStream; ///< cancelled, but not by the player
    Stream<GameInstance*> canceledByPlayer;
    Stream<GameInstance*> processEnded;               ///< ended without being done
    Stream<GameInstance*, float> repeatableEndedPath; ///< the next cycle is due after these seconds
    Stream<GameInstance*> startedWaitngForHitResult;

    // The targets.

    const std::vector<GameInstance*>& GetTargets() const { return targets; }
    const std::vector<std::shared_ptr<IAbilityTargetStatus>>& GetAllTargetStatuses() const {
        return statuses;
    }
    /// Returns null for an object that is no target of this ability.
    IAbilityTargetStatus* GetAbilityTargetStatus(const GameInstance* target) const;
    /// The first status that can trigger, or null.
    const SharedCell<IAbilityTargetStatus*>& AvailableTargetStatus();
    /// The status of the latest use; it stays when the use ends.
    const ICell<IAbilityTargetStatus*>& CurrentTargetStatus() const { return currentTargetStatus; }
    /// The current status of whichever ability the carrier is using.
    const SharedCell<IAbilityTargetStatus*>& ActiveTargetStatus();
    virtual SharedCell<float> GetProgressCell(GameInstance* target);

    // The checks that don't depend on a target.

    const SharedCell<bool>& CanUseAbility();
    const SharedCell<bool>& UseAllowedOrCurrent();
    const SharedCell<bool>& IsCarrierInValidState();
    const SharedCell<bool>& IsInCooldown();
    /// Whether the state of the match enables the ability: nothing is repaired once the power is on.
    const SharedCell<bool>& IsActive();
    const SharedCell<bool>& IsSilent();
    /// The remaining share of `prepare() + cooldown()`.
    const SharedCell<float>& Cooldown();

    // The values by which abilities differ.

    virtual float range() const { return 0.5f; }
    virtual bool measureRangeToRect() const { return false; }
    virtual float prepare() const { return 0; }
    virtual float cooldown() const { return 0; }
    virtual bool repeatable() const { return false; }
    /// Whether the use is done, and not only over, when its cycle ends on the server.
    virtual bool doneOnProcessEnded() const { return false; }
    virtual bool isAuto() const { return false; } ///< triggers by itself as soon as it can
    virtual PlayerActivity activity() const { return PlayerActivity::Idle; }
    /// The character property that gives the ability its power.
    virtual CharacterPropertyEnum Property() const { return CharacterPropertyEnum::NoProperty; }
    float PropertyPower() const;
    int PropertyCost() const;
    float duration() const;

    virtual bool useAnchorPoint() const { return false; }
    virtual bool standingUsing() const { return true; }
    virtual bool remoteWalking() const { return false; } ///< see `RemoteWalk`
    virtual bool canBeCanceledFromJoystick() const { return false; }
    virtual bool UseAutoCancelTimer() const { return false; }
    virtual bool willTurnOffInvisibility() const { return true; }
    virtual bool willTurnOffAncientMask() const { return true; }
    /// An interrupted use is resumed if it needs that and the interrupting ability permits it.
    virtual bool needReturnAfterTriggerAnotherAbility() const { return false; }
    virtual bool mayReturnAfterTriggerThisAbility() const { return false; }

    virtual bool NeedItemConsumingBeforeUse() const { return false; }
    virtual std::optional<std::type_index> consumeItemOnUse() const { return std::nullopt; }
    /// Whether the use starts all the same when that item can't be used.
    virtual bool startsWithoutItem() const { return true; }

    virtual bool needsStatusObject() const { return false; }
    virtual bool needsSelfStatusObject() const { return false; }
    virtual bool showWhenDisabled() const { return false; }
    virtual std::string_view LocalizationTagOfDisabledAbility() const { return {}; }
    virtual bool useTweenFillProgress() const { return false; }
    virtual bool revertUIProgress() const { return false; }

    // The carrier's copy of the match.

    Level* level() const;
    bool isLocal() const;
    bool isServer() const;
    bool isBot() const;
    bool isRemote() const { return !isLocal() && !isServer(); }
    bool IsOfflineLocal() const { return isLocal() && isServer(); }
    /// Returns the age in milliseconds of what the carrier sees of the others.
    std::uint32_t PastTimeFunc(std::uint32_t rtt, std::uint32_t sendRate) const;

protected:
    virtual void SetAllowedStates();
    virtual std::vector<GameInstance*> CollectTargets();
    virtual std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph);
    template <class T>
    static std::vector<GameInstance*> AsTargets(const std::vector<T*>& objects) {
        return {objects.begin(), objects.end()};
    }

    virtual SharedCell<bool> Check_CanUseAbility();
    virtual SharedCell<bool> Check_IsCarrierInValidState();
    virtual SharedCell<bool> Check_IsInCooldown();
    virtual SharedCell<bool> Check_IsActive();
    /// Whether a silence on the carrier blocks the ability.
    virtual bool canBeSilenced() const { return false; }

    /// The main routines: of the local, server and bot copies, and of remote ones.
    virtual Engine::Routine Process();
    virtual Engine::Routine RemoteProcess();
    /// The work of one cycle.
    virtual Engine::Routine ProcessInner();

    virtual void StartInner() {} ///< called on the first trigger of a use
    virtual void OnTriggered(GameInstance*) {}
    virtual void OnStopped(GameInstance*) {} ///< called when a use is done or cancelled
    virtual void CancelInner() {}

    /// Completes the use.
    void Done();
    /// Ends the use without completing it.
    void EndProcess();
    /// Starts the cooldown and the work of a cycle.
    std::shared_ptr<Tools::Coro> StartCycle();
    bool CanRepeat();
    void AskForNextCycle();
    void ResetAutoCancelTimer() { autoCancelTimer = AUTO_CANCEL_TIME; }

    /// Starts a routine that is stopped when the use ends, however it ends.
    std::shared_ptr<Tools::Coro> StartForUse(Engine::Routine routine);
    /// Starts a routine that outlives the use, but not the ability.
    std::shared_ptr<Tools::Coro> StartDetached(Engine::Routine routine);
    Tools::RoutineScheduler& scheduler() const;
    float deltaTime() const;

    bool decidesOutcome() const { return isServer() || isBot(); }
    IAbilityTargetStatus& currentStatus() const { return *currentTargetStatus.value(); }
    GameInstance* currentTarget() const { return currentStatus().Target(); }
    CellsGraph& UpdateGraph() { return *updateGraph; }

    std::vector<PlayerState> carrierAllowedStates;
    bool forcedDone = false;         ///< the use of a remote copy is done after this cycle
    ConnectionCollector connections; ///< ends with the ability

private:
    SharedCell<bool> Check_UseAllowedOrCurrent();
    SharedCell<bool> Check_IsSilent();
    SharedCell<float> CooldownShare();
    SharedCell<IAbilityTargetStatus*> FirstAvailableStatus();
    SharedCell<IAbilityTargetStatus*> StatusOfCurrentAbility();

    void Tick(float delta);
    Engine::Routine AutoCancelCoro();
    void CloseUse();

    std::optional<CellsGraph> updateGraph;
    std::vector<GameInstance*> targets;
    std::vector<std::shared_ptr<IAbilityTargetStatus>> statuses; // in the order of the targets
    Cell<IAbilityTargetStatus*> currentTargetStatus;

    LazyCell<bool> canUseAbility, useAllowedOrCurrent, isCarrierInValidState, isInCooldown, isActive,
        isSilent;
    LazyCell<IAbilityTargetStatus*> availableTarget, activeTargetStatus;
    LazyCell<float> cooldownShare;

    bool isTriggeredFirst = false;
    bool disposed = false;
    float autoCancelTimer = 0;
    ConnectionCollector tails; // the routines of the current use
};

inline std::string ToText(const BaseAbility& ability) { return ability.ToString(); }

} // namespace GameCore::Common::Game::Abilities
