#pragma once

#include "engine/core/Event.h"
#include "engine/core/text/Format.h"

#include <string_view>

/// The client's debug log. A text alone is written as it stands; with arguments it is a format.
namespace GameCore::Log {

/// Switches `Write`, and the console for errors. It's off in a release.
inline bool is_write = true;

/// For the on-screen debug console.
inline Engine::Event<std::string_view> screenLineAdded;
inline Engine::Event<> screenCleared;

/// Switches `WriteToScreen`. Switching it off clears the console.
bool IsWriteToScreen();
void IsWriteToScreen(bool v);

void Write(std::string_view text);
/// Always writes to the engine's log, which players send with their reports: keep secrets out of it.
void WriteError(std::string_view text);
void WriteToScreen(std::string_view text);

template <class First, class... More>
void Write(std::string_view format, const First& first, const More&... more) {
    Write(Engine::Format(format, first, more...));
}

template <class First, class... More>
void WriteError(std::string_view format, const First& first, const More&... more) {
    WriteError(Engine::Format(format, first, more...));
}

template <class First, class... More>
void WriteToScreen(std::string_view format, const First& first, const More&... more) {
    if (IsWriteToScreen()) screenLineAdded.Raise(Engine::Format(format, first, more...));
}

} // namespace GameCore::Log
