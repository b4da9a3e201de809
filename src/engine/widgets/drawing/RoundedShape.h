#pragma once

#include "engine/core/math/Color.h"

#include <optional>
#include <string_view>

namespace Engine {

/// Written "top > bottom", or as one colour.
struct Gradient {
    Color top = Color::Clear;
    Color bottom = top;

    bool operator==(const Gradient&) const = default;
};

/// A band of colour, written "width colour".
struct Stroke {
    float width = 0;
    Color color = Color::Clear;

    bool operator==(const Stroke&) const = default;
};

/// Written "down blur colour". A bright one that isn't moved down is a glow.
struct Shadow {
    float down = 0;
    float blur = 0;
    Color color = Color::Clear;

    bool operator==(const Shadow&) const = default;
};

/// A rounded rectangle. The radius is limited to half the shorter side, so `Round` gives circles and pills.
struct RoundedShape {
    static constexpr float Round = 10000;

    Gradient face{};
    Stroke border{};
    float radius = 0;
    Shadow shadow{};
    Stroke lip{}; ///< the edge below a raised face, inside the rectangle

    bool operator==(const RoundedShape&) const = default;
};

/// How a state, such as pressed or disabled, changes the drawing of a widget and its descendants.
struct Look {
    Color tint{};
    float pressure = 0;             ///< from 0 to 1: the face sinks onto its lip, and its gradient reverses
    std::optional<Gradient> face{}; ///< replaces the widget's face, and removes its lip and shadow
    std::optional<Stroke> border{};
    std::optional<Color> ink{}; ///< replaces the colour of the texts and icons on that face
};

void ParseField(std::string_view text, Gradient& value);
void ParseField(std::string_view text, Stroke& value);
void ParseField(std::string_view text, Shadow& value);

} // namespace Engine
