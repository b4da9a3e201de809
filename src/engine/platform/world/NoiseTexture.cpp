/*
 * Computes a tiling noise texture on the CPU. Four grids of random values, interpolated at each
 * texel, are blended into three colour channels; the texels are computed once and uploaded for
 * each NoiseTexture.
 */
#include "engine/platform/world/NoiseTexture.h"

#include "engine/core/Random.h"
#include "engine/core/math/Mathf.h"

#include <cstdint>
#include <vector>

namespace Engine {
namespace {

constexpr int NoiseSize = 256;

/// Random values on a grid of `cells` by `cells` that wraps around, smoothly interpolated.
class ValueNoise {
public:
    ValueNoise(int cellCount, Random& random) : cells(cellCount) {
        for (int i = 0; i < cells * cells; ++i) values.push_back(static_cast<float>(random.NextDouble()));
    }

    float At(int x, int y) const {
        // `cells` must divide NoiseSize, or the pattern wouldn't meet at the texture's edges.
        const int step = NoiseSize / cells;
        const auto blend = [step](float from, float to, int texel) {
            const float t = static_cast<float>(texel % step) / static_cast<float>(step);
            // Flattens the slope at the grid points, which would otherwise show as creases. With 8
            // cells a step is 32, so texel 40 has t = 0.25 and a weight of 0.156.
            return Mathf::Lerp(from, to, t * t * (3 - 2 * t));
        };
        const auto along = [&](int row) {
            return blend(Corner(x / step, row), Corner(x / step + 1, row), x);
        };
        return blend(along(y / step), along(y / step + 1), y);
    }

private:
    float Corner(int column, int row) const {
        // The remainders make the corner after the last one the first again: with 8 cells, column
        // 8 reads column 0.
        return values[static_cast<std::size_t>(row % cells * cells + column % cells)];
    }

    int cells;
    std::vector<float> values;
};

std::vector<std::uint8_t> NoiseTexels() {
    // The fixed seed gives the same noise in every run. The grids draw from it in turn, so
    // reordering them changes the pattern.
    Random random(1);
    const ValueNoise fine(128, random), medium(32, random), wide(8, random), otherWide(8, random);
    std::vector<std::uint8_t> texels;
    for (int i = 0; i < NoiseSize * NoiseSize; ++i) {
        const int x = i % NoiseSize;
        const int y = i / NoiseSize;
        const float detail = medium.At(x, y);
        for (const float value :
             {Mathf::Lerp(detail, fine.At(x, y), 0.35f),
              Mathf::Lerp(wide.At(x, y), detail, 0.15f),
              Mathf::Lerp(otherWide.At(x, y), detail, 0.15f),
              1.f})
            texels.push_back(static_cast<std::uint8_t>(value * 255));
    }
    return texels;
}

} // namespace

NoiseTexture::NoiseTexture() : Texture(GL_TEXTURE_2D, GL_REPEAT) {
    static const std::vector<std::uint8_t> texels = NoiseTexels();
    glTexImage2D(
        GL_TEXTURE_2D, 0, GL_RGBA8, NoiseSize, NoiseSize, 0, GL_RGBA, GL_UNSIGNED_BYTE, texels.data());
}

} // namespace Engine
