/*
 * Plays timed scripts of users joining, leaving and being removed against a real lobby with a
 * hand-driven clock, and compares what each user was told last. LobbyRun does all its work in the
 * constructor: it applies the steps that are due, advances the clock and ticks the lobby, while
 * the recording host passes outgoing messages back to Note. The tests then read the outcomes,
 * rosters, seats and log that were gathered. The last one goes on to enter the prepared room
 * through a Simulation, using the token from a seat.
 */
#include "simulation/lobby/Lobby.h"

#include "config/DevelopmentConfig.h"
#include "engine/core/text/Format.h"
#include "messages/events.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/match/Simulation.h"
#include "simulation/rooms/Room.h"
#include "tools/GameTimer.h"
#include "tools/profiling/StatsCache.h"

#include <gmock/gmock.h>

namespace GameSimulation::Core::Lobby {
namespace {

namespace Testing = ::GameCore::Testing;
using namespace ::GameCore::Multiplayer::PhotonMessage;
using ::GameCore::Data::Maps::Map;
using Outcomes = std::map<std::int32_t, std::string>;

// Leaves and LeavesWithHighPing go through TryLeave and differ in the ping report. IsRemoved uses
// RemovePlayer, which sends the user nothing.
enum Action { Survivor, Maniac, Leaves, LeavesWithHighPing, IsRemoved, ForcesBots, Disables };

/// A user's id is also its actor number.
struct Step {
    // Seconds since the start of the run. Steps must be listed in this order, because the loop
    // stops at the first one that is not due yet.
    float time;
    std::int32_t user;
    Action action;
    std::int32_t rating = 10;
};

/// Plays steps against a lobby, and notes the last thing that each user is told.
class LobbyRun {
public:
    explicit LobbyRun(const std::vector<Step>& steps, std::size_t allowBotsAfter = 0, float seconds = 260)
        : lobby(host, timer, {{Map::City}, {"Bot"}, allowBotsAfter, Append(log), Append(log)}) {
        // Set before the first step is taken, as messages sent earlier would not be noted.
        host.deliver = std::bind_front(&LobbyRun::Note, this);
        // The steps due are taken first, then the time advances, and the tick is sent last. A
        // message sent during a tick is therefore noted with the new time.
        for (auto next = steps.begin(); now < seconds; timer.tickStream.Send(TickSeconds)) {
            for (; next != steps.end() && next->time <= now; ++next) Take(*next);
            now += TickSeconds;
        }
    }

    ::GameCore::Data::DevelopmentConfig config;
    // The host, the timer and the log are handed to the lobby's constructor, so they have to be
    // declared before it.
    Testing::RecordingHost host;
    ::GameCore::Tools::GameTimer timer;
    std::string log;
    Lobby lobby;
    Outcomes outcomes;
    std::map<std::int32_t, Events::JoinRoom> seats;
    std::map<std::int32_t, std::vector<int>> rosterSizes;

private:
    static constexpr float TickSeconds = 0.25f;

    // The sink keeps a reference to the text, which must live as long as the lobby may write to
    // it.
    static Lobby::TextSink Append(std::string& text) {
        return [&text](const std::string& line) { text += line + "\n"; };
    }

    void Take(const Step& step) {
        Events::PingMonitor report;
        // The average is 450 in either case, but only a report marked as high makes the lobby name
        // the ping as the reason for leaving.
        report.set_highaverageping(step.action == LeavesWithHighPing);
        report.set_averageping(450);
        if (step.action == Survivor || step.action == Maniac) lobby.AddPlayer(RecordOf(step));
        if (step.action == Leaves || step.action == LeavesWithHighPing) lobby.TryLeave(step.user, &report);
        if (step.action == IsRemoved) lobby.RemovePlayer(step.user);
        if (step.action == ForcesBots) lobby.FillRoom(step.user);
        if (step.action == Disables) lobby.DisableLobby();
    }

