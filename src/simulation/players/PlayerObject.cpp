/*
 * Ties a participant's components, replicated states and rules together in stages. `PreInit` makes
 * the components that need no level objects, and the abilities once a record arrives.
 * `InitDependingOnLevelObjects` adds movement, relay and, unless the player is remote, the AI, and
 * wires the condition to the active effects; `Start` then sets the parts running. `Update` ages
 * markers and footprints on both sides, but runs survivor rules, stats and the recovery countdown
 * only on the authoritative one. `Dispose` cuts the subscriptions before it takes the components
 * down.
 */
#include "simulation/players/PlayerObject.h"

#include "config/Config.h"
#include "engine/core/Contains.h"
#include "engine/core/Make.h"
#include "messages/events.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/Anchor.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerRecover.h"
#include "simulation/players/Step.h"
#include "simulation/players/SurvivorRules.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/replication/StateTable.h"
#include "simulation/skills/PlayerSkills.h"
#include "simulation/world/Level.h"
#include "tools/Extensions.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace GameCore::Data {

namespace Game = Common::Game;
using namespace Engine::Literals;

namespace {

constexpr float behindGateMargin = 0.5f;

bool PositionPrecisionFunc(Point sent, Point current) { return sent.Distance(current) >= 0.05f; }

bool RotationPrecisionFunc(std::int16_t sent, std::int16_t current) {
    // The remainder takes the short way round: from 359 to 1 the difference of -358 becomes 2,
    // which is enough, while from 359 to 0 it becomes 1, which is not.
    return std::abs(std::remainder(current - sent, 360)) >= 2;
}

std::shared_ptr<ICell<bool>> IsOneOf(const Cell<PlayerState>& state, std::vector<PlayerState> any) {
    return Quillmoss::Map(state, [any](PlayerState s) { return Engine::Contains(any, s); });
}

std::shared_ptr<ICell<bool>> IsNoneOf(const Cell<PlayerState>& state, std::vector<PlayerState> any) {
    return Quillmoss::Map(state, [any](PlayerState s) { return !Engine::Contains(any, s); });
}

/// The largest condition that an active effect claims.
std::shared_ptr<ICell<PlayerState>> ClaimedState(Game::Effects::PlayerEffects& effects) {
    using Game::Properties::IStateProperty;
    return Merge(effects.GetPropertyCarriers<IStateProperty>(), [](const auto& carriers) {
        // The order of the enum serves as the priority, since the largest value wins. Without any
        // carrier the player is Normal.
        PlayerState largest = PlayerState::Normal;
        for (Game::Properties::IPropertyCarrier* carrier : carriers) {
            if (!carrier) continue;
            largest = std::max(largest, dynamic_cast<IStateProperty&>(*carrier).State()->value());
        }
        return largest;
    });
}

/// Whether the point is nearer to the gate's exit than the gate is, by more than the margin.
bool IsPast(const Gate& gate, Point point, float margin) {
    const Exit* const exit = gate.exit();
    // With the gate 10 from its exit and a margin of 0.5, a point has passed when it is less than
    // 9.5 from the exit. A gate without an exit is never passed.
    return exit && exit->Distance(point) + margin < exit->Distance(gate);
}

std::string ShownActionName(std::string name, const PlayerData& player) {
    if (name.empty()) return name;
    constexpr std::string_view prefix = "AI_";
    // Searching on from the place of the last removal finds further prefixes too: "AI_FleeAI_Hide"
    // becomes "FleeAI_Hide" and then "FleeHide".
    for (auto at = name.find(prefix); at != name.npos; at = name.find(prefix, at)) {
        name.erase(at, prefix.size());
    }
    return player.IsManiac() ? name : ToSurvDebug(player.aiRole) + "_" + name;
}

/// Skips those that are absent.
void DisposeEach(const auto&... components) { ((components ? components->Dispose() : void()), ...); }

} // namespace

PlayerObject::PlayerObject()
    : position(PositionPrecisionFunc, false), rotation(RotationPrecisionFunc, true), aiAction("HUMAN"_text) {
    using enum PlayerState;
    // These can be set up before any component exists, because they follow the `state` cell
    // itself; its own input is attached later, in `FollowEffectsAndAbilities`.
    isWounded = IsOneOf(state, {Wounded});
    isLocked = IsOneOf(state, {Locked});
    isDead = IsOneOf(state, {Dead});
    isEscaped = IsOneOf(state, {Escaped});
    isAlive = IsNoneOf(state, {Dead, Escaped});
    isObservable = IsNoneOf(state, {Dead, Escaped});
    isActive = IsNoneOf(state, {Locked, Dead, Escaped});
    IsBehindGates = Quillmoss::Map(position, [this](Point point) { return OpenGatePassedAt(point); });
}

