/*
 * A colour value whose arithmetic works on all four channels, alpha included, and clamps nothing,
 * so intermediate results may leave the range from 0 to 1.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace Engine {

/// An sRGB colour with straight alpha, each from 0 to 1. White by default.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // Only declared here, because the type is still incomplete; the definitions follow the struct.
    static const Color White;
    static const Color Black;
    static const Color Clear;

    /// From 0xRRGGBB.
    static constexpr Color Rgb(std::uint32_t rgb, float alpha = 1) {
        // For 0xFF8000, channel(8) extracts 0x80, and 128 / 255 is about 0.5.
        const auto channel = [rgb](int shift) { return static_cast<float>(rgb >> shift & 0xFF) / 255; };
        return {channel(16), channel(8), channel(0), alpha};
    }
    /// From "RRGGBB" or "RRGGBBAA"; none for any other text.
    static std::optional<Color> FromHex(std::string_view digits);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    constexpr bool operator==(const Color&) const = default;
    // Adding two opaque colours gives an alpha of 2.
    friend constexpr Color operator+(Color x, Color y) {
        return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a};
    }
    friend constexpr Color operator-(Color x, Color y) {
        return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a};
    }
    friend constexpr Color operator*(Color x, Color y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    // Fades alpha along with the colour; WithAlpha replaces alpha alone.
    friend constexpr Color operator*(Color x, float s) { return x * Color{s, s, s, s}; }
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

} // namespace Engine
