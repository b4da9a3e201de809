#include "engine/platform/Window.h"

#include <SDL.h>

namespace Engine {
namespace {

// Vertical sync paces the frames. These limits hold where there is none, and while nothing is drawn.
constexpr Uint64 ShortestFrameMilliseconds = 6;
constexpr Uint64 MinimizedFrameMilliseconds = 33;

Vector2 ToVector(PixelSize size) { return {static_cast<float>(size.width), static_cast<float>(size.height)}; }

} // namespace

Window::Window(Stage& shown, const std::string& title)
    : stage(shown), display(title), inputEvents(shown.input()),
      drawing(shown.drawing.Add([this] { Draw(); })) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetWindowMinimumSize(display.window(), 480, 270);
    SDL_GL_SetSwapInterval(1);
    MeasureScreen();
}

Window::~Window() { stage.drawing.Remove(drawing); }

void Window::Run() {
    while (!stage.hasQuit()) {
        const Uint64 due =
            SDL_GetTicks64() + (isMinimized ? MinimizedFrameMilliseconds : ShortestFrameMilliseconds);
        RunFrame();
        if (const Uint64 now = SDL_GetTicks64(); now < due) SDL_Delay(static_cast<Uint32>(due - now));
    }
}

void Window::RunFrame() {
    for (SDL_Event event; SDL_PollEvent(&event);) HandleEvent(event);
    if (stage.hasQuit()) return;
    MeasureScreen();
    stage.Step();
    FollowTextFocus();
}

void Window::MeasureScreen() { stage.input().screenSize = ToVector(display.size()); }

void Window::HandleEvent(const SDL_Event& event) {
    if (event.type == SDL_QUIT) stage.Quit();
    if (event.type == SDL_KEYDOWN && event.key.keysym.scancode == SDL_SCANCODE_F11 && !event.key.repeat)
        ToggleFullScreen();
    if (event.type == SDL_WINDOWEVENT) {
        const Uint8 change = event.window.event;
        if (change == SDL_WINDOWEVENT_MINIMIZED) Minimized(true);
        if (change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_MAXIMIZED) Minimized(false);
    }

    PixelSize windowSize;
    SDL_GetWindowSize(display.window(), &windowSize.width, &windowSize.height);
    inputEvents.Report(event, ToVector(windowSize));
}

void Window::Minimized(bool v) {
    isMinimized = v;
    if (isMinimized)
        stage.Pause();
    else
        stage.Resume();
}

void Window::ToggleFullScreen() {
    const bool isFullScreen = SDL_GetWindowFlags(display.window()) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(display.window(), isFullScreen ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::FollowTextFocus() {
    const bool wanted = stage.input().wantsText;
    if (wanted && !SDL_IsTextInputActive()) SDL_StartTextInput();
    if (!wanted && SDL_IsTextInputActive()) SDL_StopTextInput();
}

void Window::Draw() {
    if (isMinimized) return;
    const Uint64 start = SDL_GetTicks64();
    renderer.Draw(display.size());
    SDL_GL_SwapWindow(display.window());
    renderer.KeepPace(static_cast<double>(SDL_GetTicks64() - start) / 1000);
}

} // namespace Engine
