#pragma once

#include "engine/platform/Display.h"
#include "engine/platform/FramePace.h"
#include "engine/platform/InputEvents.h"
#include "engine/platform/Renderer.h"
#include "engine/scene/Stage.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace Engine {

/// Shows a stage on the desktop, and feeds it the player's input. F11 switches to full screen and back.
/// Minimising pauses the stage, whose frames go on without being drawn. After the computer has slept, the
/// stage resumes too. A menu is drawn only when it changes, or when the window may have lost its picture.
class Window {
public:
    /// Sets the screen size of the stage's input at once. Throws a std::runtime_error without a desktop.
    Window(Stage& shown, const std::string& title);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// Shows a picture of the resources in the desktop's lists of windows.
    void ShowIcon(std::string_view picture);
    /// Called when the player closes the window. It may make the stage quit later.
    std::function<void()> onClose = [this] { stage.Quit(); };
    /// Runs frames until the stage has quit.
    void Run();
    /// Handles the pending events, then steps the stage and draws it.
    void RunFrame();

private:
    int framesPerSecond() const;
    /// The size in the units of the mouse, which aren't pixels on a high-DPI screen.
    Vector2 mouseRange() const;
    void MeasureScreen();
    void HandleEvent(const SDL_Event& event);
    void Minimized(bool v);
    void NoticeSleep();
    void ToggleFullScreen();
    void FollowTextFocus();
    void Draw();

    Stage& stage;
    Display display;
    Renderer renderer;
    InputEvents inputEvents;
    Event<>::Listener drawing;
    FramePace pace;
    bool isMinimized = false;
    bool isDamaged = false; // the desktop may have lost what was drawn
    std::int64_t calendarLead;
};

} // namespace Engine
