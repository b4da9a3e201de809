/*
 * Plays a whole match with two clients on autopilot and three bots, lets one client rejoin on the
 * way, and finally compares each client's copy with the server's state. While it runs, the updates
 * sent to the clients are searched for states that the receiver may not know. MayKnow holds that
 * rule for both purposes: it fails a leaking update, and it leaves out of the final comparison
 * what a client can't have up to date.
 */
#include "simulation/network/NetworkMatch.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <cmath>
#include <gmock/gmock.h>
#include <map>
#include <set>

namespace GameCore::Testing {
namespace {

using Data::GameInstance;
using Data::PlayerObject;

// The keys of the states that not everybody gets, written down apart from the classes' own tables.
const std::set<int> ownerOnlyKeys{6, 8, 10, 12, 13, 14, 18};
// A type that isn't listed here has no state that depends on distance.
const std::map<Events::GameInstanceType, std::set<int>> nearbyOnlyKeys{
    {Events::Player, {7, 20}},
    {Events::Generator, {0, 2}},
    {Events::Door, {0}},
    {Events::Cage, {0, 2}},
    {Events::Gate, {0}}};
// These keys are left out of the exact comparison, because a client predicts or writes them
// itself. Motion and recovery are compared with a tolerance instead.
constexpr int PositionKey = 1, AIActionKey = 2, RecoveryKey = 14, RotationKey = 15;

// The order matters: a player knows everything about itself, and an owner-only key of another
// player stays hidden however near that player is. The distance is measured from the player being
// watched, if there is one. At 14.9 a door's key 0 may be known, at 15 it may not.
bool MayKnow(const PlayerObject& viewer, const GameInstance& object, int key) {
    if (&viewer == &object) return true;
    if (object.IsPlayer() && ownerOnlyKeys.contains(key)) return false;
    const auto nearbyOnly = nearbyOnlyKeys.find(object.GetInstanceType());
    if (nearbyOnly == nearbyOnlyKeys.end() || !nearbyOnly->second.contains(key)) return true;
    const PlayerObject* const watched = viewer.inspectingPlayer.value();
    return object.Distance(watched ? *watched : viewer) < 15;
}

void ExpectNoLeak(const Events::UpdateStateMessage& update, const PlayerObject& viewer) {
    for (const auto& record : update.updatedobjects()) {
        // The viewer is the server's player, so the id is looked up in the server's level, where
        // it must exist.
        const GameInstance& object = *viewer.level->GetTarget(record.instanceid());
        for (const auto& state : record.data()) {
            // An empty value passes under any key, as it tells the receiver nothing but the key.
            ASSERT_TRUE(state.value().empty() || MayKnow(viewer, object, state.key()))
                << object.ToString() << ", key " << state.key();
        }
    }
}

void ExpectSameMotion(const PlayerObject& copy, const PlayerObject& original) {
    EXPECT_LT(copy.Distance(original), 0.065f);
    // The remainder takes the short way round the circle: 359.5 against 0.5 differs by 359, which
    // becomes -1 and passes.
    EXPECT_LT(std::abs(std::remainder(copy.rotation.value() - original.rotation.value(), 360)), 2);
}

// Both sides are turned into creation data and compared key by key, going by the server's
// instances. Call it only after Settle, or packets still under way would show up as differences.
void ExpectAgreement(const NetworkMatch::Client& client) {
    for (GameInstance* original : client.hosted.level->instances()) {
        SCOPED_TRACE(original->ToString() + " as seen by " + client.hosted.ToString());
        const Events::GameInstanceCreateInfo expected = original->Create(),
                                             copy = client.CopyOf(*original).Create();
        const auto* const player = dynamic_cast<PlayerObject*>(original);
        if (player) ExpectSameMotion(client.CopyOf(*player), *player);
        for (const auto& state : expected.data()) {
            const int key = state.key();
            if (player && (key == PositionKey || key == RotationKey || key == RecoveryKey)) continue;
            if (player == &client.hosted && key == AIActionKey) continue; // written by the autopilot
            if (!MayKnow(client.hosted, *original, key)) continue;
            EXPECT_EQ(Messages::Find(copy.data(), key)->value(), state.value()) << "key " << key;
        }
    }
    // Recovery is an owner-only state, so it is compared just for the client's own player.
    EXPECT_NEAR(client.me().recovery.value(), client.hosted.recovery.value(), 0.2);
}

MatchSetup WithThreeBots() {
    MatchSetup setup{.maniac = ManiacRecord({{103, 3, 1}}), .botsOn = true, .skipCountdown = false};
    setup.survivors.assign(4, SurvivorRecord({{2, 2, 1}, {4, 2, 1}, {7, 2, 1}, {8, 2, 1}}));
    // Starts at 1, because survivor 0 belongs to a client.
    for (std::size_t i = 1; i < 4; ++i) setup.survivors[i].isBot = true;
    return setup;
}

// The parameter is the round trip in milliseconds.
class WholeMatch : public testing::TestWithParam<std::uint32_t> {};

TEST_P(WholeMatch, IsPlayedThroughMessagesAndEndsInAgreement) {
    const Engine::LogCapture log;
    NetworkMatch net(WithThreeBots(), GetParam());
    Data::Level& hosted = net.match.level();
    std::map<std::string, int> uses;
    // Declared after the match and the counters, so it is destroyed before them and no listener
    // outlives what it refers to.
    ConnectionCollector connections;
    for (NetworkMatch::Client* client : net.clients) {
        const auto check = [client](const Events::UpdateStateMessage& update, std::int32_t actorNr) {
            // The stream carries the updates for all receivers, so each check picks out those of
            // its own client.
            if (actorNr == client->hosted.playerData()->actorNr) ExpectNoLeak(update, client->hosted);
        };
        net.server.context.SendUpdateStream.Listen(check).AddTo(connections);
        // Counted on the server's player, so a use by a client shows up only if its input got
        // through.
        const auto count = [&uses](auto* ability, auto*, auto*) { ++uses[ability->ToString()]; };
        client->hosted.playerAbilities->AbilityTriggered.Listen(count).AddTo(connections);
        client->StartAutopilot();
    }

    net.Run(30);
    net.Rejoin(net.survivor);
    net.Run(0.5f);
    // The rejoin has started the client anew, so its autopilot must be started again.
    net.survivor.StartAutopilot();
    ASSERT_TRUE(net.RunUntil([&] { return hosted.noAlive()->value(); }, 1200))
        << testing::PrintToString(uses);
    net.Run(4);
    // Delivers what is still under way while the match stands still, so that both ends are
    // compared at the same moment.
    net.Settle();

    for (const NetworkMatch::Client* client : net.clients) {
        ExpectAgreement(*client);
        EXPECT_TRUE(client->level().noAlive()->value());
    }
    EXPECT_EQ(net.match.host.results.size(), 2u);
    for (const char* ability : {"Repair", "Hit", "Teleport"}) EXPECT_GT(uses[ability], 0) << ability;
    // An error logged at any time since the capture began fails the test, even if the states agree
    // in the end.
    EXPECT_EQ(log.texts(Engine::LogLevel::Error), "");
}

// These give one-way delays of 0, 1 and 3 ticks.
INSTANTIATE_TEST_SUITE_P(
    RoundTrip, WholeMatch, testing::Values(0, 100, 300), testing::PrintToStringParamName());

} // namespace
} // namespace GameCore::Testing
