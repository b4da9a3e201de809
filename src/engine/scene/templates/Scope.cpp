/*
 * Resolves parameters and pieces from the innermost scope outwards, so that an inner one hides an
 * outer one of the same name, and fills parameters into texts.
 */
#include "engine/scene/templates/Scope.h"

#include "engine/scene/templates/Expression.h"

#include <charconv>
#include <iterator>
#include <stdexcept>

namespace Engine {
namespace {

std::string ShortestText(float number) {
    char digits[64];
    return {digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed).ptr};
}

} // namespace

const std::string& Scope::Get(std::string_view name) const {
    if (const auto found = values.find(name); found != values.end()) return found->second;
    if (!outer) throw std::runtime_error("there is no parameter \"" + std::string(name) + '"');
    return outer->Get(name);
}

Scope::Piece Scope::FindPiece(std::string_view name) const {
    // The scope returned is the one that declares the piece, not the one that asked.
    if (const auto found = pieces.find(name); found != pieces.end()) return {found->second, this};
    return outer ? outer->FindPiece(name) : Piece{};
}

std::string Scope::Expand(std::string_view text) const {
    std::string expanded;
    for (std::size_t dollar = text.find('$'); dollar != text.npos; dollar = text.find('$')) {
        expanded += text.substr(0, dollar);
        text.remove_prefix(dollar + 1);
        // Substitute shortens the text by what it consumes. Its result isn't searched again, so a
        // dollar sign in a parameter's value stays as it is.
        expanded += Substitute(text);
    }
    return expanded += text;
}

std::string Scope::Substitute(std::string_view& rest) const {
    if (rest.starts_with('(')) return ShortestText(Expression(rest, *this).Operand());
    if (const std::string_view name = TakeIdentifier(rest); !name.empty()) return Get(name);
    if (rest.starts_with('$')) rest.remove_prefix(1);
    // A dollar sign with nothing after it stays, as in "5$", and "$$" shrinks to one.
    return "$";
}

} // namespace Engine
