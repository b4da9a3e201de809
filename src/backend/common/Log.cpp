/*
 * Passes texts to the engine's log, and raises signals for those who show lines on the screen.
 */
#include "backend/common/Log.h"

#include "engine/core/Log.h"

namespace GameCore::Log {
namespace {

bool is_write_to_screen = false;

} // namespace

bool IsWriteToScreen() { return is_write_to_screen; }

void IsWriteToScreen(bool v) {
    is_write_to_screen = v;
    // Switching off also tells the listeners to remove the lines already shown.
    if (!v) screenCleared.Raise();
}

void Write(std::string_view text) {
    if (is_write) Engine::LogInfo(text);
}

void WriteError(std::string_view text) {
    // Errors are logged whatever is_write says, unlike the texts of Write.
    Engine::LogError(text);
    if (is_write) screenLineAdded.Raise(text);
}

// The text is passed as an argument and not as the format, so braces in it aren't taken for
// placeholders.
void WriteToScreen(std::string_view text) { WriteToScreen("LogWrite: {0}", text); }

} // namespace GameCore::Log
