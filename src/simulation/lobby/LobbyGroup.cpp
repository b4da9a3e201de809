/*
 * Collects members and times their wait by the lobby's timer. While the group is open, ticks use
 * up its waiting time and periodically widen the accepted ratings; once it is closed, they count
 * towards StartGame instead. Roster updates go out in both phases, at intervals and only after the
 * membership has changed. The lobby may dispose the group from within these calls.
 */
#include "simulation/lobby/LobbyGroup.h"

#include "engine/core/RandomHex.h"
#include "simulation/rooms/Room.h"
#include "tools/GameTimer.h"

#include <algorithm>
#include <utility>

namespace GameSimulation::Core::Lobby {

using ::GameCore::Data::Role;
using namespace LobbyParameters;

namespace {

/// Advances a count of seconds. Returns true, and restarts it, when it has reached the period.
bool Elapse(float& seconds, float deltaTime, float period) {
    seconds += deltaTime;
    if (seconds < period) return false;
    // The excess is dropped: with a period of 1 and steps of 0.4, the third step reaches 1.2 and
    // the count restarts at 0, not at 0.2.
    seconds = 0;
    return true;
}

} // namespace

LobbyGroup::LobbyGroup(ILobby& owner, std::int32_t rating)
    : Guid(Engine::RandomUuid()), BaseParameterForSearch(rating), lobby(owner), lowestRating(rating),
      highestRating(rating) {
    // Widens the range once at the start, so that the group doesn't begin with the opener's exact
    // rating alone.
    SetRangeOfParameterForSearch();
    lobby.Timer().tickStream.Listen([this](float deltaTime) { TimerTick(deltaTime); }).AddTo(connections);
}

bool LobbyGroup::HasSlot(Role role) const { return Room::HasSlot(members, role); }

bool LobbyGroup::IsFilled() const { return !HasSlot(Role::Maniac) && !HasSlot(Role::Survivor); }

bool LobbyGroup::Accepts(const PlayerData& player) const {
    const std::int32_t rating = player.MatchmakingRating();
    return HasSlot(player.role()) && lowestRating <= rating && rating <= highestRating;
}

void LobbyGroup::AddPlayer(std::shared_ptr<PlayerData> player) {
    countOfPlayersHasChanged = true;
    members.push_back(std::move(player));
}

void LobbyGroup::RemovePlayer(std::int64_t userId) {
    if (IsStartGame) return;
    countOfPlayersHasChanged = true;
    std::erase_if(members, [userId](const auto& member) { return member->userId == userId; });
    if (members.empty()) lobby.RemoveGroupFromQueue(*this);
}

void LobbyGroup::TimerTick(float deltaTime) {
    const auto alive = shared_from_this(); // the lobby drops a group that it disposes
    // The order matters: the flag is cleared only when the interval has elapsed, so a change in
    // between stays pending until then.
    if (Elapse(currentTimeToSendMessages, deltaTime, TimeToSendMessages) &&
        std::exchange(countOfPlayersHasChanged, false)) {
        lobby.AcknowledgePlayers(*this);
    }
    if (!IsStartGame) return Wait(deltaTime);
    if (Elapse(currentTimeToStartGame, deltaTime, TimeToStartGame)) lobby.StartGame(*this);
}

void LobbyGroup::Wait(float deltaTime) {
    waitingTime -= deltaTime;
    if (Elapse(currentTimeBeforeExpandSearchRange, deltaTime, TimeBeforeExpandSearchRange))
        SetRangeOfParameterForSearch();
    // Comes last, because the lobby may dispose the group here.
    if (waitingTime <= 0) lobby.JoinPlayersToRoom(*this, false);
}

void LobbyGroup::SetRangeOfParameterForSearch() {
    const std::int32_t lower = std::clamp(lowestRating - RangeExpansion, MinRating, MaxRating);
    const std::int32_t higher = std::clamp(highestRating + RangeExpansion, MinRating, MaxRating);
    // Each bound moves on its own, and one that would go too far stays where it is instead of
    // being cut to the limit. If the expansion were 50 and the maximum 100, a group opened at 1000
    // would accept 950 to 1050, then 900 to 1100, and no more after that.
    if (BaseParameterForSearch - lower <= MaxOfRangeExpansion) lowestRating = lower;
    if (higher - BaseParameterForSearch <= MaxOfRangeExpansion) highestRating = higher;
}

} // namespace GameSimulation::Core::Lobby
