/*
 * Turns styled runs into one flat list of glyphs and divides it into lines. The constructor does
 * the costly shaping; Wrap only records ranges of glyph positions, so it can be repeated for
 * another width. Until Wrap is called there are no lines, and the size is zero.
 */
#include "engine/widgets/text/TextBlock.h"

#include "engine/widgets/text/Utf8.h"

#include <algorithm>
#include <optional>

namespace Engine {
namespace {

/// Lets a text fit into its own measured width despite rounding.
constexpr float WrapTolerance = 0.001f;

} // namespace

TextBlock::TextBlock(const std::vector<TextRun>& runs, Typeface typeface) : mainTypeface(typeface) {
    for (const TextRun& run : runs) {
        const Typeface wanted = run.isBold && typeface == Typeface::Text ? Typeface::Bold : typeface;
        const auto typefaceOf = [wanted](char32_t c) {
            // A character that both fonts lack goes to the bold one too, and shows as its missing
            // glyph.
            return Font::Of(wanted).Has(c) ? wanted : Typeface::Bold;
        };
        const std::u32string characters = Utf8::Decode(run.text);
        for (auto begin = characters.begin(); begin != characters.end();) {
            const Typeface used = typefaceOf(*begin);
            const auto end =
                std::find_if(begin, characters.end(), [&](char32_t c) { return typefaceOf(c) != used; });
            Append({begin, end}, used, run.ink);
            begin = end;
        }
    }
}

void TextBlock::Append(std::u32string_view characters, Typeface typeface, const TextInk& ink) {
    for (const Font::Glyph& glyph : Font::Of(typeface).Shape(characters)) {
        // A ligature keeps only the first of its characters.
        glyphs.push_back({typeface, glyph.index, characters[glyph.cluster], glyph.advance, ink});
    }
}

void TextBlock::Wrap(float width) {
    ownLines.clear();
    hasSplitWord = false;
    // The end itself counts as a start, which gives an empty text its one line and adds an empty
    // line after a final line feed.
    for (std::size_t begin = 0; begin <= glyphs.size();) begin = AddLine(begin, width + WrapTolerance);
}

std::size_t TextBlock::AddLine(std::size_t begin, float width) {
    Line line{begin, begin, 0};
    std::optional<Line> beforeSpace;
    for (; line.end < glyphs.size() && glyphs[line.end].character != '\n'; ++line.end) {
        const Glyph& glyph = glyphs[line.end];
        // Remembers the line without this space. At width 5 and advances of 1, "aaa bbb" breaks
        // into a line of width 3, and the next begins at glyph 4.
        if (glyph.character == ' ') beforeSpace = line;
        // A line takes at least one glyph, however narrow the width, or Wrap would never advance.
        if (line.width + glyph.advance > width && line.end > begin) {
            if (beforeSpace) return ownLines.emplace_back(*beforeSpace).end + 1;
            hasSplitWord = true;
            return ownLines.emplace_back(line).end;
        }
        line.width += glyph.advance;
    }
    return ownLines.emplace_back(line).end + 1;
}

std::span<const TextBlock::Glyph> TextBlock::GlyphsOf(const Line& line) const {
    return std::span(glyphs).subspan(line.begin, line.end - line.begin);
}

Vector2 TextBlock::size() const {
    float width = 0;
    for (const Line& line : ownLines) width = std::max(width, line.width);
    return {width, lineHeight() * static_cast<float>(ownLines.size())};
}

} // namespace Engine
