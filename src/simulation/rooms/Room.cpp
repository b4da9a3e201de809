/*
 * Seats the players of a match and keeps a process-wide registry of live rooms. Constructed enters
 * a room there, Dispose takes it out, and the static lookups and counts read it. AddPlayer keeps
 * each side within its slots, on which IsFull and roomState build. Game tokens lead to a user id,
 * through which UseGameToken finds the seated player and gives it a new actor number.
 */
#include "simulation/rooms/Room.h"

#include "engine/core/Contains.h"
#include "engine/core/RandomHex.h"

#include <algorithm>
#include <utility>

namespace GameSimulation::Core {

using ::GameCore::Data::PlayerReadyState;
using ::GameCore::Data::Role;

namespace {

constexpr std::ptrdiff_t SurvivorSlots = 4;
constexpr std::ptrdiff_t ManiacSlots = 1;

std::int32_t createdRooms = 0;

// The pointers don't own the rooms, so an entry must be gone before its room is: the destructor
// sees to that through Dispose. std::less<> lets find take a string_view without making a string.
std::map<std::string, Room*, std::less<>>& LiveRooms() {
    static std::map<std::string, Room*, std::less<>> rooms;
    return rooms;
}

/// Returns 32 hexadecimal digits that nobody can guess, followed by the number.
std::string SecretEndingIn(std::int32_t number) {
    return Engine::RandomHexDigits(32) + std::to_string(number);
}

std::int32_t CountActivePlayers(bool (*counts)(const Room::PlayerData&)) {
    std::int32_t count = 0;
    for (const auto& [id, room] : LiveRooms()) {
        for (const auto& player : room->players()) count += player->active && counts(*player);
    }
    return count;
}

} // namespace

// The counter goes up with each room, so two ids differ in their ending whatever their random
// digits are.
Room::Room(::GameCore::Data::Maps::Map playedMap) : RoomId(SecretEndingIn(++createdRooms)), map(playedMap) {}

// Separate from the constructor because GetRoomByRoomId calls shared_from_this, which needs a
// shared_ptr that owns the room already.
void Room::Constructed() { LiveRooms().emplace(RoomId, this); }

std::shared_ptr<Room> Room::GetRoomByRoomId(std::string_view roomId) {
    const auto found = LiveRooms().find(roomId);
    return found == LiveRooms().end() ? nullptr : found->second->shared_from_this();
}

std::int32_t Room::CountRooms() {
    std::int32_t count = 0;
    for (const auto& [id, room] : LiveRooms()) count += room->players().size() > 1;
    return count;
}

std::int32_t Room::CountPlayersInRooms() {
    return CountActivePlayers([](const PlayerData&) { return true; });
}

std::int32_t Room::CountBotsInRooms() {
    return CountActivePlayers([](const PlayerData& player) { return player.isBot && !player.IsEndedGame; });
}

std::int32_t Room::CountLeaversInRooms() {
    return CountActivePlayers([](const PlayerData& player) { return player.isLeaver; });
}

bool Room::HasSlot(const Players& team, Role role) {
    const auto taken = std::ranges::count(team, role, &PlayerData::role);
    return taken < (role == Role::Maniac ? ManiacSlots : SurvivorSlots);
}

// The total is enough, since AddPlayer admits at most four survivors and one maniac.
bool Room::IsFull() const { return std::ssize(seated) == SurvivorSlots + ManiacSlots; }

RoomState Room::roomState() const {
    // Checked first, so a started room stays Started even if a player is removed and a seat falls
    // free.
    if (started) return RoomState::Started;
    if (!IsFull()) return RoomState::WaitingForJoin;
    const bool isWaiting = Engine::Contains(seated, PlayerReadyState::NotReady, &PlayerData::ready);
    return isWaiting ? RoomState::WaitingForReady : RoomState::Ready;
}

bool Room::AddPlayer(std::shared_ptr<PlayerData> player) {
    if (FindUser(player->userId) || !HasSlot(player->role())) return false;
    seated.push_back(std::move(player));
    return true;
}

void Room::RemovePlayer(std::int64_t userId) {
    std::erase_if(seated, [userId](const auto& player) { return player->userId == userId; });
}

void Room::PlayerReady(std::int32_t actorNr) {
    const auto found = std::ranges::find(seated, actorNr, &PlayerData::actorNr);
    if (found != seated.end()) (*found)->ready = PlayerReadyState::GameReady;
}

std::string Room::GetGameToken(const PlayerData& player) {
    // Each call adds another token, and the earlier ones keep working until Dispose. The actor
    // number is just an ending: UseGameToken never reads it back.
    return userIdsByToken.emplace(SecretEndingIn(player.actorNr), player.userId).first->first;
}

bool Room::UseGameToken(std::string_view token, std::int32_t actorNr) {
    const auto found = userIdsByToken.find(token);
    // The token holds a user id and not a pointer, so it is refused while its user has no seat.
    PlayerData* const player = found == userIdsByToken.end() ? nullptr : FindUser(found->second);
    if (player) player->actorNr = actorNr;
    return player != nullptr;
}

// Can run twice, as when the destructor follows an explicit call: the second run finds nothing to
// remove.
void Room::Dispose() {
    LiveRooms().erase(RoomId);
    userIdsByToken.clear();
    seated.clear();
}

Room::PlayerData* Room::FindUser(std::int64_t userId) const {
    const auto found = std::ranges::find(seated, userId, &PlayerData::userId);
    return found == seated.end() ? nullptr : found->get();
}

} // namespace GameSimulation::Core
