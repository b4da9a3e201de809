#pragma once

#include "engine/platform/Display.h"
#include "engine/platform/InputEvents.h"
#include "engine/platform/Renderer.h"
#include "engine/scene/Stage.h"

#include <string>

namespace Engine {

/// Shows a stage on the desktop, and feeds it the player's input. F11 switches to full screen and back.
/// Minimising pauses the stage, whose frames go on without being drawn.
class Window {
public:
    /// Sets the screen size of the stage's input at once. Throws a std::runtime_error without a desktop.
    Window(Stage& shown, const std::string& title);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// Runs frames until the stage has quit, which closing the window makes it do.
    void Run();
    /// Handles the pending events, then steps the stage and draws it.
    void RunFrame();

private:
    void MeasureScreen();
    void HandleEvent(const SDL_Event& event);
    void Minimized(bool v);
    void ToggleFullScreen();
    void FollowTextFocus();
    void Draw();

    Stage& stage;
    Display display;
    Renderer renderer;
    InputEvents inputEvents;
    Event<>::Listener drawing;
    bool isMinimized = false;
};

} // namespace Engine
