#pragma once

#include <map>
#include <string>
#include <string_view>

/// Numbers and durations as the screens show them.
namespace GameCore::StringTools {

/// The two largest units, such as "1h 0m"; under a minute only the seconds, and never fewer than 0.
std::string SecondsToCooldownLocalize(int sec);
std::string ValueToMinLocalize(int value);
std::string ValueToHourLocalize(int value);

/// Groups the characters by three from the right: "1'234'567".
std::string AddApostrophe(std::string input);
/// Keeps `scale` decimals. Positive halves round up; negative numbers are truncated.
float Round(float number, int scale);

/// Replaces every "[br]" with a line break.
std::string ReplaceBR(std::string value);

/// Reads a store's install referrer into the keys "google_id", "source", "medium", "content", "term" and
/// "campaign". Of a repeated key the first value counts.
std::map<std::string, std::string> ParseReferrerString(std::string_view url);

} // namespace GameCore::StringTools
