/*
 * Converts between UTF-8 and single code points, one character at a time.
 */
#include "engine/widgets/text/Utf8.h"

#include "engine/core/text/Strings.h"

#include <bit>

namespace Engine::Utf8 {
namespace {

constexpr char32_t Replacement = 0xFFFD;

/// Removes the first character from `text` and returns it.
char32_t TakeCharacter(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    // The leading one bits give the length: 0xE2 has three, and its mask 0x0F leaves 2. A single
    // one marks a continuation byte, which can't come first.
    const int length = std::countl_one(lead);
    if (length == 0) return lead;
    if (length == 1 || length > 4) return Replacement;

    char32_t character = lead & (0x7Fu >> length);
    for (int i = 1; i < length; ++i) {
        // The byte that breaks the sequence stays in `text`, so the character it starts isn't
        // lost.
        if (text.empty() || StartsCharacter(text.front())) return Replacement;
        character = character << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    return character;
}

} // namespace

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += TakeCharacter(text);
    return characters;
}

std::string Encode(std::u32string_view characters) {
    constexpr unsigned Leads[] = {0x00, 0xC0, 0xE0, 0xF0};
    std::string text;
    for (const char32_t character : characters) {
        // U+20AC passes two of the limits, so it gets two trailing bytes: 0xE2, 0x82, 0xAC.
        const int trailing = (character >= 0x80) + (character >= 0x800) + (character >= 0x10000);
        text += static_cast<char>(Leads[trailing] | character >> 6 * trailing);
        for (int i = trailing - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> 6 * i & 0x3F));
    }
    return text;
}

} // namespace Engine::Utf8
