/*
 * Checks a room from its first player to its disposal: who gets a seat, how its state follows
 * joining, readiness and leaving, and how rooms are found by id and entered with a token. The
 * counters go over all live rooms of the process, so a room that outlives its test would disturb
 * the others. The fixture therefore makes a new room for each test and drops it at the end.
 */
#include "simulation/rooms/Room.h"

#include "config/DevelopmentConfig.h"
#include "engine/core/Make.h"

#include <gmock/gmock.h>

namespace GameSimulation::Core {
namespace {

using namespace ::GameCore::Data;

struct RoomTest : testing::Test {
    static std::shared_ptr<PlayerData> Player(std::int32_t id, Role role = Role::Survivor) {
        const auto player = std::make_shared<PlayerData>();
        // User id and actor number are equal at first, so the tests can pass one number wherever
        // either is expected. The role isn't stored here; the room has to get it from the
        // character.
        player->userId = player->actorNr = id;
        player->characterId = role == Role::Maniac ? 101 : 1;
        return player;
    }
    void Fill() {
        for (int id = 1; id <= 4; ++id) ASSERT_TRUE(room->AddPlayer(Player(id)));
        ASSERT_TRUE(room->AddPlayer(Player(5, Role::Maniac)));
    }

    DevelopmentConfig config;
    std::shared_ptr<Room> room = Engine::Make<Room>(Maps::Map::Village);
};

TEST_F(RoomTest, SeatsFourSurvivorsAndOneManiacAndNoUserTwice) {
    Fill();
    EXPECT_FALSE(room->AddPlayer(Player(6)));
    EXPECT_FALSE(room->AddPlayer(Player(6, Role::Maniac)));

    // Frees a survivor's seat only. The maniac's stays taken, and user 1 is refused because he is
    // still seated, not for want of room.
    room->RemovePlayer(2);
    EXPECT_FALSE(room->HasSlot(Role::Maniac));
    EXPECT_FALSE(room->AddPlayer(Player(1)));
    EXPECT_TRUE(room->AddPlayer(Player(6)));
}

TEST_F(RoomTest, ItsStateFollowsThePlayersUntilItStarts) {
    EXPECT_EQ(room->roomState(), RoomState::WaitingForJoin);
    Fill();
    for (int actorNr = 1; actorNr <= 5; ++actorNr) {
        // Checked before each call, so the room still waits when four of the five are ready.
        EXPECT_EQ(room->roomState(), RoomState::WaitingForReady);
        room->PlayerReady(actorNr);
    }
    EXPECT_EQ(room->roomState(), RoomState::Ready);
    room->RemovePlayer(3);
    EXPECT_EQ(room->roomState(), RoomState::WaitingForJoin);
    // Starting doesn't require the Ready state: a player has just left, and it still works.
    room->Start();
    EXPECT_EQ(room->roomState(), RoomState::Started);
}

TEST_F(RoomTest, IsFoundByItsIdUntilItIsDisposed) {
    const auto next = Engine::Make<Room>(Maps::Map::City);
    EXPECT_THAT(room->RoomId, testing::MatchesRegex("[0-9a-f]{32}[0-9]+"));
    // After the 32 hex digits comes a running number. The fixture made its room just before this
    // one, so the two differ by 1.
    EXPECT_EQ(std::stoi(next->RoomId.substr(32)), std::stoi(room->RoomId.substr(32)) + 1);
    EXPECT_EQ(Room::GetRoomByRoomId(room->RoomId), room);

    room->Dispose();
    EXPECT_EQ(Room::GetRoomByRoomId(room->RoomId), nullptr);
    EXPECT_EQ(Room::GetRoomByRoomId(next->RoomId), next);
}

TEST_F(RoomTest, ATokenWorksRepeatedlyButOnlyForItsRoomAndASeatedUser) {
    Fill();
    PlayerData& player = *room->players()[1];
    const std::string token = room->GetGameToken(player);
    EXPECT_THAT(token, testing::MatchesRegex("[0-9a-f]{32}2"));
    EXPECT_NE(room->GetGameToken(player), token);

    // The second argument becomes the player's actor number, 8 and then 9. The removal below still
    // finds him by 2, as it goes by the user id.
    EXPECT_TRUE(room->UseGameToken(token, 8));
    EXPECT_TRUE(room->UseGameToken(token, 9));
    EXPECT_EQ(player.actorNr, 9);
    EXPECT_FALSE(Engine::Make<Room>(Maps::Map::City)->UseGameToken(token, 1));
    room->RemovePlayer(2);
    EXPECT_FALSE(room->UseGameToken(token, 1));
}

TEST_F(RoomTest, TheCountersSeeOnlyActivePlayersOfLiveRooms) {
    Fill();
    const auto lonely = Engine::Make<Room>(Maps::Map::City);
    lonely->AddPlayer(Player(9));
    const Room::Players& players = room->players();
    for (const int index : {0, 1, 2}) players[index]->active = true;
    for (const int index : {0, 1, 3}) players[index]->isBot = true;
    for (const int index : {2, 4}) players[index]->isLeaver = true;
    players[1]->IsEndedGame = true;

    // The other room has no active player and isn't counted. Players 0, 1 and 2 are active, which
    // gives 3. Of the bots, 1 has ended his game and 3 is inactive, so only 0 counts; of the
    // leavers, 4 is inactive and only 2 counts.
    EXPECT_EQ(Room::CountRooms(), 1);
    EXPECT_EQ(Room::CountPlayersInRooms(), 3);
    EXPECT_EQ(Room::CountBotsInRooms(), 1);
    EXPECT_EQ(Room::CountLeaversInRooms(), 1);
    // Drops the last pointer and with it the room, so the players reference above must not be used
    // after this.
    room = nullptr;
    EXPECT_EQ(Room::CountPlayersInRooms(), 0);
}

} // namespace
} // namespace GameSimulation::Core
