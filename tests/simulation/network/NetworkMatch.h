#pragma once

#include "simulation/TestMatch.h"
#include "simulation/network/Follower.h"
#include "simulation/network/ServerHost.h"

#include <array>
#include <cstdint>
#include <deque>
#include <functional>
#include <string>

namespace GameCore::Testing {

/// A match on a server, whose first survivor and maniac play on clients of their own. Only encoded messages
/// pass between them, in order, and each takes half the round trip.
class NetworkMatch {
public:
    struct Packet {
        std::int64_t dueTick;
        std::uint8_t code;
        std::string bytes;
    };
    struct Client : Follower {
        explicit Client(Data::PlayerObject& player);

        Data::PlayerObject& hosted; ///< its player on the server
        std::deque<Packet> toClient, toServer;
    };

    /// Returns once the clients have started. `setup.local` is ignored.
    explicit NetworkMatch(MatchSetup setup = {}, std::uint32_t roundTripMs = 0);

    void Tick();
    void Run(float seconds);
    [[nodiscard]] bool RunUntil(const std::function<bool()>& condition, float limitSeconds = 60);
    /// Walks the client's player to a point.
    void Walk(Client& client, Tools::Point point);
    /// Loses what is under way, and returns once the client has started anew.
    void Rejoin(Client& client);
    /// Stops the match, and delivers all that the clients lack.
    void Settle();

    TestMatch match;
    ServerHost server;
    Client survivor;
    Client maniac;
    const std::array<Client*, 2> clients{&survivor, &maniac};

private:
    Packet Pack(std::uint8_t code, const google::protobuf::Message& message) const;
    void DeliverTo(Client& client);
    void ForwardInputsOf(Client& client);

    const std::uint32_t roundTrip;
    std::int64_t ticks = 0;
};

} // namespace GameCore::Testing
