#pragma once

namespace GameCore::UI {

struct MatchOutcome;

/// Sends the analytics events of a finished match, and ends the tutorial after the second one.
void SendMatchAnalytics(const MatchOutcome& outcome);

} // namespace GameCore::UI
