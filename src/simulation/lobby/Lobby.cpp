/*
 * Gathers players into groups and turns each complete group into a room. AddPlayer uses a queued
 * group that accepts the player or opens one, and JoinPlayersToRoom closes a group that is full,
 * has waited too long or was asked to take bots. The group's own timer later calls StartGame,
 * which hands out the seats and disposes the group. The player map and the queue hold plain
 * pointers to groups owned by another list, so a group has to be out of both before it is
 * released.
 */
#include "simulation/lobby/Lobby.h"

#include "engine/core/Make.h"
#include "engine/core/text/Format.h"
#include "messages/events.pb.h"
#include "simulation/rooms/LobbyBot.h"
#include "simulation/rooms/Room.h"
#include "tools/Extensions.h"
#include "tools/profiling/StatsCache.h"

#include <algorithm>
#include <utility>

namespace GameSimulation::Core::Lobby {

using ::GameCore::Data::Role;
namespace Extensions = ::GameCore::Tools::Extensions;

namespace {

constexpr std::int32_t NoActorYet = -1; // until the player enters the room with its token

} // namespace

Lobby::Lobby(
    ::GameCore::Multiplayer::IGameHost& gameHost, ::GameCore::Tools::GameTimer& gameTimer, Options settings)
    : timer(gameTimer), messenger(gameHost), options(std::move(settings)) {
    if (options.trace) options.trace("Lobby created");
}

void Lobby::Write(const TextSink& sink, std::string_view what, const auto& id) const {
    // The sink is tested first, so without one neither the text nor the player counts are
    // computed.
    if (sink) sink(Engine::Format("{0}: {1}{2}", what, id, GetInfo()));
}

void Lobby::DisableLobby() {
    enabled = false;
    if (options.trace) options.trace("Lobby disabled");
}

void Lobby::AddPlayer(const std::shared_ptr<PlayerData>& player) {
    if (!enabled || players.contains(player->userId)) return;
    // The queue is ordered by age, so a player goes to the longest waiting group that fits.
    LobbyGroup* const waiting = Extensions::FirstMatch(
        queueOfLobbyGroups, [&](const LobbyGroup* open) { return open->Accepts(*player); });
    LobbyGroup& group = waiting ? *waiting : OpenGroup(player->MatchmakingRating());
    players[player->userId] = {player, &group};
    group.AddPlayer(player);
    if (!waiting) Write(options.trace, "ADD GROUP WITH ID", group.Guid);
    // This only closes and dequeues a full group. The game starts on a later tick, so the group
    // and the player's actor number are still good for the messages below.
    if (group.IsFilled()) JoinPlayersToRoom(group, false);

    messenger.SendJoined(player->actorNr);
    Write(options.trace, "ADD PLAYER WITH ID", player->userId);
}

LobbyGroup& Lobby::OpenGroup(std::int32_t rating) {
    // The shared pointer has to exist before the group is used, because its tick and DisposeGroup
    // call shared_from_this. The reference outlives growth of the vector, which moves only the
    // pointers.
    LobbyGroup& group =
        *lobbyGroups.emplace_back(std::make_shared<LobbyGroup>(static_cast<ILobby&>(*this), rating));
    queueOfLobbyGroups.push_back(&group);
    return group;
}

void Lobby::RemovePlayer(std::int64_t userId) {
    const auto found = players.find(userId);
    if (found == players.end()) return Write(options.trace, "REMOVE PLAYER FAILED", userId);
    Write(options.trace, "REMOVE PLAYER", userId);
    // A copy, because Delete erases the map entry while still using the player's record.
    const LobbyPlayer leaver = found->second;
    leaver.group->RemovePlayer(userId);
    Delete(*leaver.Player);
}

void Lobby::TryLeave(std::int64_t userId, const Events::PingMonitor* pingMonitor) {
    Write(options.trace, "TRY LEAVE", userId);
    const auto found = players.find(userId);
    // Leaving a closed group is refused with a warning in the log; the player gets no message.
    if (found == players.end() || found->second.group->IsStartGame)
        return Write(options.warn, "TRY LEAVE FAILED", userId);
    // Read now, since RemovePlayer invalidates the iterator.
    const std::int32_t actorNr = found->second.Player->actorNr;
    RemovePlayer(userId);
    if (pingMonitor && pingMonitor->highaverageping()) {
        messenger.SendHighPing(actorNr, pingMonitor->averageping());
        Write(options.warn, "HIGH AVERAGE PING", userId);
    } else {
        messenger.SendLeft(actorNr);
        Write(options.trace, "PLAYER LEAVED FROM LOBBY", userId);
    }
}

void Lobby::FillRoom(std::int64_t userId) {
    const auto found = players.find(userId);
    if (found != players.end()) JoinPlayersToRoom(*found->second.group, true);
}

void Lobby::JoinPlayersToRoom(LobbyGroup& group, bool forceBots) {
    // Closes a group only once, whichever comes first: the last seat taken, the end of the wait or
    // a request for bots.
    if (std::exchange(group.IsStartGame, true)) return;
    RemoveGroupFromQueue(group);
    if (group.IsFilled()) return;
    // With AllowBotsAfter at 1, two waiting players get bots and a single one goes offline, unless
    // bots are forced. An emptied group has 0 members and so takes the offline way, which disposes
    // it.
    forceBots || group.Players().size() > options.AllowBotsAfter ? AddBotsInLobbyGroup(group)
                                                                 : SwitchToOffline(group);
}

void Lobby::RemoveGroupFromQueue(const LobbyGroup& group) { std::erase(queueOfLobbyGroups, &group); }

void Lobby::AddBotsInLobbyGroup(LobbyGroup& group) {
    // Bots are numbered -1, -2 and so on within their group. A free maniac seat is filled first,
    // and the loop ends only if each bot takes an open seat.
    for (std::int32_t actorNr = -1; !group.IsFilled(); --actorNr) {
        const bool isManiac = group.HasSlot(Role::Maniac);
        group.AddPlayer(
            LobbyBot::CreateBot(group.BaseParameterForSearch, options.nicknames, actorNr, isManiac));
    }
    Write(options.trace, "GROUP FILLED WITH BOTS", group.Guid);
}

void Lobby::SwitchToOffline(LobbyGroup& group) {
    for (const auto& member : group.Players()) Delete(*member);
    messenger.SendNoPlayersFound(group);
    Write(options.trace, "SWITCH TO OFFLINE", group.Guid);
    DisposeGroup(group);
}

void Lobby::StartGame(LobbyGroup& group) {
    Room& room = OpenRoom();
    for (const auto& member : group.Players()) {
        room.AddPlayer(member);
        // The seat message is addressed by the lobby's actor number, so it has to go out before
        // that is reset.
        messenger.SendSeat(member->actorNr, room, room.GetGameToken(*member));
        member->actorNr = NoActorYet;
        // Bots were not entered in the player map, so for them this only logs a failed delete.
        Delete(*member);
    }
    Write(options.trace, "START GAME", group.Guid);
    DisposeGroup(group);
}

Room& Lobby::OpenRoom() {
    // A room counts as disposed once its id is no longer found. Such rooms are let go when the
    // next one opens, not earlier.
    const auto isDisposed = [](const auto& room) { return !Room::GetRoomByRoomId(room->RoomId); };
    std::erase_if(rooms, isDisposed);
    return *rooms.emplace_back(Engine::Make<Room>(Extensions::Random(options.availableMaps)));
}

void Lobby::DisposeGroup(LobbyGroup& group) {
    group.Dispose();
    // This may release the last reference, so callers must be done with the group, including its
    // Guid for the log. A ticking group survives until its TimerTick returns.
    std::erase(lobbyGroups, group.shared_from_this());
}

// Compares the records: a user who was removed from a closed group may have come back with a new one.
void Lobby::Delete(const PlayerData& player) {
    const auto found = players.find(player.userId);
    const bool isHere = found != players.end() && found->second.Player.get() == &player;
    if (isHere) players.erase(found);
    Write(options.trace, isHere ? "PLAYER DELETED FROM LOBBY" : "PLAYER DELETE FAILED", player.userId);
}

// Walks the whole map, which leaves out bots.
std::int32_t Lobby::CountPlayers(Role role) const {
    const auto roleOf = [](const auto& entry) { return entry.second.Player->role(); };
    return static_cast<std::int32_t>(std::ranges::count(players, role, roleOf));
}

void Lobby::FillStats(StatsCache& stats) const {
    stats.maniacsInLobby = CountPlayers(Role::Maniac);
    stats.survivorsInLobby = CountPlayers(Role::Survivor);
}

std::string Lobby::GetInfo() const {
    return Engine::Format(
        " ==>> Maniacs: {0}, Survivors: {1}, ALL players: {2}, G: {3}/{3}",
        CountPlayers(Role::Maniac),
        CountPlayers(Role::Survivor),
        players.size(),
        queueOfLobbyGroups.size());
}

} // namespace GameSimulation::Core::Lobby