    static std::shared_ptr<Lobby::PlayerData> RecordOf(const Step& step) {
        const auto record = std::make_shared<Lobby::PlayerData>(
            step.action == Maniac ? Testing::ManiacRecord() : Testing::SurvivorRecord());
        record->userId = record->actorNr = step.user;
        record->league = step.rating;
        return record;
    }

    void Note(std::int32_t actorNr, std::uint8_t code, const google::protobuf::Message& message) {
        // Comes before the check for negative numbers on purpose of the roster test: an update
        // sent to a bot would add a key to rosterSizes and fail the comparison.
        if (code == LOBBY_UPDATE_ROOM)
            rosterSizes[actorNr].push_back(dynamic_cast<const Events::UpdateRoom&>(message).players_size());
        if (actorNr < 0) return;
        // Each later message overwrites the outcome, so what remains is the last thing the user
        // was told.
        if (code == LOBBY_PLAYER_JOINED) outcomes[actorNr] = "waiting";
        if (code == LOBBY_LEAVE_ROOM) outcomes[actorNr] = "left";
        if (code == SERVER_CUSTOM_MESSAGE)
            outcomes[actorNr] = dynamic_cast<const Events::ServerCustomMessage&>(message).description();
        if (code == LOBBY_JOIN_ROOM) NoteSeat(actorNr, dynamic_cast<const Events::JoinRoom&>(message));
    }

    void NoteSeat(std::int32_t actorNr, const Events::JoinRoom& seat) {
        seats[actorNr] = seat;
        // A room is named after the user in its first place, so players of one group get the same
        // text. The room is looked up while the message is being delivered, when it is sure to be
        // registered for the seat.
        const std::int64_t first = Room::GetRoomByRoomId(seat.roomid())->players().front()->userId;
        outcomes[actorNr] = Engine::Format("room of {0} at {1}", first, now);
    }

