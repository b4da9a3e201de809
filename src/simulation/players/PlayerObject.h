#pragma once

#include "reactive/cells/CellList.h"
#include "reactive/cells/DerivedCell.h"
#include "simulation/events/HitResultTypes.h"
#include "simulation/players/HitInfo.h"
#include "simulation/players/PlayerDataState.h"
#include "simulation/players/PlayerState.h"
#include "simulation/players/Scream.h"
#include "simulation/players/ThrowInfo.h"
#include "simulation/replication/GameInstance.h"
#include "simulation/replication/GameInstanceStateProgress.h"

#include <concepts>
#include <functional>
#include <span>

namespace GameCore::Data {

/// One participant of a match, survivor or maniac: its components, its replicated states, and the streams on
/// which the rules and the views talk about it.
///
/// It needs its record in `playerDataState` before the level starts it.
class PlayerObject final : public GameInstance {
public:
    static constexpr float EXPECTING_BE_STUN_CANCEL_TIME = 3;
    static constexpr float notificationTime = 5;

    PlayerObject();
    ~PlayerObject() override;

    // Replicated states.
    PlayerDataState playerDataState;
    GameInstanceState<Point> position;
    GameInstanceState<std::int16_t> rotation; ///< degrees
    GameInstanceState<float> speed;
    GameInstanceState<float> stepTime;      ///< seconds that a survivor's footsteps last
    GameInstanceState<float> startTimer{3}; ///< seconds before it may act
    GameInstanceState<float> recovery;      ///< seconds before it may act again; see `Recover`
    GameInstanceState<bool> connected{true};
    GameInstanceState<std::int32_t> gold;
    GameInstanceState<Engine::Text> aiAction; ///< what its bot does, for the debug display
    GameInstanceStateProgress fear;
    GameInstanceStateProgress healProgress;
    GameInstanceStateProgress recoverProgress;  ///< of getting up after a stun
    GameInstanceStateProgress teleportProgress; ///< of being carried to a cage
    GameInstanceStateProgress deathProgress;    ///< in a cage
    GameInstanceState<std::uint32_t> lastHandledInput;
    GameInstanceState<std::uint32_t> TickId; ///< of the last move input
    GameInstanceState<std::uint32_t> RTT;    ///< milliseconds, as reported with the last move input

    // Its condition, which follows from its effects and is never written.
    Cell<PlayerState> state;
    Cell<bool> stunned;
    DerivedCell<bool> isWounded, isLocked, isDead, isEscaped;
    DerivedCell<bool> isAlive, isObservable; ///< neither dead nor escaped
    DerivedCell<bool> isActive;              ///< alive, and not in a cage
    DerivedCell<Gate*> IsBehindGates;        ///< the open gate that it has passed

    Cell<PlayerActivity> activity;
    Cell<float> abilitySpeed{1}; ///< of its animations
    Cell<Cage*> LockedInCage;
    Cell<PlayerObject*> inspectingPlayer; ///< whose view it follows; null is its own
    Cell<bool> expectingBeStunned;        ///< something was thrown at it; resets after 3 s
    Cell<bool> Bot;

    CellList<std::shared_ptr<Step>> steps; ///< the footprints that it sees
    CellList<std::shared_ptr<MinimapNotification>> notifications;

    Stream<Scream> screamStream;
    Stream<Scream> screamInternalStream; ///< those that the views animate
    Stream<DamageType> damageStream;
    Stream<std::string> specialActionStream;            ///< the name of an animation
    Stream<GameInstance*> attackStream;                 ///< it swings at this target
    Stream<Multiplayer::HitResultTypes> successAttack;  ///< the result of its own attack
    Stream<Multiplayer::HitResultTypes> attackedStream; ///< the result of an attack on it
    Stream<HitInfo> hitStream;
    Stream<ThrowInfo> throwStream;
    Stream<float> speedStream;              ///< 0 when it stops
    Stream<std::string, float> soundStream; ///< name and delay
    Stream<std::int32_t> expStream;
    Stream<std::string> messagesStream;
    Stream<std::int32_t> emotionStream;
    Stream<bool> freeSelfResultStream;
    Stream<Point, float> SpawnStepStream; ///< position and lifetime of a footstep

