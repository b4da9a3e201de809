#pragma once

#include "engine/core/math/Color.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// How a stretch of text is coloured.
struct TextInk {
    Color color;
    bool isTinted = true; ///< multiplied with the label's colour

    bool operator==(const TextInk&) const = default;
};

struct TextRun {
    std::string text;
    TextInk ink;
    bool isBold = false;

    bool operator==(const TextRun&) const = default;
};

/// Splits a text at its tags. Any other bracket is plain text.
///
///     [RRGGBB] [RRGGBBAA]   begin a colour        [-]    returns to the previous one
///     [b]                   begins bold           [/b]   ends it
///     [c]                   exempts from the label's colour, up to [/c]
std::vector<TextRun> ParseMarkup(std::string_view text);
std::string WithoutMarkup(std::string_view text);

} // namespace Engine
