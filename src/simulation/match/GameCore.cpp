/*
 * Runs one match from its setup to the report of each human's result. Start fills the level and
 * binds the rules as listeners, kept in `tails`; then Tick advances the timer, whose stream calls
 * Step, which drives the scheduler's routines and the start countdowns. A player's match ends in
 * EndGame, reached through EndNow after an end condition, a lost connection or ForceEndGame. The
 * host's answer returns to OnResultAccepted, which holds it back while a tick is running. Requests
 * that name an actor or user go through FindActor and FindUser, which find nobody unless the match
 * is running.
 */
#include "simulation/match/GameCore.h"

#include "simulation/events/PhotonMessage.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"
#include "simulation/gameplay/effects/BloodRageEffect.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/match/HitAction.h"
#include "simulation/match/IGameHost.h"
#include "simulation/match/MapRules.h"
#include "simulation/match/MatchReport.h"
#include "simulation/match/Outcome.h"
#include "simulation/match/Population.h"
#include "simulation/match/ServerRaycaster.h"
#include "simulation/match/SurvivorTransitions.h"
#include "simulation/network/AbilityEvents.h"
#include "simulation/network/RemoteInput.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/LevelSteps.h"
#include "tools/Extensions.h"
#include "tools/logging/Logger.h"

#include <functional>
#include <utility>