    // Components. They stay, disposed, once the player is disposed.
    std::shared_ptr<Common::Game::Properties::PlayerProperties> playerProperties;
    std::shared_ptr<Common::Game::Skills::PlayerSkills> playerSkills;
    std::shared_ptr<Common::Game::Items::PlayerItems> playerItems;
    std::shared_ptr<Common::Game::Effects::PlayerEffects> playerEffects;
    std::shared_ptr<Common::Game::Stats::PlayerStats> playerStats;
    std::shared_ptr<PlayerRecover> playerRecover;
    std::shared_ptr<Common::Game::Abilities::PlayerAbilities> playerAbilities; ///< made with its record
    // These are made by `InitDependingOnLevelObjects`.
    std::shared_ptr<Common::Game::PlayerMovement> playerMovement;
    std::shared_ptr<Common::Game::AI::PlayerAI> playerAI; ///< null for a remote player
    std::shared_ptr<Common::Game::Multiplayer::PlayerRelay> playerRelay;
    std::shared_ptr<Anchor> CamperAnchor;  ///< optional
    std::shared_ptr<Anchor> StuckedAnchor; ///< optional; its bot refreshes it when it gives up an action

    float IdleTime = 0;          ///< reset by every move input
    bool IsEnded = false;        ///< the match is over for it
    bool EverWasInjured = false; ///< it has been wounded in this match
    bool wasStunned = false;     ///< it has been in a cage in this match

    /// Null until it has joined.
    PlayerData* playerData() const { return playerDataState.value().get(); }
    const CharacterData& data() const;
    bool IsManiac() const { return playerData()->IsManiac(); }
    bool IsBot() const { return Bot.value(); }
    bool isRecovering() const { return recovery.value() > 0; }

    /// Whether its condition is one of these.
    bool CheckState(std::same_as<PlayerState> auto... any) const { return ((state.value() == any) || ...); }
    bool CheckState(std::span<const PlayerState> any) const;
    /// Whether it is nearer to an exit than that exit's gate, open or not.
    bool IsBetweenSomeGateAndExit() const;

    std::shared_ptr<ICell<float>> GetProperty(CharacterPropertyEnum property) const;
    std::shared_ptr<ICell<bool>> CanSeeMinimapEvent(MinimapEvent event) const;

    /// Shows a marker, if the player can see its event. One that is shown already gets the new time.
    void
    SendNotification(const std::shared_ptr<MinimapNotification>& notification, float time = notificationTime);
    void AddStep(std::shared_ptr<Step> step);
    void ShowEmotion(std::int32_t emotion) { emotionStream.Send(emotion); }
    /// Keeps it from acting for at least this many seconds.
    void Recover(float time);
    /// Lets it scream with pain at the place of the other player.
    void CheckPlayerHurt(const PlayerObject& player);
    /// Lets a survivor die at its next update, in a cage.
    void KillAndPlaceInCage();

    // The work that a heal takes, and those who do it.
    static std::int32_t healCost();
    static std::int32_t healSelfCost();
    AbilityActors& healActors();
    AbilityActors& healSelfActors();

    std::function<std::int32_t()> PingGetter; ///< returns milliseconds
    /// Takes the round-trip time from `PingGetter`, if there is one.
    void OnPingChanged();

    void ResetExpectedBeStunnedTimer() { expectedStunTimeLeft = EXPECTING_BE_STUN_CANCEL_TIME; }

    /// Called once all objects of the level exist.
    void InitDependingOnLevelObjects();
    /// Called once all objects of the level are prepared.
    void Start();
    void Update(float delta) override;
    void Dispose() override;

    using GameInstance::Create;
    /// Throws a std::runtime_error for a player without a record, on which all the rest builds.
    void Create(const Events::GameInstanceCreateInfo& info) override;

    bool IsPlayer() const override { return true; }
    Events::GameInstanceType GetInstanceType() const override;
    const ICell<Point>& Position() const override { return position; }

private:
    void PreInit() override;
    std::vector<IGameInstanceState*> GatherStates() override;

    void FollowEffectsAndAbilities();
    void SwitchBot(bool isBot);
    void ShowBotActions();
    Engine::Routine AutoCancelExpectedBeStunned();
    Gate* OpenGatePassedAt(Point point) const;
    void AgeNotifications(float delta);
    void AgeSteps(float delta);

    std::unique_ptr<SurvivorRules> survivorRules; ///< of a survivor on the authoritative side
    float expectedStunTimeLeft = 0;
};

} // namespace GameCore::Data
