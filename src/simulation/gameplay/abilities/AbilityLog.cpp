/*
 * Writes the life of an ability set to the logger of the player's level. The constructor
 * subscribes to the set's streams and cells, whose changes then log themselves, while Invoke is
 * called by hand for operations. Message and Input are static and need only the carrier, so they
 * work without a log object. Texts are passed as callables together with settings for the peer,
 * the subject and the detail, which lets the logger skip building them.
 */
#include "simulation/gameplay/abilities/AbilityLog.h"

#include "engine/core/text/Format.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "tools/logging/Logger.h"

namespace GameCore::Common::Game::Abilities {

namespace {

std::string SourceText(const GameInstance* source) { return Engine::Format(", source \"{0}\"", source); }

std::string UseText(const PlayerObject& carrier, const BaseAbility* ability, const GameInstance* target) {
    return Engine::Format(
        "carrier \"{0}\", {1}", carrier.ToString(), AbilityLog::AbilityAndTargetToString(ability, target));
}

} // namespace

// Reads set.Player and, through FollowCells, set.CurrentPlayerActivity, so both must be set before
// the log is made. The listeners capture this, so the log must stay at its address while they are
// connected.
AbilityLog::AbilityLog(const PlayerAbilities& set) : abilities(set), player(*set.Player) {
    FollowStreams();
    FollowCells();
}

void AbilityLog::FollowStreams() {
    Follow(abilities.StartMovingToUseAbilityPoint, "StartMovingToUseAbilityPoint");
    Follow(abilities.ArrivedToUseAbilityPoint, "ArrivedToUseAbilityPoint");
    Follow(abilities.CancelMovingToUseAbilityPoint, "CancelMovingToUseAbilityPoint");
    Follow(abilities.AbilityStartedWaitingForHitResult, "AbilityStartedWaitingForHitResult");
    Follow(abilities.AbilityFailedValidation, "AbilityFailedValidation");
    // This stream carries a further GameInstance*, which the listener accepts but leaves out of
    // the text.
    Follow<GameInstance*>(abilities.AbilityTriggered, "AbilityTriggered");
    Follow(abilities.AbilityStartedRepeating, "AbilityStartedRepeating");
    Follow(abilities.AbilityTriggeredWhileRepeating, "AbilityTriggeredWhileRepeating");
    Follow(abilities.AbilityDone, "AbilityDone");
    Follow(abilities.AbilityProcessEnded, "AbilityProcessEnded");
    Follow(abilities.AbilityCanceledByPlayer, "AbilityCanceledByPlayer");

    // Has a listener of its own because Follow would drop the source, and here it belongs in the
    // text.
    const auto logRequest = [this](BaseAbility* ability, GameInstance* target, GameInstance* source) {
        Write([&] {
            return GetPlayerLogInfo(player) +
                "AbilityStartedWaitingForServerApproval: " + AbilityAndTargetToString(ability, target) +
                SourceText(source);
        });
    };
    abilities.AbilityStartedWaitingForServerApproval.Listen(logRequest).AddTo(connections);
}

void AbilityLog::FollowCells() {
    Follow(abilities.CurrentAbility, "Ability - ");
    Follow(abilities.CurrentAbilityTarget, "Ability Target - ");
    Follow(abilities.CurrentAbilitySource, "Ability Source -");
    Follow(abilities.CurrentAbilityState, "Ability State - ");
    Follow(*abilities.CurrentPlayerActivity, "Activity - ");
    Follow(abilities.PreviousAbility, "Previous Ability - ");
    Follow(abilities.PreviousAbilityTarget, "Previous Ability Target - ");
    Follow(abilities.CancelWhenPossible(), "Cancel When Possible: ", LogSettings::Max);
}

// The listener keeps the name as a view, so callers must pass text that outlives the connection,
// such as a literal.
template <class... Source>
void AbilityLog::Follow(
    const IStream<BaseAbility*, GameInstance*, Source...>& stream, std::string_view name) {
    const auto logUse = [this, name](BaseAbility* ability, GameInstance* target, Source...) {
        Write([&] {
            return Engine::Format(
                "{0}{1}: {2}", GetPlayerLogInfo(player), name, AbilityAndTargetToString(ability, target));
        });
    };
    stream.Listen(logUse).AddTo(connections);
}

// The label is kept as a view too and is put directly before the value, so it brings its own
// separator.
template <class T>
void AbilityLog::Follow(const ICell<T>& cell, std::string_view label, LogSettings detail) {
    const auto logChange = [this, label, detail](T value) {
        Write([&] { return Engine::Format("{0}{1}{2}", GetPlayerLogInfo(player), label, value); }, detail);
    };
    cell.ListenUpdates(logChange).AddTo(connections);
}

// The callables capture locals by reference, so they have to run before Log returns and must not
// be stored. With the default detail, the Abilities setting is simply given twice.
template <class Text>
void AbilityLog::Write(const Text& text, LogSettings detail) const {
    player.level->logger->Log(text, {GetPeerTypeLogSettings(player), LogSettings::Abilities, detail});
}

// Reads the cells at the moment of the call. Log before clearing the current ability, as
// AbilityEventReceiver::ApplyRefusal does, or the text loses what it is about.
void AbilityLog::Invoke(std::string_view operation) const {
    Invoke(operation, abilities.CurrentAbility.value(), abilities.CurrentAbilityTarget.value());
}

void AbilityLog::Invoke(
    std::string_view operation, const BaseAbility* ability, const GameInstance* target) const {
    Write([&] { return InvokeText(operation, ability, target); }, LogSettings::Methods);
}

void AbilityLog::Invoke(
    std::string_view operation,
    const BaseAbility* ability,
    const GameInstance* target,
    const GameInstance* source) const {
    Write([&] { return InvokeText(operation, ability, target) + SourceText(source); }, LogSettings::Methods);
}

std::string AbilityLog::InvokeText(
    std::string_view operation, const BaseAbility* ability, const GameInstance* target) const {
    return Engine::Format("Invoke {0}: {1}", operation, UseText(player, ability, target));
}

// Uses the carrier's own level, so an event can be logged even when its ability or target was not
// found.
void AbilityLog::Message(
    const PlayerObject& carrier,
    std::string_view what,
    const BaseAbility* ability,
    const GameInstance* target) {
    carrier.level->logger->Log(
        [&] { return Engine::Format("{0}: {1}", what, UseText(carrier, ability, target)); },
        {GetPeerTypeLogSettings(carrier), LogSettings::Abilities, LogSettings::Events});
}

void AbilityLog::Input(
    const PlayerObject& carrier,
    std::string_view name,
    const BaseAbility* ability,
    const GameInstance* target,
    std::optional<const GameInstance*> source) {
    // An omitted source leaves out that part of the text, whereas a null pointer passed as the
    // source still prints it.
    const auto text = [&] {
        return Engine::Format(
            "Send {0}: {1}{2}", name, UseText(carrier, ability, target), source ? SourceText(*source) : "");
    };
    // Takes the Local setting directly instead of asking for the peer type, because inputs are
    // sent by the local player.
    carrier.level->logger->Log(text, {LogSettings::Local, LogSettings::Abilities, LogSettings::Inputs});
}

std::string AbilityLog::AbilityAndTargetToString(const BaseAbility* ability, const GameInstance* target) {
    return Engine::Format("ability \"{0}\", target \"{1}\"", ability, target);
}

// The first match wins, so a local player with instanceId 7 gives "[L] player-7: " even if
// isServer() holds as well.
std::string AbilityLog::GetPlayerLogInfo(const PlayerObject& player) {
    const char* const kind = player.isLocal ? "L" : player.isServer() ? "S" : player.IsBot() ? "B" : "R";
    return Engine::Format("[{0}] player-{1}: ", kind, player.instanceId);
}

// Here the server is tested first, unlike in GetPlayerLogInfo: a player that is both local and on
// the server is filtered as Server but labelled L.
GameSimulation::Utils::LogSettings AbilityLog::GetPeerTypeLogSettings(const PlayerObject& player) {
    if (player.isServer()) return LogSettings::Server;
    if (player.isLocal) return LogSettings::Local;
    return player.IsBot() ? LogSettings::AI : LogSettings::Remote;
}

} // namespace GameCore::Common::Game::Abilities
