#pragma once

/// Asks the player to rate the game, until the question has been answered or dismissed once.
namespace GameCore::UI::RateUsController {

/// Stored in the preferences.
bool RateUsShown();
void RateUsShown(bool v);
void ResetRateUs();

/// Adds the dialog to the action queue, unless it has been shown.
void ShowRateUs();

} // namespace GameCore::UI::RateUsController
