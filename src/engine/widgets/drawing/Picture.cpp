/*
 * Loads SVG files as pictures, reads their size from the root element, and keeps them by path for
 * the rest of the run.
 */
#include "engine/widgets/drawing/Picture.h"

#include "engine/core/Resources.h"

#include <charconv>
#include <map>
#include <optional>
#include <stdexcept>

namespace Engine {
namespace {

/// Returns 0 if the root element lacks the attribute.
float SvgLength(std::string_view svg, const std::string& attribute) {
    // The space in the prefix keeps "stroke-width" from matching "width". The search must end
    // before the root's '>', and a number that can't be parsed leaves 0.
    const std::size_t root = svg.find("<svg");
    const std::string prefix = " " + attribute + "=\"";
    const std::size_t at = svg.find(prefix, root);
    float length = 0;
    if (at < svg.find('>', root)) std::from_chars(svg.begin() + at + prefix.size(), svg.end(), length);
    return length;
}

std::optional<Picture> LoadPicture(std::string_view path) {
    const auto svg = Resources::Load(path, ".svg");
    if (!svg) return std::nullopt;
    const Vector2 size{SvgLength(*svg, "width"), SvgLength(*svg, "height")};
    if (size.x <= 0 || size.y <= 0)
        throw std::runtime_error(std::string(path) + ".svg has no width and height");
    return Picture{*svg, size};
}

} // namespace

const Picture* Picture::Find(std::string_view path) {
    static std::map<std::string, std::optional<Picture>, std::less<>> pictures;
    auto found = pictures.find(path);
    // A missing file is remembered too, but a throwing load adds no entry. Map nodes don't move,
    // so returned pointers stay valid.
    if (found == pictures.end()) found = pictures.emplace(path, LoadPicture(path)).first;
    return found->second ? &*found->second : nullptr;
}

} // namespace Engine
