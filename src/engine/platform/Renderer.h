#pragma once

#include "engine/platform/Bitmap.h"

namespace Engine {

/// Draws the current stage on the current Display: the main camera's view, and the widgets on top.
class Renderer {
public:
    void Draw(PixelSize size);
};

} // namespace Engine
