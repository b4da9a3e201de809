#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"
#include "tools/logging/LogSettings.h"

#include <optional>
#include <string>
#include <string_view>

namespace GameCore::Common::Game::Abilities {

/// Writes what an ability set does to the match's logger. Texts are built only if the logger wants them.
class AbilityLog {
public:
    /// Starts to log the set's streams and cells.
    explicit AbilityLog(const PlayerAbilities& set);

    /// Logs a call of the set: with the current ability and target, or with the given ones.
    void Invoke(std::string_view operation) const;
    void Invoke(std::string_view operation, const BaseAbility* ability, const GameInstance* target) const;
    void Invoke(
        std::string_view operation,
        const BaseAbility* ability,
        const GameInstance* target,
        const GameInstance* source) const;

    /// Logs what is done with an event or a received input, as in "Receive UseAbilityEvent".
    static void Message(
        const PlayerObject& carrier,
        std::string_view what,
        const BaseAbility* ability,
        const GameInstance* target);
    /// Logs an input that the local player is about to send.
    static void Input(
        const PlayerObject& carrier,
        std::string_view name,
        const BaseAbility* ability,
        const GameInstance* target,
        std::optional<const GameInstance*> source = {});

    static std::string AbilityAndTargetToString(const BaseAbility* ability, const GameInstance* target);
    static std::string GetPlayerLogInfo(const PlayerObject& player);

private:
    using LogSettings = GameSimulation::Utils::LogSettings;

    void FollowStreams();
    void FollowCells();
    template <class... Source>
    void Follow(const IStream<BaseAbility*, GameInstance*, Source...>& stream, std::string_view name);
    template <class T>
    void Follow(const ICell<T>& cell, std::string_view label, LogSettings detail = LogSettings::Abilities);
    template <class Text>
    void Write(const Text& text, LogSettings detail = LogSettings::Abilities) const;

    std::string
    InvokeText(std::string_view operation, const BaseAbility* ability, const GameInstance* target) const;
    static LogSettings GetPeerTypeLogSettings(const PlayerObject& player);

    const PlayerAbilities& abilities;
    const PlayerObject& player;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game::Abilities
