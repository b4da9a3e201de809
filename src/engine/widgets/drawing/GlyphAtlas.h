#pragma once

#include "engine/widgets/drawing/Geometry.h"
#include "engine/widgets/text/Font.h"

#include <cstdint>
#include <span>
#include <unordered_map>
#include <vector>

namespace Engine {

/// One square texture of coverage values, into which glyphs are rasterised on first use.
class GlyphAtlas {
public:
    static constexpr int Side = 2048;
    static constexpr int MaxGlyphPixels = 384;

    struct Entry {
        Rect area;   ///< in pixels from the pen; empty for a blank glyph
        Rect source; ///< texture coordinates
    };

    /// Returns an empty entry and sets `overflowed` if there is no room left.
    const Entry& Find(Typeface typeface, std::uint32_t glyph, int pixels, int outline);
    bool overflowed() const { return hasOverflowed; }
    /// Invalidates all entries.
    void Clear();

    /// The rows that are in use, top row first.
    std::span<const std::uint8_t> rows() const { return coverage; }
    /// Changes whenever `rows` does, and differs between atlases.
    std::uint64_t revision() const { return ownRevision; }

private:
    Entry Place(const Font::Bitmap& bitmap);

    std::unordered_map<std::uint64_t, Entry> entries;
    std::vector<std::uint8_t> coverage;
    std::uint64_t ownRevision = 0;
    int shelfTop = 0;
    int shelfEnd = 0;
    bool hasOverflowed = false;
};

} // namespace Engine
