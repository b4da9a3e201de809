#pragma once

#include "engine/platform/Bitmap.h"

#include <memory>
#include <string>

struct SDL_Window;

namespace Engine {

/// Something to draw on, with a current OpenGL ES 3.0 context. There is one at a time.
class Display {
public:
    /// A window on the desktop. Throws a std::runtime_error if there is no desktop.
    explicit Display(const std::string& title);
    /// An invisible surface, which needs no desktop.
    explicit Display(PixelSize size);

    SDL_Window* window() const { return ownWindow.get(); }
    PixelSize size() const;
    /// How many pictures a second the screen shows that the window is on; 60 if it doesn't tell.
    int refreshRate() const;
    /// What has been drawn, made opaque.
    Bitmap ReadPixels() const;

private:
    struct Video {
        /// Null lets SDL choose the driver.
        explicit Video(const char* driver);
        ~Video();
    };

    void Open(const std::string& title, PixelSize size, unsigned flags);

    Video video;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> ownWindow{nullptr, nullptr};
    std::unique_ptr<void, void (*)(void*)> context{nullptr, nullptr};
};

} // namespace Engine
