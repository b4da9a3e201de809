/*
 * Turns the log's screen events into a short list of lines with expiry times, and rewrites the
 * label's whole text from it whenever the list changes. Adding, clearing and expiry all go through
 * `Show`.
 */
#include "app/common/testers/UIDebugConsole.h"

#include "backend/common/Log.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore {
namespace {

constexpr double ConsoleLineSeconds = 8;
constexpr std::size_t MostConsoleLines = 12;

} // namespace

const Engine::FieldTable UIDebugConsole::fields = Engine::Describe<UIDebugConsole>("UIDebugConsole");

void UIDebugConsole::onCreate() {
    adding = Log::screenLineAdded.Add([this](std::string_view text) { Add(text); });
    clearing = Log::screenCleared.Add([this] {
        lines.clear();
        Show();
    });
}

void UIDebugConsole::onFrame() {
    // The label is rewritten only in frames in which a line has expired.
    if (std::erase_if(lines, [](const Line& line) { return line.shownUntil < clock().realTime(); })) Show();
}

// The listeners capture `this`, so they must not stay registered after the component is gone.
void UIDebugConsole::onDestroy() {
    Log::screenLineAdded.Remove(adding);
    Log::screenCleared.Remove(clearing);
}

void UIDebugConsole::Add(std::string_view text) {
    // A thirteenth line pushes out the oldest, even if its 8 seconds aren't over.
    if (lines.size() == MostConsoleLines) lines.pop_front();
    lines.push_back({std::string(text), clock().realTime() + ConsoleLineSeconds});
    Show();
}

void UIDebugConsole::Show() {
    std::string text;
    for (const Line& line : lines) text += line.text + "\n";
    object()->Get<Engine::TextLabel>()->text(std::move(text));
}

} // namespace GameCore
