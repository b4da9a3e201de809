#pragma once

#include "engine/widgets/drawing/RoundedShape.h"

#include <string>
#include <string_view>

namespace Engine {

/// What an Image shows, back to front. Every part is optional; an empty sprite shows nothing.
struct Sprite {
    static Sprite Svg(std::string path) { return {.picture = std::move(path)}; }
    static Sprite Icon(std::string name, Color color = {}) {
        return {.icon = std::move(name), .iconColor = color};
    }

    RoundedShape shape{};
    std::string picture{}; ///< the resource path of an SVG file, such as "art/runner"
    std::string icon{};    ///< a name in the icon font, such as "skull"
    Color iconColor{};

    bool operator==(const Sprite&) const = default;
};

/// A picture's path, which has a slash, or an icon's name: "art/runner", "pill". Either may be followed by a
/// colour, which an icon takes and a picture only passes on to what surrounds it.
void ParseField(std::string_view text, Sprite& value);

} // namespace Engine
