/*
 * Links a simulation on this device to its surroundings. Broadcasts leave as encoded messages
 * through OnEventCall, while the match start, used items and results go to the REST client. The
 * answers to the start and the results arrive later in callbacks bound to connections, and these
 * update matchId and reporting.
 */
#include "app/match/host/GameHost.h"

#include "app/match/scene/LevelController.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "messages/Encoding.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace GameCore {
namespace {

constexpr int LowestLeagueWithBonus = 2;
constexpr int CharactersWithBonus = 3;

} // namespace

// Leagues below 2 are dropped before sorting. Characters in leagues 5, 1, 3, 2 and 4 thus earn the
// bonuses of 5, 4 and 3; with fewer than three left, just those are added.
std::int32_t GameHost::GetRankBonus() {
    std::vector<int> leagues;
    for (const auto* character : Data::Profile::Current().Characters().GetAll()) {
        if (character->League().value() >= LowestLeagueWithBonus)
            leagues.push_back(character->League().value());
    }
    std::ranges::sort(leagues, std::greater());

    std::int32_t bonus = 0;
    for (const int league : leagues | std::views::take(CharactersWithBonus))
        bonus += Data::Config::Inst().Leagues[league].bonus;
    return bonus;
}

// Only the local user's profile is at hand here, so other users get 0.
std::int32_t GameHost::GetRankBonus(std::int64_t userId) const {
    return userId == Data::Profile::Current().UserId().value() ? GetRankBonus() : 0;
}

void GameHost::Log(std::string_view text) { Engine::LogInfo(text); }

void GameHost::BroadcastEvent(std::uint8_t evCode, const Message& message) {
    OnEventCall.Send(evCode, Messages::Encode(message));
}

void GameHost::BroadcastEvent(const std::vector<std::int32_t>&, std::uint8_t evCode, const Message& message) {
    BroadcastEvent(evCode, message); // the only participant is on this device
}

void GameHost::SendStartMatch(
    std::int32_t map,
    const std::map<std::int64_t, std::int32_t>& characters,
    std::function<void(bool)> answered) {
    const auto onAnswer = [this, answered = std::move(answered)](bool success, std::int64_t id) {
        // The id is stored before the caller is told, so MatchId() is already valid inside the
        // callback. A failure leaves the old id in place.
        if (success) matchId = id;
        answered(success);
    };
    Net::Rest::RestClient::Inst().CallNewbieStartMatch(map, characters, {connections, onAnswer});
}

void GameHost::SendUseItem(const UseItem& use) {
    const Data::PlayerObject* const me = LevelController::me();
    // Only the local player's items are reported; uses by other participants are ignored.
    if (me && me->playerData()->userId == use.userid()) Net::Rest::RestClient::Inst().CallNewbieUseItem(use);
}

void GameHost::SendMatchResults(const std::vector<MatchResult>& results, std::function<void()> accepted) {
    // Set before the request goes out, so isReporting() holds for the whole wait. It falls only on
    // success, and before accepted runs, so that callback already sees false.
    reporting = true;
    const auto onAnswer = [this, accepted = std::move(accepted)](bool success) {
        Engine::LogInfo(Engine::Format("SendMatchResults, success: {0}", success));
        if (!success) return;
        reporting = false;
        accepted();
    };
    Net::Rest::RestClient::Inst().CallNewbieMatchResult(
        results, {connections, onAnswer}, {connections, [this] { resultRefused.Send(); }});
}

} // namespace GameCore
