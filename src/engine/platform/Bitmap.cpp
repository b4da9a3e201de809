/*
 * Draws SVG text into a pixel buffer, reads single pixels and writes PNG files through SDL. The
 * buffer holds 4 bytes per pixel in rows without padding, and both At and ToSurface compute their
 * positions from that.
 */
#include "engine/platform/Bitmap.h"

#include "engine/platform/Sdl.h"

#include <SDL_image.h>
#include <memory>

namespace Engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

constexpr int BytesPerPixel = 4;

} // namespace

Bitmap Bitmap::FromSvg(std::string_view svg, PixelSize limit) {
    SDL_RWops* const source = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    RequireSdl(source, "read an SVG picture");
    const Surface surface(IMG_LoadSizedSVG_RW(source, limit.width, limit.height), SDL_FreeSurface);
    // Closed before the result is checked, so that a failed drawing doesn't leak the stream.
    SDL_RWclose(source);
    RequireSdl(surface != nullptr, "draw an SVG picture");

    const auto* const pixels = static_cast<const std::uint8_t*>(surface->pixels);
    Bitmap bitmap{{surface->w, surface->h}, {pixels, pixels + surface->pitch * surface->h}};
    for (std::uint8_t* pixel = bitmap.rgba.data(); pixel != std::to_address(bitmap.rgba.end());
         pixel += BytesPerPixel) {
        // Premultiplies the colours and leaves alpha as it is, rounding down: 200 at alpha 128
        // becomes 100.
        for (int channel = 0; channel < 3; ++channel)
            pixel[channel] = static_cast<std::uint8_t>(pixel[channel] * pixel[3] / 255);
    }
    return bitmap;
}

// Returns channels from 0 to 1, still premultiplied. Keep x below the width, because only the
// combined index is checked.
Color Bitmap::At(int x, int y) const {
    const auto channel = [&](int offset) {
        return static_cast<float>(
                   rgba.at(static_cast<std::size_t>((y * size.width + x) * BytesPerPixel + offset))) /
            255;
    };
    return {channel(0), channel(1), channel(2), channel(3)};
}

Surface Bitmap::ToSurface() const {
    void* const pixels = const_cast<std::uint8_t*>(rgba.data()); // only read
    // SDL doesn't copy these pixels and doesn't free them with the surface, so the bitmap has to
    // outlive it.
    Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(
            pixels, size.width, size.height, 32, size.width * BytesPerPixel, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    RequireSdl(surface != nullptr, "hold a picture");
    return surface;
}

void Bitmap::SavePng(const std::filesystem::path& file) const {
    // Made absolute first, since a bare file name has an empty parent path, which can't be
    // created.
    std::filesystem::create_directories(std::filesystem::absolute(file).parent_path());
    RequireSdl(IMG_SavePNG(ToSurface().get(), file.c_str()) == 0, "write " + file.string());
}

} // namespace Engine
