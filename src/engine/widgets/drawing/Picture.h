#pragma once

#include "engine/core/math/Vector2.h"

#include <string>
#include <string_view>

namespace Engine {

/// An SVG file of the resources. The renderer rasterises it at the size at which it is shown.
struct Picture {
    /// Loads the picture on first use and keeps it; null if there is no such file.
    static const Picture* Find(std::string_view path);

    std::string svg;
    Vector2 size;
};

} // namespace Engine