namespace GameSimulation::Core {

using namespace ::GameCore::Common::Game;
namespace PhotonMessage = ::GameCore::Multiplayer::PhotonMessage;
using ::GameCore::Data::HitInfo;
using ::GameCore::Tools::Extensions::FirstMatch;

namespace {

// Seconds for which a player still watches the match.
constexpr float EndDelayAfterEscape = 3;
constexpr float EndDelayAfterDeath = 0.5f;
constexpr float EndDelayAfterLastSurvivor = 0.5f;
constexpr float StopDelayAfterEnd = 4;

constexpr float FlashlightTestOn = 3;
constexpr float FlashlightTestOff = 1.5f;

void CountDown(Cell<float>& startTimer, float delta) {
    if (startTimer.value() > 0) startTimer.value(startTimer.value() - delta);
}

} // namespace

GameCore::GameCore(::GameCore::Multiplayer::IGameHost& host, ::GameCore::Data::LevelData map)
    : levelData(std::move(map)) {
    GameHost = &host;
}

GameCore::~GameCore() { Dispose(); }

// The order of these steps fixes the instance ids, and the order of the listeners within a tick.
void GameCore::Start(const Users& users, std::int32_t clientSendRate) {
    // Must stay the first step: it throws for an unplayable map, and nothing has been changed up
    // to here.
    Population::RequirePlayable(users, levelData);
    InitLogger();
    mapSize = levelData.map;
    spawnPoints = levelData.spawnPoints;

    Population::AddPlayers(*this, users);
    Population::AddMapObjects(*this, levelData);
    for (PlayerObject* player : players()) InitPlayer(*player);
    for (PlayerObject* player : players()) Population::InitPlayerItems(*player);
    // Needs a shared pointer that already owns the match; without one shared_from_this throws.
    // That is why this can't be done in the constructor.
    AddInstance(shared_from_this());
    MapRules::AnnounceExplosions(*this);
    MapRules::OpenWaysBehindGates(*this);

    InitStates(clientSendRate);
    InitDistancesAndVisibility(std::make_shared<ServerRaycaster>());
    InitAll();

    InitFootsteps();
    for (const auto& transitions : survivorTransitions) transitions->BindFear();
    timer.tickStream.Listen([this](float delta) { Step(delta); }).AddTo(tails);
    for (PlayerObject* player : players()) InitWinLooseCondition(*player);
    // InitPlayer set this cell from the player's data alone. From here on it also holds for a
    // human who isn't local, so the steps above still see the narrower meaning.
    for (PlayerObject* player : players()) player->Bot.value(player->IsBot() || !player->isLocal);

    timer.Reset();
    // Set before LevelReady is sent, so that its listeners already find a running match: until
    // then Tick does nothing and the lookups return null.
    started = true;
    LevelReady.Send();
}

void GameCore::InitLogger() {
    using enum Utils::LogSettings;
    const auto console = std::make_shared<Utils::ConsoleLoggerStream>(GameHost, 0.0f);
    console->Settings(
        Default | Max | Local | Server | Abilities | Skills | Items | Events | Inputs | Methods);
    logger->AddStream(console);
    logger->Disabled = true;
}

void GameCore::InitPlayer(PlayerObject& player) {
    // All survivors follow one shared cell and the maniac another, so the two countdowns in Step
    // serve every player.
    player.startTimer.SetInputCell(player.IsManiac() ? ManiacStartTimer : SurvivorStartTimer);
    if (player.IsManiac()) {
        InitManiac(player);
    } else {
        survivorTransitions.push_back(std::make_unique<SurvivorTransitions>(player));
    }
    player.Bot.value(player.playerData()->isBot);
    Population::ProcessSpawn(player);
    remoteInputs[player.instanceId] = std::make_unique<RemoteInput>(player, updateContext);

    // Disconnect only clears the cell; it is this listener that ends the player's match.
    const auto endIfLeft = [this, &player](bool connected) {
        if (!connected) EndNow(player);
    };
    player.connected.ListenUpdates(endIfLeft).AddTo(tails);
}

void GameCore::InitManiac(PlayerObject& player) {
    player.playerData()->active = true;
    const auto applyHit = [this](const HitInfo& hit) { scheduler.StartCoroutine(HitAction::Process(hit)); };
    player.hitStream.Listen(applyHit).AddTo(tails);
    // The callback gets no value, so it cancels alike on each change that the cell reports.
    player.stunned.OnChanged([&player] { player.playerAbilities->TryCancelCurrentAbility(true); })
        .AddTo(tails);
}

// Survivors lay the steps, and levelSteps compares them with the maniac's position. Its result
// feeds the blood rage effect, which is given that input before it is started, once and without an
// end.
void GameCore::InitFootsteps() {
    levelSteps = std::make_unique<LevelSteps>(*maniac(), StepTriggerDistance);
    Effects::PlayerEffects& effects = *maniac()->playerEffects;
    effects.GetEffect<Effects::BloodRageEffect>()->ManiacOnAnyStep.SetInputCell(levelSteps->ManiacOnAnyStep);
    effects.StartEffect<Effects::BloodRageEffect>(Effects::Endless);

    const auto layStep = [this](Point position, float liveTime) {
        levelSteps->SpawnStep(position, liveTime);
    };
    for (PlayerObject* survivor : survivors()) survivor->SpawnStepStream.Listen(layStep).AddTo(tails);
}

void GameCore::InitWinLooseCondition(PlayerObject& player) {
    // EndGame reports nothing for a bot, so there is no condition to watch.
    if (player.playerData()->isBot) return;
    if (player.IsManiac()) {
        // The delays run separately for each player. When the last living survivor escapes, the
        // maniac's match ends after 0.5 s, while the survivor still watches for 3 s.
        EndWhen(noAlive(), player, EndDelayAfterLastSurvivor);
    } else {
        EndWhen(player.isEscaped, player, EndDelayAfterEscape);
        EndWhen(player.isDead, player, EndDelayAfterDeath);
    }
}

// The delay is a routine of the match's scheduler, so it passes only while the match is ticked,
// and Reset drops it.
void GameCore::EndWhen(const ICell<bool>& condition, PlayerObject& player, float delay) {
    const auto startDelay = [this, &player, delay](bool holds) {
        if (holds) scheduler.StartCoroutine(EndGameCoro(&player, delay));
    };
    condition.ListenUpdates(startDelay).AddTo(tails);
}

void GameCore::Tick() {
    if (!started || Disposing()) return;
    const auto alive = shared_from_this(); // a listener may drop the match
    ticking = true;
    timer.Tick();
    // Cleared before the loop below, or OnResultAccepted would put the messages back into the
    // queue. The queue is emptied first as well, and should a listener dispose the match, the
    // remaining messages are dropped by the check there.
    ticking = false;
    for (const auto& message : std::exchange(acceptedDuringTick, {})) OnResultAccepted(message);
}

// Routines run before the countdowns, so a routine resumed in this tick still sees the start
// timers without this tick's delta.
void GameCore::Step(float delta) {
    scheduler.Update(delta);
    CountDown(SurvivorStartTimer, delta);
    CountDown(ManiacStartTimer, delta);
}

Engine::Routine GameCore::EndGameCoro(PlayerObject* player, float delay) {
    co_yield scheduler.WaitSeconds(delay);
    // The outcome is judged after the wait, not when the condition came true. If ForceEndGame has
    // ended the match in the meantime, IsEnded turns this call away.
    EndNow(*player);
}

void GameCore::EndNow(PlayerObject& player) {
    const Outcome outcome = Outcome::Of(player);
    EndGame(player, outcome.win, outcome.reason, false);
}

void GameCore::EndGame(PlayerObject& player, bool win, EndGameReason reason, bool force) {
    // Set for bots too, hence before the return. IsEnded isn't: for a bot the `||` below never
    // reaches the exchange, which for a human both tests and sets the flag, so that a second call
    // stops there.
    player.playerData()->IsEndedGame = true;
    if (player.IsBot() || std::exchange(player.IsEnded, true)) return;
    if (reason != EndGameReason::PlayerLeft) {
        scheduler.StartCoroutine(player.playerMovement->StopCoro(StopDelayAfterEnd));
    }
    // The report reads the rewards from the statistics, so they must have ended before it is
    // built.
    player.playerStats->EndGame(win);

    const MatchReport report(player, win, reason, force);
    // The answer may come after the match is gone. The callback therefore holds a weak pointer,
    // uses `this` only while the lock succeeds, and carries its own copy of the message, since the
    // report is a local. A shared pointer would keep the match alive for as long as the host keeps
    // the callback.
    GameHost->SendMatchResults({report.result}, [this, match = weak_from_this(), message = report.message] {
        if (const auto alive = match.lock()) OnResultAccepted(message);
    });
}

// A host that answers at once, while a routine of the scheduler ends a match, gets here inside the
// tick; the message then waits until Tick sends it. Outside a tick it is sent directly.
void GameCore::OnResultAccepted(const Events::EndGameMessage& message) {
    if (Disposing()) return;
    ticking ? acceptedDuringTick.push_back(message) : OfflineGameEnded.Send(message);
}

void GameCore::ForceEndGame(std::int32_t actorNr) {
    PlayerObject* const player = FindActor(actorNr);
    if (!player) return;
    const auto alive = shared_from_this(); // a listener may drop the match
    // Read before EndNow, whose listeners may dispose the match and its players. Disconnect looks
    // the user up again, and then finds nobody.
    const std::int64_t userId = player->playerData()->userId;
    EndNow(*player);
    // Clearing the cell makes its listener call EndNow a second time; EndGame ignores that, so the
    // result is sent once.
    Disconnect(userId);
}

void GameCore::Disconnect(std::int64_t userId) {
    const auto alive = shared_from_this(); // a listener may drop the match
    PlayerObject* const player = FindUser(userId);
    // For a human who is dead or has escaped, the end is already being counted down by EndWhen,
    // and will be reported with that reason.
    if (player && player->isAlive->value()) player->connected.value(false);
}

// Before Start, and again after Reset, anyone may join. Once started, only a known user whose
// match hasn't ended may. After Dispose nobody can, since `started` stays true while FindUser
// returns null.
bool GameCore::CheckPlayerCanJoin(std::int64_t userId) const {
    const PlayerObject* const player = FindUser(userId);
    return !started || (player && !player->IsEnded);
}

GameCore::PlayerObject* GameCore::FindUser(std::int64_t userId) const {
    if (!started || Disposing()) return nullptr;
    return FirstMatch(
        players(), [userId](const PlayerObject* player) { return player->playerData()->userId == userId; });
}

GameCore::PlayerObject* GameCore::FindActor(std::int32_t actorNr) const {
    if (!started || Disposing()) return nullptr;
    return FirstMatch(players(), [actorNr](const PlayerObject* player) {
        return player->playerData()->actorNr == actorNr;
    });
}

GameCore::RemoteInput* GameCore::InputOf(std::int32_t actorNr) {
    const PlayerObject* const player = FindActor(actorNr);
    // Start makes an entry for each player, so `at` finds one for whomever FindActor returns.
    return player ? remoteInputs.at(player->instanceId).get() : nullptr;
}

void GameCore::TryRejoin(std::int32_t actorNr) {
    const PlayerObject* const player = FindActor(actorNr);
    if (!player) return;
    // Done before the start message goes out, so that the numbering is ready when the client
    // begins again at 1. InputOf can't be null here, as the actor was just found.
    InputOf(actorNr)->Restart();
    BroadcastEvent(PhotonMessage::GAME_START, SerializeAll(), actorNr);
    if (updateContext) SendRunningUses(*player);
}

void GameCore::ForceUpdate(std::int32_t actorNr) {
    const PlayerObject* const player = FindActor(actorNr);
    if (!player || !updateContext) return;
    updateContext->SendForceUpdate(*player, ::GameCore::Tools::StateUpdateFrequency::MinFrequency);
    SendRunningUses(*player);
}

GameCore::UpdateStatesContext& GameCore::InstallUpdateContext() {
    updateContext = std::make_unique<UpdateStatesContext>(*this);
    // The subscription lies in `tails`, so Reset and Dispose cut the context's messages off from
    // the host.
    updateContext->SendUpdateStream.Listen(std::bind_front(&GameCore::SendUpdate, this)).AddTo(tails);
    return *updateContext;
}

// Only a progress ability lasts long enough to matter. One to which a bot is still walking isn't in use.
void GameCore::SendRunningUses(const PlayerObject& receiver) {
    Events::UpdateStateMessage message;
    message.set_id(static_cast<std::uint32_t>(updateContext->UpdateId()));
    for (const PlayerObject* player : players()) {
        const Abilities::PlayerAbilities& abilities = *player->playerAbilities;
        // The cast gives null both for no current ability and for one of another kind, so the one
        // test below skips both.
        const auto* const used =
            dynamic_cast<Abilities::BaseProgressAbility*>(abilities.CurrentAbility.value());
        if (!used || !IsPastMoving(abilities.CurrentAbilityState.value())) continue;
        *message.add_events() = Multiplayer::AbilityEvents::RunningUse(*used, receiver);
    }
    if (!message.events().empty()) SendUpdate(message, receiver.playerData()->actorNr);
}

void GameCore::SendUpdate(const Events::UpdateStateMessage& message, std::int32_t actorNr) {
    BroadcastEvent(PhotonMessage::GAME_UPDATE_STATE, message, actorNr);
}

void GameCore::BroadcastEvent(
    std::uint8_t eventCode, const google::protobuf::Message& message, std::int32_t target) {
    // No participant may have the actor number 0: a message meant for it alone would go to
    // everyone.
    if (target == 0) return GameHost->BroadcastEvent(eventCode, message);
    GameHost->BroadcastEvent({target}, eventCode, message);
}

// One round takes 4.5 s: 3 s with the effect and 1.5 s without. The effect is also cancelled, so
// that the pause begins without it even if its own time hasn't quite run out.
Engine::Routine GameCore::FlashlightTest() {
    while (!Disposing()) {
        maniac()->playerEffects->StartEffect<Effects::FlashlightEffect>(FlashlightTestOn);
        co_yield scheduler.WaitSeconds(FlashlightTestOn);
        maniac()->playerEffects->CancelEffect<Effects::FlashlightEffect>();
        co_yield scheduler.WaitSeconds(FlashlightTestOff);
    }
}

void GameCore::Reset() {
    // Comes first, so that ticks and lookups find nothing while the level is being cleared.
    started = false;
    StopAbilities();
    ClearLevel();
    // Drops the waiting EndGameCoro routines too, which hold plain pointers to players.
    scheduler.Clear();
    timer.Reset();
    tails.Dispose();
}

void GameCore::Dispose() {
    // The destructor calls this as well, so after an explicit Dispose the second call must do
    // nothing.
    if (Disposing()) return;
    // The listeners go first, so that taking the rest apart can't set off the rules. The base
    // comes last, since the members released before it refer to its players.
    tails.Dispose();
    survivorTransitions.clear();
    if (levelSteps) levelSteps->Dispose();
    levelData.Dispose();
    Level::Dispose();
}

} // namespace GameSimulation::Core
