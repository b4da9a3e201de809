#include "engine/widgets/drawing/GlyphAtlas.h"

#include <algorithm>

namespace Engine {
namespace {

/// Blank texels around each glyph, so that filtering fades its edge out and never reaches a neighbour.
constexpr int GlyphMargin = 2;

std::uint64_t lastAtlasRevision = 0;

} // namespace

const GlyphAtlas::Entry& GlyphAtlas::Find(Typeface typeface, std::uint32_t glyph, int pixels, int outline) {
    const std::uint64_t key = static_cast<std::uint64_t>(typeface) << 56 |
        static_cast<std::uint64_t>(outline) << 44 | static_cast<std::uint64_t>(pixels) << 32 | glyph;
    const auto [found, isNew] = entries.try_emplace(key);
    if (isNew) found->second = Place(Font::Of(typeface).Rasterise(glyph, pixels, outline));
    return found->second;
}

void GlyphAtlas::Clear() { *this = {}; }

GlyphAtlas::Entry GlyphAtlas::Place(const Font::Bitmap& bitmap) {
    if (bitmap.coverage.empty()) return {};
    const int width = bitmap.width + 2 * GlyphMargin;
    const int height = bitmap.height + 2 * GlyphMargin;
    if (shelfEnd + width > Side) {
        shelfTop = static_cast<int>(coverage.size()) / Side;
        shelfEnd = 0;
    }
    if (shelfTop + height > Side) {
        hasOverflowed = true;
        return {};
    }

    coverage.resize(std::max<std::size_t>(coverage.size(), (shelfTop + height) * Side));
    const int x = shelfEnd + GlyphMargin;
    const int y = shelfTop + GlyphMargin;
    for (int row = 0; row < bitmap.height; ++row) {
        std::copy_n(&bitmap.coverage[row * bitmap.width], bitmap.width, &coverage[(y + row) * Side + x]);
    }
    shelfEnd += width;
    ownRevision = ++lastAtlasRevision;

    const auto pixelsOf = [](int columns) { return static_cast<float>(columns) / Font::Oversampling; };
    const auto share = [](int texels) { return static_cast<float>(texels) / Side; };
    return {
        {pixelsOf(bitmap.left - 1),
         static_cast<float>(bitmap.top - bitmap.height - 1),
         pixelsOf(bitmap.left + bitmap.width + 1),
         static_cast<float>(bitmap.top + 1)},
        {share(x - 1), share(y + bitmap.height + 1), share(x + bitmap.width + 1), share(y - 1)}};
}

} // namespace Engine
