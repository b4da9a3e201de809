/*
 * Builds two accounts of a player's match from the same figures, one for the player and one for
 * the backend. The constructor fills the message first and copies the shared values from it into
 * the result; AddStats then adds the statistics to both.
 */
#include "simulation/match/MatchReport.h"

#include "engine/core/math/Numbers.h"
#include "messages/Entries.h"
#include "simulation/match/IGameHost.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"

namespace GameSimulation::Core {
namespace {

using ::GameCore::Common::Game::Stats::PlayerStats;

void AddStats(MatchReport& report, const PlayerStats& stats) {
    for (const auto& [stat, earned] : stats) {
        const auto key = static_cast<std::int32_t>(stat);
        const std::int32_t exp = Engine::Truncate(earned.exp);
        Events::EndGameMessage::Stat shown;
        shown.set_exp(exp);
        shown.set_gold(Engine::Truncate(earned.gold));

        Messages::Add(*report.message.mutable_stats(), key, shown);
        Messages::Add(*report.result.mutable_stats(), key, exp);
        Messages::Add(*report.result.mutable_statscounter(), key, earned.count);
    }
}

} // namespace

MatchReport::MatchReport(
    const ::GameCore::Data::PlayerObject& player, bool win, EndGameReason reason, bool force) {
    const auto& user = *player.playerData();
    const PlayerStats& stats = *player.playerStats;

    message.set_win(win);
    message.set_reason(static_cast<std::int32_t>(reason));
    // Milliseconds to whole seconds, rounded down: 59999 gives 59.
    message.set_time(static_cast<std::int32_t>(player.level->timer.stopwatchTimeFromStart() / 1000));
    message.set_bonuspercents(player.level->GameHost->GetRankBonus(user.userId));
    message.set_gold(stats.GetGoldReward());
    message.set_silver(stats.GetSilverReward());

    result.set_userid(user.userId);
    result.set_charid(user.characterId);
    result.set_win(win);
    result.set_force(force);
    result.set_quit(reason == EndGameReason::PlayerLeft);
    // Copied rather than asked for again, so that both accounts carry the same bonus.
    result.set_bonuspercents(message.bonuspercents());
    result.set_gold(message.gold());
    result.set_silver(message.silver());

    AddStats(*this, stats);
}

} // namespace GameSimulation::Core
