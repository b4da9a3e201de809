#pragma once

#include "simulation/match/IGameHost.h"

#include <string>
#include <vector>

namespace GameCore::Testing {

/// A game host that records what the match tells it. Include "messages/serverProtocol.pb.h" to look into
/// the recorded messages.
class RecordingHost final : public Multiplayer::IGameHost {
public:
    RecordingHost();
    ~RecordingHost() override;

    std::vector<std::string> log;
    std::vector<std::uint8_t> eventCodes;
    std::vector<UseItem> usedItems;
    std::vector<MatchResult> results;

    /// Gets each message that is addressed to certain actors.
    std::function<void(std::int32_t actorNr, std::uint8_t evCode, const Message&)> deliver;

    std::int32_t rankBonus = 0;
    bool acceptsResultsAtOnce = true; ///< otherwise they wait for `AcceptResults`
    void AcceptResults();

    void Log(std::string_view line) override { log.emplace_back(line); }
    std::int64_t MatchId() const override { return matchId; }
    void MatchId(std::int64_t v) override { matchId = v; }
    void BroadcastEvent(std::uint8_t evCode, const Message&) override { eventCodes.push_back(evCode); }
    void BroadcastEvent(
        const std::vector<std::int32_t>& actors, std::uint8_t evCode, const Message& message) override;
    void SendStartMatch(
        std::int32_t,
        const std::map<std::int64_t, std::int32_t>&,
        std::function<void(bool)> answered) override {
        answered(true);
    }
    void SendUseItem(const UseItem& use) override;
    void SendMatchResults(const std::vector<MatchResult>& sent, std::function<void()> accepted) override;
    std::int32_t GetRankBonus(std::int64_t) const override { return rankBonus; }

private:
    std::int64_t matchId = 0;
    std::vector<std::function<void()>> unanswered;
};

} // namespace GameCore::Testing
