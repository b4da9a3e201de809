/*
 * Text helpers that work on bytes and change or remove only ASCII characters of their own accord,
 * so UTF-8 sequences stay whole. Trim returns a view, which is valid only as long as the text it
 * was given.
 */
#include "engine/core/text/Strings.h"

#include <algorithm>

namespace Engine {

std::string_view Trim(std::string_view text) {
    const std::size_t first = text.find_first_not_of(WhiteSpace);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(WhiteSpace) - first + 1);
}

std::string ToLower(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
    return text;
}

std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
    // Going on behind the insertion also makes the loop end when `to` contains `from`, as in
    // replacing a by aa.
    for (auto at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size())) {
        text.replace(at, from.size(), to);
    }
    return text;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    for (auto end = text.find(separator); end != std::string_view::npos; end = text.find(separator)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    // What follows the last separator is a piece even if empty, so an empty text gives one empty
    // piece.
    pieces.emplace_back(text);
    return pieces;
}

std::size_t CountCharacters(std::string_view utf8) {
    return static_cast<std::size_t>(std::ranges::count_if(utf8, StartsCharacter));
}

} // namespace Engine
