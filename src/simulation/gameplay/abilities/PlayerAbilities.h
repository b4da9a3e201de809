#pragma once

#include "simulation/gameplay/abilities/AbilityList.h"
#include "simulation/gameplay/abilities/AbilityStates.h"

#include <functional>

namespace GameCore::Common::Game::Abilities {

class AbilityEventReceiver;
class AbilityLog;
class AbilityUseExchange;
class RemoteWalk;

/// The abilities of one player, and the state of the one in use.
///
/// Bots and the player of the hosting device trigger an ability at once; the player of a remote host asks the
/// server first. Copies of other machines' players follow what they are told.
class PlayerAbilities final : public AbilityList {
public:
    static constexpr float ABILITIES_ANALIZE_PERIOD = 0.05f;

    using Callback = std::function<void()>;

    PlayerAbilities(PlayerObject& player, const Data::CharacterData& character);
    ~PlayerAbilities();

    /// Activates the abilities, which collect their targets from the level.
    void Init();
    void Start();
    /// Cancels the current use, and refuses new ones until the next `Start`.
    void Stop();
    void Dispose();
    bool IsRunning() const { return running; }
    bool Disposed() const { return disposed; }

    PlayerObject* const Player;
    CellsGraph UpdateGraph;

    // Starting and cancelling.

    /// Makes the ability current, and uses it as soon as the player is close enough. `onArrive` is called
    /// then. `moveOrder` must restart the walk; it is called if an item had to be used first.
    void StartMovingToUsePosition(
        BaseAbility* ability, GameInstance* target, Callback onArrive = {}, Callback moveOrder = {});
    void CancelMovingToUsePosition();
    void StartAbilityImmediately(BaseAbility* ability, GameInstance* target, GameInstance* source);
    /// Without `force`, only a progress ability stops at once; the others finish their cycle.
    void TryCancelCurrentAbility(bool force);
    void TryCancelCurrentAbilityFromJoystick();
    const ICell<bool>& CancelWhenPossible() const { return cancelWhenPossible; }
    /// Makes the next trigger count as the start of a use.
    void ResetFirstTrigger() { firstTrigger = true; }
    AbilityEventReceiver& eventReceiver() { return *receiver; }

    // The current use.

    Cell<BaseAbility*> CurrentAbility;
    Cell<AbilityStates> CurrentAbilityState;
    Cell<GameInstance*> CurrentAbilityTarget;
    Cell<IAbilityTargetStatus*> CurrentAbilityTargetStatus;
    Cell<GameInstance*> CurrentAbilitySource;
    Cell<Point> CurrentAbilityTargetPoint{Point::Empty};
    Cell<BaseAbility*> PreviousAbility; ///< interrupted, and to be resumed
    Cell<GameInstance*> PreviousAbilityTarget;
    Point AbilityStartPoint; ///< where the player stood when the server accepted the use

    const SharedCell<bool> AllowMovement;
    const SharedCell<bool> AllowUseAbility;
    const SharedCell<PlayerActivity> CurrentPlayerActivity;

    using UseStream = Stream<BaseAbility*, GameInstance*>;                       ///< ability and target
    using SourcedUseStream = Stream<BaseAbility*, GameInstance*, GameInstance*>; ///< and the source

    UseStream StartMovingToUseAbilityPoint;
    UseStream ArrivedToUseAbilityPoint;
    UseStream CancelMovingToUseAbilityPoint; ///< the set itself sends `AbilityCanceled`
    SourcedUseStream AbilityStartedWaitingForServerApproval;
    UseStream AbilityStartedWaitingForHitResult;
    UseStream AbilityFailedValidation;
    UseStream AbilityStartedRepeating;
    SourcedUseStream AbilityTriggered; ///< the first trigger of a use
    UseStream AbilityTriggeredWhileRepeating;
    UseStream AbilityCanceledByPlayer; ///< not sent for the player of the hosting device
    UseStream AbilityCanceled;
    UseStream AbilityDone;
    UseStream AbilityProcessEnded; ///< ended without being done

    bool IsLocal() const;
    bool IsServer() const;
    bool IsBot() const;
    bool IsOfflineLocal() const { return IsLocal() && IsServer(); }
    bool IsRemote() const { return !IsLocal() && !IsServer(); }

private:
    friend class AbilityEventReceiver;
    friend class AbilityUseExchange;

    /// A use that waits until an item has been consumed.
    struct ParkedUse {
        BaseAbility* ability;
        GameInstance* target;
        Callback onArrive;
        Callback moveOrder;
    };

    bool isOnlineLocal() const { return IsLocal() && !IsServer(); }
    bool isControlledHere() const { return IsLocal() || IsBot(); }

    SharedCell<bool> Check_AllowMovement() const;
    SharedCell<bool> Check_AllowUseAbility() const;
    SharedCell<PlayerActivity> Check_CurrentPlayerActivity() const;

    void ListenTo(BaseAbility* ability);
    Engine::Routine AnalizeAbilities(float checkPeriod);
    void TriggerWhenAvailable(BaseAbility* ability);
    void FollowTargetPoint(IAbilityTargetStatus* status);

    // Walking to the target.
    Items::BaseItem* FindItemToConsume(const BaseAbility& ability) const;
    bool ParkUntilConsumed(Items::BaseItem& item, ParkedUse use); // false if the item is refused
    void Approach(BaseAbility* ability, GameInstance* target, Callback onArrive);
    void WatchAnchors(IAbilityTargetStatus& status);
    void OnCanTriggerWhileMovingToUsePoint(bool canTrigger);
    void Arrive();

    // Starting a use.
    void StartUse(BaseAbility* ability, GameInstance* target);
    void OnAbilityTriggered(BaseAbility* ability, GameInstance* target, GameInstance* source);
    /// Whether another ability may start in place of the current one.
    static bool IsInterruptible(const BaseAbility* current, AbilityStates state);
    void InterruptFor(const BaseAbility* ability, const GameInstance* target);
    void MakeCurrent(BaseAbility* ability, GameInstance* target, AbilityStates state);

    // Ending a use.
    bool RequestCancel(); // true if the use was cancelled at once
    void OnAbilityCanceledByPlayer(BaseAbility* ability, GameInstance* target);
    void OnAbilityCanceled(BaseAbility* ability, GameInstance* target);
    void OnAbilityDone(BaseAbility* ability, GameInstance* target);
    void OnAbilityProcessEnded(BaseAbility* ability, GameInstance* target);
    void ClearCurrentAbility();
    void Resume();
    bool TryReturnToPreviousAbility();

    Cell<bool> cancelWhenPossible;
    bool firstTrigger = true;
    bool running = false;
    bool disposed = false;
    Callback onArrivedToUseAbilityPoint;
    std::optional<ParkedUse> parkedUse;

    const std::unique_ptr<AbilityLog> log;
    const std::unique_ptr<RemoteWalk> remoteWalk;
    const std::unique_ptr<AbilityUseExchange> exchange;
    const std::unique_ptr<AbilityEventReceiver> receiver;

    ConnectionCollector whileWalking;
    ConnectionCollector whileRunning;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game::Abilities
