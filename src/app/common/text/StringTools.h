#pragma once

#include "engine/core/math/Color.h"

#include <span>
#include <string>
#include <string_view>

namespace Engine {
class TextLabel;
}

/// Texts as the screens show them. Those that the services need too are in services/common/Texts.h.
namespace GameCore::StringTools {

// Durations in seconds. The game's screens write them with `SecondsToCooldownLocalize`.

/// The two largest units, such as "1h 0m"; under a minute only the seconds, and never fewer than 0.
std::string SecondsToCooldownLocalize(int sec);
std::string ValueToMinLocalize(int value);
std::string ValueToHourLocalize(int value);
/// In Russian, whatever the language: "59сек", "59м", "25ч 0м".
std::string SecondsToCooldown(int value);
/// "25:00:59", or a blank when no time is left.
std::string SecondsToCooldownExpanded(int value);
/// In Russian, in one unit: whole days, or else hours or minutes, rounded up: "2д", "24ч", "60м".
std::string SecondsToLongCooldown(double value);

/// Groups the characters by three from the right: "1'234'567".
std::string AddApostrophe(std::string input);
/// From 10000 on in thousands or millions: "12.35 K".
std::string CookNumString(int value);
/// The same in Russian and with at most one decimal: "12К", "1.2М".
std::string CookNumStringShort(int value);
/// Keeps `scale` decimals. Positive halves round up; negative numbers are truncated.
float Round(float number, int scale);
/// Puts a 0 before a number up to 9.
std::string TwoCharInt(int val);

// The form of a Russian word after a number.

std::string GetProperNumeralString(
    int count, std::string_view item_1, std::string_view item_2_4, std::string_view item_5_20);
/// The same, but only 11 to 19 themselves are exceptions: 111 is treated like 1.
std::string
GetNumericSentense(int num, std::string_view str_1, std::string_view str_2, std::string_view str_5);
/// The form for 1, for 2 to 4, or for more, by the remainder of 20. Empty without three forms.
std::string GetNumericVerb(int value, std::span<const std::string> verb);

/// Replaces every "[br]" with a line break.
std::string ReplaceBR(std::string value);
/// Whether the text has a placeholder such as "{0}".
bool HasPlaceholder(std::string_view s);
/// Drops words at the end, and adds "...", until the text fits the label's width. Keeps it if the label takes
/// the size of its text.
std::string CutStringForLabel(const Engine::TextLabel& label, std::string str);

/// "FF8000", or with tags "[FF8000]", which begins the colour in a label.
std::string GetColorHash(Engine::Color color, bool isNeedTags);
/// Two hexadecimal digits for a channel from 0 to 1.
std::string GetValueHash(float val);

/// "iOS" or "Android".
std::string GetPlatformName();

} // namespace GameCore::StringTools
