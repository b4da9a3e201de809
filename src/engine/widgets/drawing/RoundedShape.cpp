/*
 * Parses the written forms of gradients, strokes and shadows, taking numbers off the front until
 * the colour is left.
 */
#include "engine/widgets/drawing/RoundedShape.h"

#include "engine/scene/templates/FieldValues.h"

namespace Engine {
namespace {

/// Removes the leading number from `text` and returns it.
float TakeLength(std::string_view& text) {
    const std::size_t space = text.find(' ');
    if (space == text.npos) ThrowExpected("a number and a colour", text);
    const float length = Parsed<float>(text.substr(0, space));
    text.remove_prefix(space + 1);
    return length;
}

} // namespace

// Without a '>' the one colour fills both ends. Spaces around the '>' are left to the colour's
// parser.
void ParseField(std::string_view text, Gradient& value) {
    const std::size_t arrow = text.find('>');
    value.top = Parsed<Color>(text.substr(0, arrow));
    value.bottom = arrow == text.npos ? value.top : Parsed<Color>(text.substr(arrow + 1));
}

void ParseField(std::string_view text, Stroke& value) {
    value = text.empty() ? Stroke{} : Stroke{TakeLength(text), Parsed<Color>(text)};
}

void ParseField(std::string_view text, Shadow& value) {
    // Braces evaluate from left to right, so the calls take down, then blur, then leave the
    // colour.
    value = text.empty() ? Shadow{} : Shadow{TakeLength(text), TakeLength(text), Parsed<Color>(text)};
}

} // namespace Engine
