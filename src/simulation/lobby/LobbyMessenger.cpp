/*
 * Builds the lobby's protobuf messages and passes them to the game host with an event code and the
 * actor numbers to reach. Messages for one player go to the number given by the caller, while
 * those for a group go to its human members. Both reasons for going offline share one message and
 * differ in its description.
 */
#include "simulation/lobby/LobbyMessenger.h"

#include "messages/events.pb.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/lobby/LobbyGroup.h"
#include "simulation/match/IGameHost.h"
#include "simulation/rooms/Room.h"

#include <google/protobuf/empty.pb.h>

namespace GameSimulation::Core::Lobby {

using namespace ::GameCore::Multiplayer::PhotonMessage;

namespace {

/// Bots have negative actor numbers.
std::vector<std::int32_t> HumanActorsOf(const LobbyGroup& group) {
    std::vector<std::int32_t> actors;
    for (const auto& member : group.Players()) {
        // Keeps the order of joining. The result is empty for a group without humans.
        if (member->actorNr >= 0) actors.push_back(member->actorNr);
    }
    return actors;
}

} // namespace

void LobbyMessenger::SendJoined(std::int32_t actorNr) const {
    Events::PingMonitoringParameters message;
    // The confirmation of joining also carries the limits for ping monitoring, so a change in
    // LobbyParameters reaches players when they next join.
    message.set_maxaverageping(LobbyParameters::MaxAveragePing);
    message.set_timetopingmonitoring(LobbyParameters::TimeToPingMonitoring);
    message.set_capasityofpingslinkedlist(LobbyParameters::CapasityOfPingsLinkedList);
    message.set_maxcountofexceeding(LobbyParameters::MaxCountOfExceeding);
    gameHost.BroadcastEvent({actorNr}, LOBBY_PLAYER_JOINED, message);
}

void LobbyMessenger::SendRoster(const LobbyGroup& group) const {
    Events::UpdateRoom message;
    // Lists bots like any other member, though only humans receive the roster.
    for (const auto& member : group.Players()) {
        Events::UpdateRoom::PlayerData& entry = *message.add_players();
        entry.set_userid(member->userId);
        entry.set_characterid(member->characterId);
        entry.set_rank(member->league);
        entry.set_level(member->level);
        entry.set_name(member->username);
    }
    gameHost.BroadcastEvent(HumanActorsOf(group), LOBBY_UPDATE_ROOM, message);
}

void LobbyMessenger::SendSeat(std::int32_t actorNr, const Room& room, const std::string& token) const {
    Events::JoinRoom message;
    message.set_token(token);
    message.set_roomid(room.RoomId);
    // The map travels as its integer value, so renumbering the enum changes what receivers read.
    message.set_map(static_cast<std::int32_t>(room.map));
    gameHost.BroadcastEvent({actorNr}, LOBBY_JOIN_ROOM, message);
}

void LobbyMessenger::SendLeft(std::int32_t actorNr) const {
    // The event code says it all, hence the empty body.
    gameHost.BroadcastEvent({actorNr}, LOBBY_LEAVE_ROOM, google::protobuf::Empty());
}

void LobbyMessenger::SendNoPlayersFound(const LobbyGroup& group) const {
    // The text says that no suitable players were found. A group whose members have all left gets
    // here too, with no one to address.
    SendOffline(HumanActorsOf(group), "Не нашлось подходящих игроков для совместной игры");
}

void LobbyMessenger::SendHighPing(std::int32_t actorNr, std::int32_t averagePing) const {
    // The text names the high average ping and ends with its value, so 250 is appended as "250".
    SendOffline({actorNr}, "Высокий средний пинг: " + std::to_string(averagePing));
}

void LobbyMessenger::SendOffline(const std::vector<std::int32_t>& actors, const std::string& reason) const {
    Events::ServerCustomMessage message;
    // The title announces the switch to offline, and the reason follows unchanged as the
    // description.
    message.set_title("Переход в оффлайн");
    message.set_description(reason);
    gameHost.BroadcastEvent(actors, SERVER_CUSTOM_MESSAGE, message);
}

} // namespace GameSimulation::Core::Lobby
