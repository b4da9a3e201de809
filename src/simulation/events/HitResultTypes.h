/*
 * Names the outcomes of a hit, whose order fixes both the byte in a HitResultEvent and the text
 * that ToText picks.
 */
#pragma once

#include "simulation/fwd.h"

#include <array>
#include <string_view>

namespace GameCore::Multiplayer {

enum class HitResultTypes : std::uint8_t { SuccessNormal, SuccessCritical, MissRange, MissDodge };

// MissRange is 2 and so picks the third text; a value above 3 makes at() throw std::out_of_range.
constexpr std::string_view ToText(HitResultTypes result) {
    return std::array<std::string_view, 4>{"SuccessNormal", "SuccessCritical", "MissRange", "MissDodge"}.at(
        static_cast<std::size_t>(result));
}

} // namespace GameCore::Multiplayer
