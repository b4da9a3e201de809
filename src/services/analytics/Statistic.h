#pragma once

#include <map>
#include <string>

/// The milestones of a player's life, for the attribution SDK. Only a release build sends them; others log
/// them. No sender throws.
namespace GameCore::Statistics::Statistic {

using Values = std::map<std::string, std::string>;

/// Counts this play session and starts to watch the profile. It acts once per run, and only with a profile.
void SetSubscriptions();

void Send(const std::string& eventName, const Values& values = {});
/// Sends at most once per install.
void SendUnique(const std::string& eventName, const Values& values = {});

void SendRateUsResult(int stars);
void SendShownRateUs();
void SendFeedbackSent();
/// Counts one watched ad.
void AdsShown();

} // namespace GameCore::Statistics::Statistic
