/*
 * Makes a server of a TestMatch by installing an update context and listening to the abilities,
 * hits and cagings of its players. What the listeners hear is queued in the context as events, and
 * RunPass sends them along with the changed states. In the other direction, Receive parses the
 * bytes of an input and passes it to the simulation's operation for its code. The start message of
 * a join doesn't wait for a pass but goes out through the match's host at once.
 */
#include "simulation/network/ServerHost.h"

#include "messages/Encoding.h"
#include "messages/events.pb.h"
#include "simulation/events/GameEvents.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/match/GameCore.h"
#include "simulation/match/Simulation.h"
#include "simulation/network/AbilityEvents.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/LevelAbilities.h"

#include <stdexcept>

namespace GameCore::Testing {

namespace AbilityEvents = Common::Game::Multiplayer::AbilityEvents;
using Common::Game::Abilities::BaseAbility;
using Data::GameInstance;
using Data::PlayerObject;
using GameSimulation::Core::Simulation;

namespace {

// The type of the input follows from the signature of the operation, so a caller names only the
// operation.
template <class Input>
void ParseAndApply(
    Simulation& simulation,
    void (Simulation::*apply)(std::int32_t, const Input&),
    std::int32_t actorNr,
    std::string_view bytes) {
    Input input;
    // Covers the parsing alone, so an exception thrown while an input is applied still reaches the
    // test.
    try {
        Messages::Parse(input, bytes);
    } catch (const std::runtime_error&) {
        return;
    }
    (simulation.*apply)(actorNr, input);
}

// The prisoner must be in a cage, as the cage is dereferenced. A caging travels as a teleport
// event that names the cage.
Events::GameEventInfo Caging(const PlayerObject& prisoner) {
    Multiplayer::TeleportEvent event;
    event.instanceId = prisoner.instanceId;
    event.cageId.value(prisoner.LockedInCage.value()->instanceId);
    return event.Serialize();
}

} // namespace

// The context is initialized from the parameter because it is declared before the match member,
// which isn't bound yet at that point. The listeners keep this object's address, so it must stay
// where it was built.
ServerHost::ServerHost(TestMatch& hosted) : context(hosted.game().InstallUpdateContext()), match(hosted) {
    for (PlayerObject* player : match.level().players()) {
        ReportUses(*player);
        ReportCagings(*player);
    }
    ReportHitResults();
}

void ServerHost::Join(PlayerObject& player) {
    // Cleared before the level is serialized, so that the start message describes a player who is
    // no longer a bot.
    player.Bot.value(false);
    match.host.BroadcastEvent(
        {player.playerData()->actorNr}, Multiplayer::PhotonMessage::GAME_START, match.level().SerializeAll());
}

void ServerHost::Rejoin(const PlayerObject& player) {
    match.game().TryRejoin(player.playerData()->actorNr);
    // Cagings are reported once, when they happen, so a player who comes back is told again of
    // each survivor who is still caged. The others don't get these events.
    for (const PlayerObject* survivor : match.level().survivors()) {
        if (survivor->LockedInCage.value()) context.AddEventToPlayer(Caging(*survivor), player);
    }
}

void ServerHost::Receive(std::int32_t actorNr, std::uint8_t code, std::string_view bytes) {
    using namespace Multiplayer::PhotonMessage;
    // The payload is parsed only when a code matches, into the type that the chosen operation
    // takes. A code that fits none of the lines below has no effect.
    const auto apply = [&](auto operation) { ParseAndApply(match.simulation(), operation, actorNr, bytes); };
    if (code == PLAYER_MOVE_INPUT) apply(&Simulation::GameMoveInput);
    if (code == PLAYER_USE_ABILITY_INPUT) apply(&Simulation::GameUseAbilityInput);
    if (code == PLAYER_CANCEL_ABILITY_INPUT) apply(&Simulation::GameCancelAbilityInput);
    if (code == PLAYER_INSPECT_PLAYER_INPUT) apply(&Simulation::GameInpectPlayerInput);
    if (code == PLAYER_EMOTION_INPUT) apply(&Simulation::GameEmotionInput);
    // Carries no input, so the bytes aren't looked at.
    if (code == PLAYER_FORCE_UPDATE) match.simulation().ForceUpdate(actorNr);
}

void ServerHost::RunPass() {
    // A copy predicts only from states with a newer tick id, and bots send no inputs that advance it.
    for (PlayerObject* player : match.level().players()) {
        if (player->IsBot()) player->TickId.value(player->TickId.value() + 1);
    }
    using enum Tools::StateUpdateFrequency;
    // Update 5 sends the high frequency alone, 6 adds the medium one, and 8 has all three, being
    // divisible by both 2 and 4.
    auto mask = HighFrequency;
    if (context.UpdateId() % 2 == 0) mask = mask | MediumFrequency;
    if (context.UpdateId() % 4 == 0) mask = mask | MinFrequency;
    context.SendUpdates(mask);
}

void ServerHost::ReportUses(PlayerObject& player) {
    const auto& abilities = *player.playerAbilities;
    const auto reportUse = [this](BaseAbility* ability, GameInstance* target, GameInstance* source) {
        context.AddEventToAll(AbilityEvents::Use(*ability, target, source));
    };
    // Sent to all players, including the one who used the ability. The flag comes first so that it
    // can be bound below, which leaves the two arguments that the streams supply.
    const auto reportEnd = [this, &player](bool isDone, BaseAbility* ability, GameInstance* target) {
        context.AddEventToAll(AbilityEvents::End(player, ability, target, isDone));
    };
    // The others would show a sabotage for ever, whereas its player decides on the next cycle itself.
    const auto reportPause = [this, &player](BaseAbility* ability, GameInstance* target) {
        for (const PlayerObject* viewer : match.level().players()) {
            // An ability that doesn't repeat needs no such event.
            if (viewer == &player || !ability->repeatable()) continue;
            context.AddEventToPlayer(AbilityEvents::End(player, ability, target, false), *viewer);
        }
    };
    abilities.AbilityTriggered.Listen(reportUse).AddTo(connections);
    abilities.AbilityDone.Listen(std::bind_front(reportEnd, true)).AddTo(connections);
    // Both kinds of cancelling lead to the same event, marked as not done.
    abilities.AbilityCanceled.Listen(std::bind_front(reportEnd, false)).AddTo(connections);
    abilities.AbilityCanceledByPlayer.Listen(std::bind_front(reportEnd, false)).AddTo(connections);
    abilities.AbilityProcessEnded.Listen(reportPause).AddTo(connections);
}

// Reports each checked hit to all players, under the instance id of the ability's carrier. The
// target is dereferenced, so a result must come with one.
void ServerHost::ReportHitResults() {
    const auto report =
        [this](BaseAbility* ability, GameInstance* target, Multiplayer::HitResultTypes result) {
            Multiplayer::HitResultEvent event;
            event.instanceId = ability->carrier->instanceId;
            // The event holds the id in 16 bits, so an ability id must fit into them.
            event.abilityId.value(static_cast<std::int16_t>(ability->ability.id));
            event.targetId.value(target->instanceId);
            event.HitResultType(result);
            context.AddEventToAll(event.Serialize());
        };
    match.level().levelAbilities->hitResultCheckStream.Listen(report).AddTo(connections);
}

void ServerHost::ReportCagings(PlayerObject& player) {
    // Also called with null when the player leaves the cage, which isn't reported. The event reads
    // the cage from the player again, so the new value must be in place before the listeners run.
    const auto report = [this, &player](const Data::Cage* cage) {
        if (cage) context.AddEventToAll(Caging(player));
    };
    player.LockedInCage.ListenUpdates(report).AddTo(connections);
}

} // namespace GameCore::Testing
