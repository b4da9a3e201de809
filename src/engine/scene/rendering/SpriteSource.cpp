/*
 * Keeps one list of SVG texts for the whole program and hands out indices into it. Nothing is ever
 * removed or reordered, so an index stays valid once given.
 */
#include "engine/scene/rendering/SpriteSource.h"

#include "engine/core/Resources.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

constexpr const char* SoftSpot = R"svg(<svg width="128" height="128">
  <radialGradient id="spot" gradientUnits="userSpaceOnUse" cx="64" cy="64" r="63">
    <stop offset="0" stop-color="#fff"/>
    <stop offset="0.3" stop-color="#fff" stop-opacity="0.65"/>
    <stop offset="0.65" stop-color="#fff" stop-opacity="0.17"/>
    <stop offset="1" stop-color="#fff" stop-opacity="0"/>
  </radialGradient>
  <rect width="128" height="128" fill="url(#spot)"/>
</svg>)svg";

// The list starts with the soft spot, so a default picture, with index 0, is there before anything
// is loaded.
std::vector<std::string>& SpritePictures() {
    static std::vector<std::string> pictures{SoftSpot};
    return pictures;
}

} // namespace

SpritePicture SpritePicture::Load(std::string_view path) {
    const auto svg = Resources::Load(path, ".svg");
    if (!svg) throw std::runtime_error("there is no picture " + std::string(path));

    std::vector<std::string>& pictures = SpritePictures();
    // Texts are compared, not paths, so equal files share an index. A new text gets the old size
    // as its index, which the next line makes valid.
    const auto index = std::ranges::find(pictures, *svg) - pictures.begin();
    if (index == std::ssize(pictures)) pictures.push_back(*svg);
    return {static_cast<int>(index)};
}

const std::vector<std::string>& SpritePicture::Loaded() { return SpritePictures(); }

void ParseField(std::string_view text, SpritePicture& value) { value = SpritePicture::Load(text); }

} // namespace Engine
