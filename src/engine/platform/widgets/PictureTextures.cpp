/*
 * Caches vector pictures as textures, found by the picture's address and a rounded width. A lookup
 * rasterises on a miss and resets the entry's idle count, while EndFrame ages every entry and
 * drops those idle for more than MaxIdleFrames calls.
 */
#include "engine/platform/widgets/PictureTextures.h"

#include "engine/platform/Bitmap.h"
#include "engine/widgets/drawing/Picture.h"

#include <algorithm>
#include <bit>

namespace Engine {
namespace {

constexpr int MaxPictureWidth = 4096;
constexpr int MaxIdleFrames = 3600;

/// Rounds up by an eighth at most, so that resizing the window doesn't rasterise in every frame.
int RasterWidth(int width) {
    // The step is an eighth of the power of two at or below the width: 300 gives 256 / 8 = 32 and
    // rounds up to 320. Widths under 8 get a step of 1.
    const int step = std::max(1, static_cast<int>(std::bit_floor(static_cast<unsigned>(width))) / 8);
    return std::clamp((width + step - 1) / step * step, 1, MaxPictureWidth);
}

} // namespace

const Gl::Texture& PictureTextures::Of(const Picture& picture, int width) {
    const int wanted = RasterWidth(width);
    const auto found = std::ranges::find_if(
        entries, [&](const Entry& e) { return e.picture == &picture && e.width == wanted; });
    // List nodes don't move, so a returned texture stays valid until EndFrame drops its entry.
    Entry& entry = found != entries.end() ? *found : Rasterise(picture, wanted);
    entry.idleFrames = 0;
    return entry.texture;
}

void PictureTextures::EndFrame() {
    for (Entry& entry : entries) ++entry.idleFrames;
    entries.remove_if([](const Entry& entry) { return entry.idleFrames > MaxIdleFrames; });
}

PictureTextures::Entry& PictureTextures::Rasterise(const Picture& picture, int width) {
    const Bitmap bitmap = Bitmap::FromSvg(picture.svg, {width, 0});
    Entry& entry = entries.emplace_back();
    entry.picture = &picture;
    entry.width = width;
    const auto [columns, rows] = bitmap.size;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, columns, rows, 0, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.rgba.data());
    return entry;
}

} // namespace Engine
