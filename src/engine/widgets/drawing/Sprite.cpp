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
    } else if (name.find('/') != name.npos) {
        if (!Picture::Find(text)) ThrowExpected("the path of a picture", text);
        value = Sprite::Svg(std::string(text));
    } else {
        if (!Font::IconGlyph(name)) ThrowExpected("the name of an icon", name);
        value = Sprite::Icon(name, space == text.npos ? Color::White : Parsed<Color>(text.substr(space)));
    }
}

} // namespace Engine
