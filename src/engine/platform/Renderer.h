#pragma once

#include "engine/platform/Bitmap.h"
#include "engine/platform/gl/SoftwareRenderer.h"
#include "engine/platform/widgets/WidgetPass.h"
#include "engine/platform/world/WorldRenderer.h"

#include <optional>

namespace Engine {

/// Draws the current stage on the current Display: the main camera's view, and the widgets on top.
class Renderer {
public:
    void Draw(PixelSize size);
    /// Whether the stage shows a menu that looks just as it was drawn last.
    bool IsUpToDate() const;
    /// Reports how long a frame took to draw, so that a software renderer can trade sharpness for speed.
    void KeepPace(double drawSeconds);
    bool isSoftware() const { return drawsInSoftware; }

private:
    void DrawWorld(PixelSize size);

    const bool drawsInSoftware = Gl::IsSoftwareRenderer();
    std::optional<WorldRenderer> world; // made with the first camera: menus need none of its shaders
    WidgetPass widgets;
    bool hasDrawnMenu = false; // and no match since
};

} // namespace Engine
