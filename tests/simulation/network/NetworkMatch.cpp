/*
 * Runs a server match and the copies of its two clients in lockstep, and carries encoded packets
 * between them in one queue per client and direction. A tick advances the match, lets the server
 * send a pass, and then has each client take what is due, tick itself and forward its inputs.
 * Delay is counted in ticks and stamped on a packet when it is packed, so no real time is
 * involved.
 */
#include "simulation/network/NetworkMatch.h"

#include "messages/Encoding.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <cmath>
#include <stdexcept>
#include <utility>

namespace GameCore::Testing {
namespace {

constexpr std::uint32_t TickMs = 50;

MatchSetup OnServer(MatchSetup setup) {
    setup.local = std::nullopt;
    return setup;
}

// Stops at the first packet that isn't due, which is enough because the round trip is constant and
// the tick count never falls, so a line stays sorted by due tick. A packet is popped only after it
// has been received.
void TakeDue(std::deque<NetworkMatch::Packet>& line, std::int64_t now, const auto& receive) {
    for (; !line.empty() && line.front().dueTick <= now; line.pop_front()) receive(line.front());
}

} // namespace

NetworkMatch::Client::Client(Data::PlayerObject& player)
    : Follower(player.playerData()->userId), hosted(player) {}

NetworkMatch::NetworkMatch(MatchSetup setup, std::uint32_t roundTripMs)
    : match(OnServer(std::move(setup))), server(match), survivor(match.survivor()), maniac(match.maniac()),
      roundTrip(roundTripMs) {
    // Set before the joins below, as their start messages go out through it. A message for an
    // actor without a client is put in no queue.
    match.host.deliver = [this](std::int32_t actorNr, std::uint8_t code, const auto& message) {
        for (Client* client : clients) {
            if (client->hosted.playerData()->actorNr == actorNr)
                client->toClient.push_back(Pack(code, message));
        }
    };
    for (Client* client : clients) {
        server.Join(client->hosted);
        client->hosted.playerRelay->RTT.value(roundTrip);
    }
    // The start message needs half a round trip to arrive, for example three ticks at 300 ms.
    Run(0.5f);
}

NetworkMatch::Packet NetworkMatch::Pack(std::uint8_t code, const google::protobuf::Message& message) const {
    // Integer division gives whole ticks one way: 300 ms makes 300 / 2 / 50 = 3, 100 ms makes 1,
    // and anything below 100 ms makes 0, so that the packet is due in the tick that sent it.
    return {ticks + roundTrip / 2 / TickMs, code, Messages::Encode(message)};
}

void NetworkMatch::Tick() {
    // The count goes up first, so all packets of this tick are stamped and compared with the same
    // number. Inputs reach the server after the match has ticked, so the match first ticks with
    // them next time.
    ++ticks;
    match.Tick();
    server.RunPass();
    for (Client* client : clients) {
        DeliverTo(*client);
        client->Tick();
        if (client->HasStarted()) ForwardInputsOf(*client);
    }
}

void NetworkMatch::DeliverTo(Client& client) {
    TakeDue(client.toClient, ticks, [&](const Packet& packet) { client.Receive(packet.code, packet.bytes); });
}

void NetworkMatch::ForwardInputsOf(Client& client) {
    auto& relay = *client.me().playerRelay;
    relay.RTT.value(roundTrip);
    relay.SendInput([&](std::uint8_t code, const auto& input, std::int32_t, bool) {
        client.toServer.push_back(Pack(code, input));
    });
    // The server is told the actor number of the hosted player, since the packet itself doesn't
    // carry one.
    TakeDue(client.toServer, ticks, [&](const Packet& packet) {
        server.Receive(client.hosted.playerData()->actorNr, packet.code, packet.bytes);
    });
}

void NetworkMatch::Run(float seconds) {
    // Rounded, because a quotient slightly below a whole number would otherwise lose a tick.
    for (long left = std::lround(seconds / TestMatch::TickSeconds); left > 0; --left) Tick();
}

bool NetworkMatch::RunUntil(const std::function<bool()>& condition, float limitSeconds) {
    // The condition is tested before each tick and once more at the end, so one that holds already
    // costs no tick, and one met by the last tick still counts. It may run twice in the same state
    // and should have no side effects.
    for (long left = std::lround(limitSeconds / TestMatch::TickSeconds); left > 0 && !condition(); --left)
        Tick();
    return condition();
}

void NetworkMatch::Walk(Client& client, Tools::Point point) {
    client.me().playerMovement->SetFinalTarget(point);
    // The target is set on the client's copy, but arrival is judged by the server's player, which
    // moves only through the forwarded inputs.
    if (!RunUntil([&] { return client.hosted.Distance(point) < 0.02f; }))
        throw std::logic_error("The player didn't arrive");
    Run(1);
}

void NetworkMatch::Rejoin(Client& client) {
    // Emptied before the server answers, so that the front packet below is the first one of the
    // rejoin and not a leftover.
    client.toClient.clear();
    client.toServer.clear();
    server.Rejoin(client.hosted);
    client.toClient.front().dueTick = ticks; // so that the old level sends no further inputs
    DeliverTo(client);
}

void NetworkMatch::Settle() {
    // Four passes in a row include one that carries all three frequencies, wherever the update
    // count stands. Skipping a full round trip then makes every packet to the clients due, without
    // ticking the match or the clients.
    for (int pass = 0; pass < 4; ++pass) server.RunPass();
    ticks += roundTrip / TickMs;
    for (Client* client : clients) DeliverTo(*client);
}

} // namespace GameCore::Testing
