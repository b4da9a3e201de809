/*
 * Reports a finished match as a level result, a tutorial step while the tutorial counter allows
 * it, and a figure for the character played, which depends on the role.
 */
#include "app/match/rewards/MatchAnalytics.h"

#include "app/common/flow/StateMachine.h"
#include "app/match/rewards/MatchOutcome.h"
#include "engine/core/Preferences.h"
#include "services/analytics/GameMetrics.h"

#include <array>

namespace GameCore::UI {

namespace {

namespace GameMetrics = Statistics::GameMetrics;

constexpr std::string_view FinishedTutorialMatchesKey = "TutorialFinishGame";

std::string_view NameOf(MatchOutcome::Reason reason) {
    // The order must follow MatchOutcome::Reason, whose value is the index; a value beyond the
    // list makes at() throw.
    constexpr std::array names{"PlayerLeft", "Escaped", "Dead", "ManiacLeft", "NoAliveSurvivors"};
    return names.at(static_cast<std::size_t>(reason));
}

void AdvanceTutorial() {
    using enum Statistics::TutorialStep;
    Engine::Preferences& preferences = Engine::Preferences::Current();
    // With nothing stored, the first match saves 1 and sends FinishGame1. The second saves 2,
    // sends FinishGame2 and sets "tutorial"; later matches stop at the next line.
    const int finished = preferences.GetInt(FinishedTutorialMatchesKey).value_or(0);
    if (finished != 0 && finished != 1) return;
    preferences.SetInt(FinishedTutorialMatchesKey, finished + 1);
    GameMetrics::SendTutorialStep(finished == 0 ? FinishGame1 : FinishGame2);
    if (finished == 1) preferences.SetInt("tutorial", 1);
}

} // namespace

void SendMatchAnalytics(const MatchOutcome& outcome) {
    GameMetrics::SendLevelResult(StateMachine::currentMap, outcome.role, outcome.charId, outcome.win);
    AdvanceTutorial();
    if (outcome.isManiac()) {
        GameMetrics::SendManiacCharacterEffectiveness(outcome.charId, outcome.escaped);
    } else {
        GameMetrics::SendSurvivorCharacterEffectiveness(outcome.charId, NameOf(outcome.reason));
    }
}

} // namespace GameCore::UI
