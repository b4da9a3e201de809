#pragma once

#include "reactive/ConnectionCollector.h"
#include "reactive/streams/Stream.h"
#include "simulation/match/IGameHost.h"

#include <string>

namespace GameCore {

/// Connects a simulation that runs on this device to the backend and to the local player.
class GameHost final : public Multiplayer::IGameHost {
public:
    /// In percent: the sum of the bonuses of the profile's three highest leagues.
    static std::int32_t GetRankBonus();

    void Log(std::string_view text) override;
    std::int64_t MatchId() const override { return matchId; }
    void MatchId(std::int64_t v) override { matchId = v; }
    void BroadcastEvent(std::uint8_t evCode, const Message& message) override;
    void
    BroadcastEvent(const std::vector<std::int32_t>&, std::uint8_t evCode, const Message& message) override;
    void SendStartMatch(
        std::int32_t map,
        const std::map<std::int64_t, std::int32_t>& characters,
        std::function<void(bool success)> answered) override;
    void SendUseItem(const UseItem& use) override;
    void SendMatchResults(const std::vector<MatchResult>& results, std::function<void()> accepted) override;
    std::int32_t GetRankBonus(std::int64_t userId) const override;

    /// Whether the backend has yet to accept the match's result.
    bool isReporting() const { return reporting; }

    /// Sends the code and the encoded message of each broadcast.
    Stream<std::uint8_t, std::string> OnEventCall;
    /// Sends when the backend has refused the result for good.
    EmptyStream resultRefused;

private:
    std::int64_t matchId = 0;
    bool reporting = false;
    ConnectionCollector connections;
};

} // namespace GameCore
