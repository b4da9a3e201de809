#pragma once

#include "tools/logging/ConsoleLoggerStream.h"

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

namespace google::protobuf {
class Message;
}

namespace GameCore::Net::Rest::Server {
class Game_UseItem;
class Game_Result_MatchResult;
} // namespace GameCore::Net::Rest::Server

namespace GameCore::Multiplayer {

/// The simulation's only way to the outside: to the participants, the backend and the log.
class IGameHost : public GameSimulation::Utils::IConsole {
public:
    using Message = google::protobuf::Message;
    using UseItem = Net::Rest::Server::Game_UseItem;
    using MatchResult = Net::Rest::Server::Game_Result_MatchResult;

    /// The backend's id of the running match.
    virtual std::int64_t MatchId() const = 0;
    virtual void MatchId(std::int64_t v) = 0;

    virtual void BroadcastEvent(std::uint8_t evCode, const Message& message) = 0;
    virtual void BroadcastEvent(
        const std::vector<std::int32_t>& recieverActors, std::uint8_t evCode, const Message& message) = 0;

    /// `characters` holds the character id of each user id.
    virtual void SendStartMatch(
        std::int32_t map,
        const std::map<std::int64_t, std::int32_t>& characters,
        std::function<void(bool success)> answered) = 0;
    virtual void SendUseItem(const UseItem& use) = 0;
    /// Calls `accepted` at once, later or never.
    virtual void
    SendMatchResults(const std::vector<MatchResult>& results, std::function<void()> accepted) = 0;

    /// In percent.
    virtual std::int32_t GetRankBonus(std::int64_t userId) const = 0;
};

} // namespace GameCore::Multiplayer
