#pragma once

#include "config/Role.h"
#include "simulation/match/EndGameReason.h"
#include "simulation/properties/PlayerStat.h"

#include <map>

namespace Events {
class EndGameMessage;
}

namespace GameCore::UI {

/// How a match ended for the local player. It is a copy, since the rewards outlive the match.
struct MatchOutcome {
    using Reason = GameSimulation::Core::EndGameReason;

    struct Stat {
        int exp = 0;
        int gold = 0;
    };

    static MatchOutcome From(const Events::EndGameMessage& message, int charId, int escaped);

    bool isManiac() const { return role == Data::Role::Maniac; }
    /// Whether a bonus would add anything: none applies to gold.
    bool canBeRaised() const { return exp > 0 || silver > 0; }

    int charId = 0;
    Data::Role role = Data::Role::Survivor;
    bool win = false;
    Reason reason = Reason::PlayerLeft;
    int escaped = 0; ///< survivors, including the player
    int seconds = 0;

    std::map<Common::Game::Stats::PlayerStat, Stat> stats{};
    int basicExp = 0;
    int bonusPercents = 0;
    // Experience and silver include the rank bonus.
    int exp = 0;
    int silver = 0;
    int gold = 0;
};

} // namespace GameCore::UI