    float now = 0;
};

TEST(Lobby, GroupsFillsAndReleasesItsPlayers) {
    const std::string nobodyFound = "Не нашлось подходящих игроков для совместной игры";
    // A group opened at 0 that does not fill starts at 122, so one opened at 4 starts at 126. A
    // group that is filled or closed at 3 starts 2 seconds later, at 5.
    const std::string first = "room of 1 at 122", full = "room of 1 at 5";
    const struct {
        const char* name;
        std::vector<Step> steps;
        Outcomes outcomes;
        // With 1, a lone player is sent away with the message above, while two players get bots.
        // Forcing bots works even with 4.
        std::size_t allowBotsAfter = 0;
    } cases[] = {
        {"a full group starts after 2 s, and takes no fifth survivor",
         {{0, 1, Survivor},
          {0, 2, Survivor, 9},
          {0, 3, Survivor, 11},
          {1, 4, Survivor},
          {2, 5, Survivor},
          {3, 6, Maniac}},
         {{1, full}, {2, full}, {3, full}, {4, full}, {6, full}, {5, "room of 5 at 124"}}},
        {"a second maniac opens a group",
         {{0, 1, Maniac}, {1, 2, Maniac}},
         {{1, first}, {2, "room of 2 at 123"}}},
        {"the range widens every 5 s, up to 3",
         {{0, 1, Survivor},
          {4, 2, Survivor, 12},
          {5, 3, Survivor, 8},
          {10, 4, Survivor, 13},
          {100, 5, Survivor, 6}},
         {{1, first}, {2, "room of 2 at 126"}, {3, first}, {4, first}, {5, "room of 5 at 222"}}},
        {"a rating above 30 plays alone",
         {{0, 1, Survivor, 35}, {20, 2, Survivor, 35}},
         {{1, first}, {2, "room of 2 at 142"}}},
        {"too few players go offline", {{0, 1, Survivor}}, {{1, nobodyFound}}, 1},
        {"enough players get bots", {{0, 1, Survivor}, {0, 2, Maniac}}, {{1, first}, {2, first}}, 1},
        {"bots can be forced", {{0, 1, Survivor}, {3, 1, ForcesBots}}, {{1, full}}, 4},
        {"a leaver frees its seat",
         {{0, 1, Survivor}, {0, 2, Maniac}, {1, 2, Leaves}, {2, 3, Maniac}},
         {{1, first}, {2, "left"}, {3, first}}},
        {"an emptied group takes nobody",
         {{0, 1, Survivor}, {1, 1, Leaves}, {2, 2, Survivor}},
         {{1, "left"}, {2, "room of 2 at 124"}}},
        {"a high ping is given as the reason",
         {{0, 1, Survivor}, {1, 1, LeavesWithHighPing}},
         {{1, "Высокий средний пинг: 450"}}},
        {"nobody leaves a closed group", {{0, 1, Survivor}, {3, 1, ForcesBots}, {4, 1, Leaves}}, {{1, full}}},
        {"a removed player is told nothing", {{0, 1, Survivor}, {1, 1, IsRemoved}}, {{1, "waiting"}}},
        {"one who comes back outlasts its closed group",
         {{0, 1, Survivor}, {0, 1, ForcesBots}, {1, 1, IsRemoved}, {1, 1, Survivor}, {9, 1, Leaves}},
         {{1, "left"}}},
        {"a user waits once, and a disabled lobby serves only those who wait",
         {{0, 1, Survivor}, {1, 1, Maniac, 20}, {2, 0, Disables}, {3, 2, Survivor}},
         {{1, first}}}};
    // In the case of the widening range, user 2 is 2 points off at 4 s, when the range is still 1,
    // and opens a group of his own. User 3, also 2 off, fits at 5 s, and user 4 fits at 10 s with
    // 3. User 5 is 4 off and stays out however long the group has waited.
    for (const auto& [name, steps, outcomes, allowBotsAfter] : cases) {
        const LobbyRun run(steps, allowBotsAfter);
        EXPECT_EQ(run.outcomes, outcomes) << name;
        // However a case ends, no player and no group may be left behind in the lobby.
        EXPECT_EQ(run.lobby.GetInfo(), " ==>> Maniacs: 0, Survivors: 0, ALL players: 0, G: 0/0") << name;
    }
}

TEST(Lobby, SendsHumansEachNewRosterAndATokenForAFullRoom) {
    // Users 1 and 2 share a group that bots fill up to 5 at 2 s, so their rosters grow to 5. The
    // maniac arriving at 3 s finds it closed and opens another, which explains his roster of 1.
    LobbyRun run({{0, 1, Survivor}, {1, 2, Survivor}, {2, 1, ForcesBots}, {3, 3, Maniac}}, 0, 5);
    EXPECT_EQ(run.rosterSizes, (decltype(run.rosterSizes){{1, {1, 2, 5}}, {2, {2, 5}}, {3, {1}}}));
    EXPECT_THAT(
        run.log,
        testing::HasSubstr("ADD PLAYER WITH ID: 2 ==>> Maniacs: 0, Survivors: 2, ALL players: 2, G: 1/1\n"));
    StatsCache stats;
    run.lobby.FillStats(stats);
    // The first group has started by 5 s and no longer counts, which leaves the maniac who is
    // still waiting.
    EXPECT_EQ(std::pair(stats.maniacsInLobby, stats.survivorsInLobby), std::pair(1, 0));

    Simulation simulation(run.host);
    ASSERT_TRUE(simulation.RestoreRoom(run.seats[2].roomid()));
    // User 2 joins with his token under a new actor number, 8. That number must land on his own
    // place, while user 1, who has not joined, stays at -1.
    EXPECT_TRUE(simulation.JoinRoom(run.seats[2].token(), 8));
    EXPECT_TRUE(simulation.CheckRoom());
    EXPECT_EQ(simulation.Map(), "City");
    EXPECT_EQ(simulation.GetPlayers()[0]->actorNr, -1);
    EXPECT_EQ(simulation.GetPlayers()[1]->actorNr, 8);
}

} // namespace
} // namespace GameSimulation::Core::Lobby
