#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Russian words after a number: 1 метр, 2 метра, 5 метров. Only 11 to 19 themselves are exceptions: 111 is
/// treated like 1.
namespace GameCore::Tools::TextUtils {

std::string
GetNumericValue(std::int32_t number, std::string_view one, std::string_view two, std::string_view five);
std::string NumericValue_Meter(std::int32_t number);
/// In the genitive: 1 метра, 5 метров.
std::string NumericValue_MeterRP(std::int32_t number);

/// Writes out the unit after each number: "5[m]" becomes "5 метров", "21[m-rp]" becomes "21 метра". A tag at
/// the very start is kept. Throws if a later tag doesn't follow a number.
std::string CheckNumericValues(std::string text);

} // namespace GameCore::Tools::TextUtils
