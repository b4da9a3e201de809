#include "engine/platform/Display.h"

#include "engine/platform/Sdl.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <string_view>

#ifdef __SANITIZE_ADDRESS__
// Keeps the GL driver loaded: the leak checker would otherwise report what its globals point to.
extern "C" int dlclose(void*) noexcept { return 0; }
#endif

namespace Engine {
namespace {

/// 1280 by 720, less on a smaller desktop, and 75 % of a much larger one.
PixelSize FirstWindowSize() {
    SDL_Rect desktop{0, 0, 1280, 720};
    SDL_GetDisplayUsableBounds(0, &desktop);
    constexpr int TitleBar = 48;
    const int fitting = std::min(desktop.w, (desktop.h - TitleBar) * 16 / 9);
    const int width = std::clamp(1280, fitting * 3 / 4, fitting);
    return {width, width * 9 / 16};
}

} // namespace

Display::Video::Video(const char* driver) {
    if (driver) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, SDL_HINT_OVERRIDE);
    const int result = SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    RequireSdl(result == 0, "start the video system");
}

Display::Video::~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }

Display::Display(const std::string& title) : video(nullptr) {
    // Without a desktop SDL silently falls back to a driver that shows nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER"))
        throw std::runtime_error("There is no desktop to open a window on: set DISPLAY or WAYLAND_DISPLAY");
    Open(title, FirstWindowSize(), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

Display::Display(PixelSize size) : video("offscreen") { Open("", size, SDL_WINDOW_HIDDEN); }

void Display::Open(const std::string& title, PixelSize size, unsigned flags) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
        SDL_GL_SetAttribute(channel, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);

    constexpr int Centered = SDL_WINDOWPOS_CENTERED;
    ownWindow = {
        SDL_CreateWindow(
            title.c_str(), Centered, Centered, size.width, size.height, flags | SDL_WINDOW_OPENGL),
        SDL_DestroyWindow};
    RequireSdl(window(), "open a window");
    context = {SDL_GL_CreateContext(window()), SDL_GL_DeleteContext};
    RequireSdl(context != nullptr, "start OpenGL ES 3.0");
}

PixelSize Display::size() const {
    PixelSize size;
    SDL_GL_GetDrawableSize(window(), &size.width, &size.height);
    return size;
}

int Display::refreshRate() const {
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window()), &mode);
    return mode.refresh_rate > 0 ? mode.refresh_rate : 60;
}

Bitmap Display::ReadPixels() const {
    const auto [width, height] = size();
    const std::ptrdiff_t rowBytes = width * 4;
    Bitmap bitmap{size(), std::vector<std::uint8_t>(static_cast<std::size_t>(rowBytes * height))};
    for (int y = 0; y < height; ++y) // GL counts rows from the bottom
        glReadPixels(
            0, height - 1 - y, width, 1, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.rgba.data() + y * rowBytes);
    for (std::size_t alpha = 3; alpha < bitmap.rgba.size(); alpha += 4) bitmap.rgba[alpha] = 255;
    return bitmap;
}

} // namespace Engine
