#include "engine/platform/Screenshot.h"

#include "engine/core/math/Numbers.h"
#include "engine/platform/Display.h"
#include "engine/platform/Renderer.h"
#include "engine/scene/Input.h"

namespace Engine {

Bitmap TakeScreenshot() {
    const Vector2 screen = Input::Current().screenSize;
    const Display display(PixelSize{Truncate(screen.x), Truncate(screen.y)});
    Renderer().Draw(display.size());
    return display.ReadPixels();
}

} // namespace Engine
