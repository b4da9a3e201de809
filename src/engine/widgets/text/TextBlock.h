#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/widgets/text/Font.h"
#include "engine/widgets/text/Markup.h"

#include <cstddef>
#include <limits>
#include <span>
#include <vector>

namespace Engine {

/// A text as glyphs in lines. Lengths are in em, so one shaping serves every font size.
class TextBlock {
public:
    static constexpr float Unlimited = std::numeric_limits<float>::infinity();

    struct Glyph {
        Typeface typeface;
        std::uint32_t index;
        char32_t character;
        float advance;
        TextInk ink;
    };
    struct Line {
        std::size_t begin;
        std::size_t end;
        float width;
    };

    TextBlock() = default;
    /// Characters that `typeface` lacks are taken from the bold one.
    TextBlock(const std::vector<TextRun>& runs, Typeface typeface);

    /// Breaks the lines at line feeds and spaces. A word that is wider than `width` is split.
    void Wrap(float width);

    const std::vector<Line>& lines() const { return ownLines; }
    std::span<const Glyph> GlyphsOf(const Line& line) const;
    /// An empty text has the height of one line.
    Vector2 size() const;
    bool splitsWord() const { return hasSplitWord; }
    float lineHeight() const { return Font::Of(mainTypeface).lineHeight(); }
    /// From the top of a line down to its baseline, such that capitals are centred.
    float baseline() const { return (lineHeight() + Font::Of(mainTypeface).capHeight()) / 2; }

private:
    void Append(std::u32string_view characters, Typeface typeface, const TextInk& ink);
    /// Adds the line that starts at `begin`, and returns where the next one does.
    std::size_t AddLine(std::size_t begin, float width);

    std::vector<Glyph> glyphs;
    std::vector<Line> ownLines;
    Typeface mainTypeface = Typeface::Text;
    bool hasSplitWord = false;
};

} // namespace Engine
