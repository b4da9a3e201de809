#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/TestMatch.h"

#include <cstdint>
#include <string_view>

namespace GameCore::Testing {

/// What a server adds to a match: it applies encoded inputs, runs the update passes, and reports the uses of
/// abilities and the cagings as events. Its messages go to the match's `RecordingHost`.
class ServerHost {
public:
    explicit ServerHost(TestMatch& hosted);

    /// Takes the player from its bot, and sends it the start message.
    void Join(Data::PlayerObject& player);
    void Rejoin(const Data::PlayerObject& player);
    /// Drops what it can't parse.
    void Receive(std::int32_t actorNr, std::uint8_t code, std::string_view bytes);
    /// Every second pass includes the medium frequency, and every fourth all three.
    void RunPass();

    Common::Game::Multiplayer::UpdateStatesContext& context;

private:
    void ReportUses(Data::PlayerObject& player);
    void ReportHitResults();
    void ReportCagings(Data::PlayerObject& player);

    TestMatch& match;
    ConnectionCollector connections;
};

} // namespace GameCore::Testing