// `Dispose` returns at once if it has run already, so an object may be disposed explicitly and
// destroyed later.
PlayerObject::~PlayerObject() { Dispose(); }

void PlayerObject::PreInit() {
    playerProperties = Engine::Make<Game::Properties::PlayerProperties>(*this);
    playerSkills = Engine::Make<Game::Skills::PlayerSkills>(*this);
    playerItems = Engine::Make<Game::Items::PlayerItems>(*this);
    playerEffects = Engine::Make<Game::Effects::PlayerEffects>(*this);
    playerStats = Engine::Make<Game::Stats::PlayerStats>(*this);
    playerRecover = Engine::Make<PlayerRecover>(*this);

    const auto makeAbilities = [this] {
        // The abilities are built from the character's data, which needs the record, so they wait
        // for it. A later record finds them made and leaves them in place, which fits because
        // `PlayerDataState` refuses a received record with another character.
        if (!playerData() || playerAbilities) return;
        playerAbilities = Engine::Make<Game::Abilities::PlayerAbilities>(*this, data());
    };
    playerDataState.OnChanged(makeAbilities).AddTo(tails);
}

std::vector<IGameInstanceState*> PlayerObject::GatherStates() {
    using namespace StateTable;
    using P = PlayerObject;
    // The table is built once and shared by the players, as it holds member pointers, which are
    // resolved against this object at each call. The list is sorted by phase and name, so the
    // order of the rows here doesn't matter, but renaming a key can move its state.
    static const Fields<P> fields{
        {"playerDataState", Pre, {All, HighFrequency}, &P::playerDataState},
        {"position", Pre, {All, HighFrequency, SmallRange}, &P::position},
        {"aiAction", Normal, {All, MinFrequency}, &P::aiAction},
        {"connected", Normal, {All, MinFrequency}, &P::connected},
        {"deathProgress", Normal, {All, MinFrequency}, &P::deathProgress},
        {"fear", Normal, {AllInRange, MediumFrequency}, &P::fear},
        {"gold", Normal, {OnlyLocal, MinFrequency}, &P::gold},
        {"healProgress", Normal, {AllInRange, MediumFrequency, SmallRange}, &P::healProgress},
        {"lastHandledInput", Normal, {OnlyLocal, HighFrequency}, &P::lastHandledInput},
        {"PlayerEffects", Normal, {All, HighFrequency}, &P::playerEffects},
        {"PlayerItems", Normal, {OnlyLocal, MinFrequency}, &P::playerItems},
        {"PlayerSkills", Normal, {All, HighFrequency}, &P::playerSkills},
        {"PlayerStats", Normal, {OnlyLocal, MinFrequency}, &P::playerStats},
        {"recoverProgress", Normal, {OnlyLocal, MediumFrequency}, &P::recoverProgress},
        {"recovery", Normal, {OnlyLocal, MediumFrequency}, &P::recovery},
        {"rotation", Normal, {All, HighFrequency, SmallRange}, &P::rotation},
        {"RTT", Normal, {All, HighFrequency}, &P::RTT},
        {"speed", Normal, &P::speed},
        {"startTimer", Normal, {OnlyLocal, MediumFrequency}, &P::startTimer},
        {"stepTime", Normal, &P::stepTime},
        {"teleportProgress", Normal, {AllInRange, MediumFrequency, SmallRange}, &P::teleportProgress},
        {"TickId", Normal, {All, HighFrequency}, &P::TickId}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

Events::GameInstanceType PlayerObject::GetInstanceType() const { return Events::Player; }

const CharacterData& PlayerObject::data() const {
    // Call this only once the record is set, as it is dereferenced without a check.
    return Config::Inst().Characters[playerData()->characterId];
}

void PlayerObject::Create(const Events::GameInstanceCreateInfo& info) {
    // The record is read and checked before the base class handles the message, so a missing one
    // stops the creation early.
    playerDataState.GetDataFromInfo(info);
    if (!playerData()) throw std::runtime_error("The start message lacks a player's record");
    GameInstance::Create(info);
}

bool PlayerObject::CheckState(std::span<const PlayerState> any) const {
    return Engine::Contains(any, state.value());
}

bool PlayerObject::IsBetweenSomeGateAndExit() const {
    return std::ranges::any_of(
        level->gates(), [this](const Gate* gate) { return IsPast(*gate, GetPosition(), 0); });
}

Gate* PlayerObject::OpenGatePassedAt(Point point) const {
    return Tools::Extensions::FirstMatch(level->gates(), [point](const Gate* gate) {
        // The margin makes this stricter than `IsBetweenSomeGateAndExit`: a player just past an
        // open gate is between the two, yet not behind the gate until 0.5 nearer to the exit.
        return gate->opened->value() && IsPast(*gate, point, behindGateMargin);
    });
}

std::shared_ptr<ICell<float>> PlayerObject::GetProperty(CharacterPropertyEnum property) const {
    return playerProperties->GetProperty(property);
}

std::shared_ptr<ICell<bool>> PlayerObject::CanSeeMinimapEvent(MinimapEvent event) const {
    return playerProperties->CanSeeEvent(event);
}

void PlayerObject::SendNotification(const std::shared_ptr<MinimapNotification>& notification, float time) {
    if (!notification) return;
    const MinimapEvent event = notification->minimapEvent;
    // Compass markers skip the check of what the player can see.
    if (event != MinimapEvent::Compass && !CanSeeMinimapEvent(event)->value()) return;

    // The time is set on the passed marker itself, so others who hold the same object get it too.
    notification->time = time;
    const auto isSame = [&](const auto& other) { return other->IsSameMarker(*notification); };
    if (const auto shown = Tools::Extensions::FirstMatch(notifications, isSame)) {
        // The marker shown earlier keeps its delay and text, and the passed one is not listed:
        // with 2 s left and a new time of 5, the old one runs for 5 s again.
        shown->time = time;
    } else {
        notifications.Add(notification);
    }
}

void PlayerObject::AddStep(std::shared_ptr<Step> step) {
    // A step without time left is dropped here, since `AgeSteps` would not remove it before its
    // next update.
    if (step->time > 0) steps.Add(std::move(step));
}

// A shorter time can't cut a longer one: with 2 s left, a call with 1 leaves 2, and a call with 3
// sets 3.
void PlayerObject::Recover(float time) { recovery.value(std::max(time, recovery.value())); }

void PlayerObject::CheckPlayerHurt(const PlayerObject& player) {
    screamStream.Send({this, ScreamType::Pain, player.GetPosition()});
}

void PlayerObject::KillAndPlaceInCage() {
    if (IsManiac() || !isAlive->value()) return;
    // A player who is in a cage already needs no carrying, so only the death progress is filled.
    if (!isLocked->value()) {
        teleportProgress.value(0); // it may still be 1 from an earlier time
        teleportProgress.value(1);
    }
    deathProgress.value(1);
}

std::int32_t PlayerObject::healCost() { return AbilityActors::Cost(CharacterPropertyEnum::heal); }
std::int32_t PlayerObject::healSelfCost() { return AbilityActors::Cost(CharacterPropertyEnum::heal_self); }
AbilityActors& PlayerObject::healActors() { return GetAbilityActors(CharacterPropertyEnum::heal); }
AbilityActors& PlayerObject::healSelfActors() { return GetAbilityActors(CharacterPropertyEnum::heal_self); }

void PlayerObject::OnPingChanged() {
    // The relay is null until `InitDependingOnLevelObjects` has run, so an earlier call has
    // nowhere to put the value.
    if (Disposed() || !playerRelay || level->Disposing() || !PingGetter) return;
    // This goes to the relay's cell, not to the replicated `RTT` of this object.
    playerRelay->RTT.value(static_cast<std::uint32_t>(PingGetter()));
}

// Needs the record, because the abilities are used without a check. They are initialised and the
// effects started before the condition cells are wired to both.
void PlayerObject::InitDependingOnLevelObjects() {
    playerMovement = Engine::Make<Game::PlayerMovement>(*this);
    playerAbilities->Init();
    playerEffects->Start();
    FollowEffectsAndAbilities();
    // Only the authoritative side derives the speed from the properties; elsewhere the replicated
    // value stands.
    if (isServer()) speed.SetInputCell(playerProperties->speed());
    if (isServer() && !IsManiac()) survivorRules = std::make_unique<SurvivorRules>(*this);
    if (!isRemote()) playerAI = Engine::Make<Game::AI::PlayerAI>(*this);
    // Made for remote players too, as `OnPingChanged` and `SwitchBot` write to it, but started
    // only for a local player who isn't offline.
    playerRelay = Engine::Make<Game::Multiplayer::PlayerRelay>(*this);
    if (isLocal && !IsOfflineLocal()) playerRelay->Start();
}

void PlayerObject::FollowEffectsAndAbilities() {
    activity.SetInputCell(playerAbilities->CurrentPlayerActivity);
    state.SetInputCell(ClaimedState(*playerEffects));
    stunned.SetInputCell(IsOneOf(state, {PlayerState::Stunned}));
}

void PlayerObject::Start() {
    // The flag only ever turns on, so healing doesn't clear it.
    isWounded->ListenUpdates([this](bool wounded) { EverWasInjured |= wounded; }).AddTo(tails);
    playerSkills->Start();
    playerItems->Start();
    playerMovement->Start();
    playerAbilities->Start();
    // Follows the start of movement and abilities, because `SwitchBot` restarts the abilities and
    // sets the position of the movement.
    if (isLocal || (isServer() && level->BotsOn)) Bot.Bind([this](bool on) { SwitchBot(on); }).AddTo(tails);
    if (playerAI) ShowBotActions();
    if (!IsManiac()) playerRecover->Start();
    // Held in `tails`, so that `Dispose` ends this endless routine along with the subscriptions.
    level->scheduler.StartCoroutine(AutoCancelExpectedBeStunned())->AddTo(tails);
}

// Hands control over in either direction, and restarts the abilities both times. Only a switch to
// the bot first clears the round-trip time and cancels the ability in progress.
void PlayerObject::SwitchBot(bool isBot) {
    if (isBot) {
        playerRelay->RTT.value(0);
        if (auto* const ability = playerAbilities->CurrentAbility.value()) ability->Cancel(false);
    }
    playerAbilities->Stop();
    playerAbilities->Start();
    if (!isBot) return playerAI->Stop();

    // The movement is set to the replicated position before the bot starts to act. With `BotsOff`
    // all of this still happens, but the AI stays idle.
    playerMovement->SetPosition(position.value());
    if (!Config::BotsOff) playerAI->Start();
}

void PlayerObject::ShowBotActions() {
    // Replaces the `HUMAN` text given in the constructor; a player without an AI never gets here.
    aiAction.SetInputCell(Quillmoss::Map(playerAI->CurrentActionName, [this](const Engine::Text& name) {
        return ShownActionName(name.str(), *playerData());
    }));
}

Engine::Routine PlayerObject::AutoCancelExpectedBeStunned() {
    while (true) {
        while (!expectingBeStunned.value()) co_yield level->scheduler.WaitUpdate();
        ResetExpectedBeStunnedTimer();
        // Ends when the time is up or the flag is cleared elsewhere. A call of
        // `ResetExpectedBeStunnedTimer` meanwhile grants the full 3 s again; otherwise ticks of
        // 0.5 s use them up in six rounds.
        while (expectedStunTimeLeft > 0 && expectingBeStunned.value()) {
            expectedStunTimeLeft -= level->timer.deltaTime();
            co_yield level->scheduler.WaitUpdate();
        }
        // Without this the outer loop would find the flag still set and start another 3 s at once.
        expectingBeStunned.value(false);
    }
}

void PlayerObject::Update(float delta) {
    if (isServer()) {
        for (const auto& line : playerMovement->OtherPlayersPosLines) line->Update(delta);
        if (survivorRules) survivorRules->Update(delta);
        // The last step may end below zero, such as 0.02 - 0.05 = -0.03; it then stays there,
        // since only a positive value counts as recovering.
        if (isRecovering()) recovery.value(recovery.value() - delta);
        playerStats->Update(delta);
    }
    AgeNotifications(delta);
    AgeSteps(delta);
}

void PlayerObject::AgeNotifications(float delta) {
    const auto isOver = [](const auto& shown) { return shown->delay <= 0 && shown->time <= 0; };
    // Removal comes before the countdown, so a marker that runs out in this update stays listed
    // until the next. The list is left untouched when nothing is over.
    if (std::ranges::any_of(notifications, isOver)) notifications.RemoveAll(isOver);
    // Only one of the two runs in an update, and the excess is not carried over: a delay of 0.1
    // with a tick of 0.25 becomes -0.15, and `time` starts to fall in the next update.
    for (const auto& shown : notifications) (shown->delay > 0 ? shown->delay : shown->time) -= delta;
}

void PlayerObject::AgeSteps(float delta) {
    // Unlike the markers, steps are updated before the removal, so one whose time falls below 0
    // goes in the same update.
    for (const auto& step : steps) step->Update(delta);
    const auto hasFaded = [](const auto& step) { return step->time < 0; };
    if (std::ranges::any_of(steps, hasFaded)) steps.RemoveAll(hasFaded);
}

void PlayerObject::Dispose() {
    if (Disposed()) return;
    // Unsubscribe first, so that no rule reacts to the components' last changes.
    tails.Dispose();
    survivorRules = nullptr;
    // These cells take their input from the abilities and effects, so they are cut off before
    // those are disposed.
    DisposeEach(&activity, &state, &stunned);

    // Some may be null: movement, AI and relay come only with `InitDependingOnLevelObjects` and
    // the abilities only with the record, so an early disposal has to skip them.
    DisposeEach(playerProperties, playerMovement, playerAbilities, playerSkills, playerItems, playerEffects);
    DisposeEach(playerStats, playerAI, playerRelay, playerRecover, CamperAnchor, StuckedAnchor);
    steps.Clear();
    notifications.Clear();
    GameInstance::Dispose();
}

} // namespace GameCore::Data
