/*
 * Checks the two outputs of Log: the signals for the screen, and the engine's log. Both switches
 * and signals are static and outlast a test, so every listener, which holds a reference to a local
 * list, is removed at the end.
 */
#include "backend/common/Log.h"

#include "engine/core/Log.h"

#include <gmock/gmock.h>

namespace GameCore {
namespace {

TEST(Log, WritesToTheScreenOnlyWhileThatIsOn) {
    std::vector<std::string> lines;
    const auto adding = Log::screenLineAdded.Add([&](std::string_view text) { lines.emplace_back(text); });
    const auto clearing = Log::screenCleared.Add([&] { lines.emplace_back("cleared"); });
    Log::WriteToScreen("early");
    Log::IsWriteToScreen(true);
    Log::WriteToScreen("a {0}");
    Log::WriteToScreen("{0} b", 1);
    Log::IsWriteToScreen(false);
    Log::WriteToScreen("late");
    // Without arguments the braces stay and a prefix is added; with arguments the text is
    // formatted and has none. Switching off is what clears the screen.
    EXPECT_THAT(lines, testing::ElementsAre("LogWrite: a {0}", "1 b", "cleared"));
    Log::screenLineAdded.Remove(adding);
    Log::screenCleared.Remove(clearing);
}

TEST(Log, WritesOnlyErrorsInARelease) {
    const Engine::LogCapture log;
    std::vector<std::string> lines;
    const auto adding = Log::screenLineAdded.Add([&](std::string_view text) { lines.emplace_back(text); });
    // The true pass comes last, so `is_write` stays on afterwards.
    for (const bool writesAll : {false, true}) {
        Log::is_write = writesAll;
        Log::Write("a note");
        Log::WriteError("an error {0}", writesAll);
    }
    EXPECT_EQ(log.texts(Engine::LogLevel::Info), "a note\n");
    EXPECT_EQ(log.texts(Engine::LogLevel::Error), "an error False\nan error True\n");
    // The error reaches the engine's log in both passes, but the screen only in the second.
    EXPECT_THAT(lines, testing::ElementsAre("an error True"));
    Log::screenLineAdded.Remove(adding);
}

} // namespace
} // namespace GameCore
