/*
 * Stores what the match sends, and holds back the answers to match results until they are
 * accepted.
 */
#include "simulation/RecordingHost.h"

#include "messages/serverProtocol.pb.h"

#include <utility>

namespace GameCore::Testing {

RecordingHost::RecordingHost() = default;
RecordingHost::~RecordingHost() = default;

void RecordingHost::AcceptResults() {
    // The list is emptied before the calls, so a callback that sends further results adds to a
    // fresh list and not to the one being iterated.
    for (const auto& accepted : std::exchange(unanswered, {})) accepted();
}

void RecordingHost::BroadcastEvent(
    const std::vector<std::int32_t>& actors, std::uint8_t evCode, const Message& message) {
    // Recorded once per call, however many actors are addressed.
    eventCodes.push_back(evCode);
    if (!deliver) return;
    for (const std::int32_t actorNr : actors) deliver(actorNr, evCode, message);
}

void RecordingHost::SendUseItem(const UseItem& use) { usedItems.push_back(use); }

void RecordingHost::SendMatchResults(const std::vector<MatchResult>& sent, std::function<void()> accepted) {
    results.insert(results.end(), sent.begin(), sent.end());
    unanswered.push_back(std::move(accepted));
    if (acceptsResultsAtOnce) AcceptResults();
}

} // namespace GameCore::Testing
