#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace Engine {

enum class Typeface : std::uint8_t {
    Text,    ///< for sentences
    Bold,    ///< for names and counts
    Display, ///< condensed capitals, for titles, buttons and big numbers
    Icons,
};

/// An installed font. It measures and rasterises without a GL context. Lengths are in em.
class Font {
public:
    struct Glyph {
        std::uint32_t index;
        std::uint32_t cluster; ///< the position of its first character in the shaped text
        float advance;
    };

    /// The coverage of a glyph, top row first. `left` and `top` lead from the pen to its corner.
    struct Bitmap {
        int left = 0;
        int top = 0;
        int width = 0;
        int height = 0;
        std::vector<std::uint8_t> coverage;
    };

    /// Bitmaps have this many columns per pixel, so that glyphs can stand between pixels without blur.
    static constexpr int Oversampling = 2;

    /// Loads all typefaces and icons, so that a missing file shows before the first text is drawn.
    static void LoadAll();
    static const Font& Of(Typeface typeface);
    /// The glyph of a named icon in `Typeface::Icons`; none for an unknown name.
    static std::optional<std::uint32_t> IconGlyph(std::string_view name);

    /// Throws a std::runtime_error that names `package` if the file is missing.
    Font(const std::filesystem::path& file, std::string_view package, float lineHeight);
    ~Font();

    float lineHeight() const { return ownLineHeight; }
    float capHeight() const { return ownCapHeight; }
    /// The distance from the baseline up to the middle of the em square.
    float middle() const { return ownMiddle; }
    bool Has(char32_t character) const;

    /// Applies kerning and ligatures.
    std::vector<Glyph> Shape(std::u32string_view text) const;
    /// The glyph at `pixels` per em, grown by `outline` pixels on all sides.
    Bitmap Rasterise(std::uint32_t glyph, int pixels, int outline) const;

private:
    struct Libraries;

    std::unique_ptr<Libraries> libraries;
    float ownLineHeight;
    float ownCapHeight;
    float ownMiddle;
};

} // namespace Engine
