/*
 * Builds the outcome of a match from the end-of-game message, taking the role from the profile's
 * character and the escape count from the caller.
 */
#include "app/match/rewards/MatchOutcome.h"

#include "backend/profile/Profile.h"
#include "engine/core/math/Numbers.h"
#include "messages/events.pb.h"

namespace GameCore::UI {

MatchOutcome MatchOutcome::From(const Events::EndGameMessage& message, int charId, int escaped) {
    MatchOutcome outcome{
        .charId = charId,
        .role = Data::Profile::Current().Characters().Get(charId).Role(),
        .win = message.win(),
        .reason = static_cast<Reason>(message.reason()),
        .escaped = escaped,
        .seconds = message.time(),
        .bonusPercents = message.bonuspercents(),
        .gold = message.gold()};

    for (const auto& stat : message.stats()) {
        outcome.stats[Common::Game::Stats::PlayerStat{stat.key()}] = {
            stat.value().exp(), stat.value().gold()};
        outcome.basicExp += stat.value().exp();
    }

    // In single precision, as the backend computes it.
    const float factor = 1 + static_cast<float>(outcome.bonusPercents) * 0.01f;
    // Needs the finished sum of the loop above. A basicExp of 150 with a 25 percent bonus gives
    // 187.5, cut to 187. Silver gets the same factor, while gold is taken as sent.
    outcome.exp = Engine::Truncate(factor * static_cast<float>(outcome.basicExp));
    outcome.silver = Engine::Truncate(factor * static_cast<float>(message.silver()));
    return outcome;
}

} // namespace GameCore::UI
