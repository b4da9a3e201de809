/*
 * Parses a sprite from a picture's path or an icon's name, and rejects names that can't be found.
 */
#include "engine/widgets/drawing/Sprite.h"

#include "engine/scene/templates/FieldValues.h"
#include "engine/widgets/drawing/Picture.h"
#include "engine/widgets/text/Font.h"

namespace Engine {

void ParseField(std::string_view text, Sprite& value) {
    const std::size_t space = text.find(' ');
    const std::string name(text.substr(0, space));
    if (text.empty()) {
        value = {};
        return;
    }
    if (name.find('/') != name.npos) {
        // This also loads the picture, so a file without a size already throws here.
        if (!Picture::Find(name)) ThrowExpected("the path of a picture", name);
        value = Sprite::Svg(name);
    } else {
        if (!Font::IconGlyph(name)) ThrowExpected("the name of an icon", name);
        value = Sprite::Icon(name);
    }
    // Must follow the assignments above, which replace the whole sprite.
    value.iconColor = space == text.npos ? Color::White : Parsed<Color>(text.substr(space));
}

} // namespace Engine
