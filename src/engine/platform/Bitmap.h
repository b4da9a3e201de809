#pragma once

#include "engine/core/math/Color.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

struct SDL_Surface;

namespace Engine {

struct PixelSize {
    int width = 0;
    int height = 0;

    bool operator==(const PixelSize&) const = default;
};

/// A picture in memory: RGBA bytes with premultiplied alpha, the top row first. What fails throws a
/// std::runtime_error.
struct Bitmap {
    /// Keeps the picture's proportions, so one side may come out shorter. A side of 0 is unconstrained.
    static Bitmap FromSvg(std::string_view svg, PixelSize limit);

    /// Counted from the top left.
    Color At(int x, int y) const;
    /// Refers to the pixels of this bitmap.
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> ToSurface() const;
    /// Creates the file's folder if needed.
    void SavePng(const std::filesystem::path& file) const;

    PixelSize size;
    std::vector<std::uint8_t> rgba;
};

} // namespace Engine
