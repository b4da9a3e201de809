#include "engine/platform/Window.h"

#include "engine/core/time/TimeSource.h"
#include "engine/widgets/drawing/Picture.h"

#include <SDL.h>
#include <algorithm>
#include <utility>

namespace Engine {
namespace {

constexpr PixelSize IconSize{128, 128};
/// While nothing is drawn, and for menus where drawing them keeps the processor busy.
constexpr int FewFramesPerSecond = 30;
constexpr std::int64_t LeastSleepMilliseconds = 10'000;

/// How far the calendar is ahead of the clock of the frames, which stops while the computer sleeps.
std::int64_t CalendarLead() {
    const TimeSource& time = TimeSource::Current();
    return time.UtcNow().time_since_epoch().count() - time.Ticks() / TimeSource::TicksPerMillisecond;
}

Vector2 ToVector(PixelSize size) { return {static_cast<float>(size.width), static_cast<float>(size.height)}; }

} // namespace

Window::Window(Stage& shown, const std::string& title)
    : stage(shown), display(title), inputEvents(shown.input()),
      drawing(shown.drawing.Add([this] { Draw(); })), calendarLead(CalendarLead()) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetWindowMinimumSize(display.window(), 480, 270);
    SDL_GL_SetSwapInterval(1);
    MeasureScreen();
}

Window::~Window() { stage.drawing.Remove(drawing); }

void Window::ShowIcon(std::string_view picture) {
    const Bitmap icon = Bitmap::FromSvg(Picture::Find(picture)->svg, IconSize);
    SDL_SetWindowIcon(display.window(), icon.ToSurface().get());
}

void Window::Run() {
    while (!stage.hasQuit()) {
        RunFrame();
        SDL_Delay(pace.WaitBeforeNext(SDL_GetTicks64(), framesPerSecond()));
    }
}

void Window::RunFrame() {
    for (SDL_Event event; SDL_PollEvent(&event);) HandleEvent(event);
    inputEvents.ReportDroppedPress(mouseRange());
    if (stage.hasQuit()) return;
    NoticeSleep();
    MeasureScreen();
    stage.Step();
    FollowTextFocus();
}

int Window::framesPerSecond() const {
    const bool showsMenu = !Camera::Main();
    const bool fewSuffice = isMinimized || (showsMenu && renderer.isSoftware());
    return fewSuffice ? std::min(FewFramesPerSecond, display.refreshRate()) : display.refreshRate();
}

void Window::MeasureScreen() { stage.input().screenSize = ToVector(display.size()); }

void Window::HandleEvent(const SDL_Event& event) {
    if (event.type == SDL_QUIT) onClose();
    if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 && !event.key.repeat)
        ToggleFullScreen();
    if (event.type == SDL_WINDOWEVENT) {
        isDamaged = true;
        const Uint8 change = event.window.event;
        if (change == SDL_WINDOWEVENT_MINIMIZED) Minimized(true);
        if (change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_MAXIMIZED) Minimized(false);
    }
    inputEvents.Report(event, mouseRange());
}

Vector2 Window::mouseRange() const {
    PixelSize size;
    SDL_GetWindowSize(display.window(), &size.width, &size.height);
    return ToVector(size);
}

void Window::Minimized(bool v) {
    isMinimized = v;
    if (isMinimized)
        stage.Pause();
    else
        stage.Resume();
}

void Window::NoticeSleep() {
    const std::int64_t before = std::exchange(calendarLead, CalendarLead());
    if (calendarLead - before < LeastSleepMilliseconds) return;
    isDamaged = true;
    if (isMinimized) return;
    stage.Pause();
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
    if (isMinimized || (!isDamaged && renderer.IsUpToDate())) return;
    isDamaged = false;
    const Uint64 start = SDL_GetTicks64();
    renderer.Draw(display.size());
    SDL_GL_SwapWindow(display.window());
    renderer.KeepPace(static_cast<double>(SDL_GetTicks64() - start) / 1000);
}

} // namespace Engine
