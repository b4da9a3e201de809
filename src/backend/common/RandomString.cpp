/*
 * Builds a text by drawing a character from the given alphabet for each position.
 */
#include "backend/common/RandomString.h"

#include "tools/Extensions.h"

#include <algorithm>
#include <stdexcept>

namespace GameCore::RandomString {

std::string Generate(std::size_t length, std::string_view chars) {
    // A length of 0 needs no alphabet and gives an empty text.
    if (length > 0 && chars.empty()) throw std::invalid_argument("RandomString: the alphabet is empty");
    std::string text(length, ' ');
    std::ranges::generate(text, [chars] { return Tools::Extensions::Random(chars); });
    return text;
}

} // namespace GameCore::RandomString
