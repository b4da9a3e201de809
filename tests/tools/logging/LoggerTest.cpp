/*
 * Tests how a logger passes messages to console and file streams: which ones it accepts, when
 * lines are written and what becomes of them when a write fails. With a period of 0 and no
 * scheduler a stream writes at once; with both set it queues lines until the period has passed.
 * Losing its scheduler or being disposed of makes it write out the queue. Time moves only by hand,
 * through the manual clock for the stamps and Update for the schedulers.
 */
#include "tools/logging/Logger.h"

#include "engine/core/Log.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/core/time/ManualTime.h"
#include "tools/logging/ConsoleLoggerStream.h"
#include "tools/logging/FileLoggerStream.h"

#include <gmock/gmock.h>

namespace GameSimulation::Utils {
namespace {

using GameCore::Tools::RoutineScheduler;
using testing::ElementsAre;
using testing::IsEmpty;
using enum LogSettings;

struct Console : IConsole {
    void Log(std::string_view line) override { lines.emplace_back(line); }
    std::vector<std::string> lines;
};

class LoggerTest : public testing::Test {
protected:
    // The clock then shows 7 milliseconds after 14:05:09, which the lines print without leading
    // zeros as "14:05:09.7".
    LoggerTest() { time.Advance(14 * 3600 + 5 * 60 + 9.007); }

    // The order counts: members are destroyed from last to first, so the logger and the stream go
    // before the console and the scheduler that they point to.
    Engine::ManualTime time;
    Console console;
    RoutineScheduler scheduler;
    std::shared_ptr<ConsoleLoggerStream> stream = std::make_shared<ConsoleLoggerStream>(&console, 0.0f);
    Logger logger{{stream}};
};

TEST_F(LoggerTest, AcceptsByLevelAndChannels) {
    // With Items set, the separate flags {Items, Server} are refused, while the joined {Items |
    // Server} passes.
    const struct {
        LogSettings settings;
        std::initializer_list<LogSettings> flags;
        bool accepted;
    } cases[] = {
        {None, {}, true},
        {None, {Default}, true},
        {None, {None}, false},
        {None, {Items}, false},
        {None, {Min}, false},
        {Items, {Items}, true},
        {Items, {Items, Server}, false},
        {Items, {Items | Server}, true},
        {Items | Normal, {High, Items}, false},
        {Items | Normal, {Items, Low, Normal}, true},
        {Items | Min | Max, {High, Items}, true},
    };
    for (const auto& [settings, flags, accepted] : cases) {
        stream->Settings(settings);
        console.lines.clear();
        logger.Log([] { return "x"; }, flags);
        EXPECT_EQ(!console.lines.empty(), accepted) << "case " << &flags - &cases[0].flags;
    }
}

TEST_F(LoggerTest, MakesATextOnceAndOnlyForAStreamThatAcceptsIt) {
    int made = 0;
    // Counts its calls, since one text has to serve both streams, and a refused message or a
    // disabled or disposed logger must not build it.
    const auto text = [&] {
        made++;
        return "x";
    };
    logger.AddStream(std::make_shared<ConsoleLoggerStream>(&console, 0.0f));
    logger.Log(text, {Items});
    EXPECT_EQ(made, 0);
    logger.Log(text);
    EXPECT_EQ(made, 1);
    EXPECT_THAT(console.lines, ElementsAre("14:05:09.7: x", "14:05:09.7: x"));

    logger.Disabled = true;
    logger.Log(text);
    logger.Disabled = false;
    EXPECT_FALSE(logger.Disposed() || stream->Disposed());
    logger.Dispose();
    EXPECT_TRUE(logger.Disposed() && stream->Disposed());
    logger.Log(text);
    EXPECT_EQ(made, 1);
}

TEST_F(LoggerTest, WritesOncePerPeriodOnItsScheduler) {
    stream->LogToConsolePeriod(0.5f);
    stream->Scheduler(&scheduler);
    // Starts the count of the period, which ends after 0.4 + 0.1.
    scheduler.Update(0);
    logger.Log([] { return "a"; });
    scheduler.Update(0.4f);
    logger.Log([] { return "b"; });
    EXPECT_THAT(console.lines, IsEmpty());
    scheduler.Update(0.1f);
    EXPECT_THAT(console.lines, ElementsAre("14:05:09.7: a", "14:05:09.7: b"));

    logger.Log([] { return "c"; });
    // Without a scheduler nothing would flush the queued "c" later, so it is written here.
    stream->Scheduler(nullptr);
    EXPECT_EQ(console.lines.size(), 3u);
    stream->Scheduler(&scheduler);
    logger.Log([] { return "d"; });
    logger.Dispose();
    EXPECT_EQ(console.lines.size(), 4u);
    stream->LogToConsolePeriod(-1);
    EXPECT_EQ(stream->LogToConsolePeriod(), 0);
}

TEST_F(LoggerTest, KeepsMessagesForTheFirstConsole) {
    stream->Console(nullptr);
    logger.Log([] { return "early"; });
    stream->Console(&console);
    EXPECT_THAT(console.lines, ElementsAre("14:05:09.7: early"));
}

TEST_F(LoggerTest, LeavesTheStreamsThatItLosesToTheirOwner) {
    logger.RemoveAllStreams();
    logger.Log([] { return "lost"; });
    // A removed stream isn't disposed of, and still takes messages directly.
    EXPECT_FALSE(stream->Disposed());
    stream->Log([] { return "kept"; }, {});
    EXPECT_THAT(console.lines, ElementsAre("14:05:09.7: kept"));
}

TEST_F(LoggerTest, KeepsLinesThatTheFileDoesNotTake) {
    const Engine::TemporaryFolder folder;
    // The folder "logs" doesn't exist yet, so writing fails until it is created below.
    const auto file = std::make_shared<FileLoggerStream>(folder.path / "logs" / "log.txt", 0.5f);
    file->Scheduler(&scheduler);
    logger.AddStream(file);
    logger.RemoveStream(stream);
    logger.Log([] { return "a"; });
    {
        const Engine::LogCapture errors;
        scheduler.Update(0);
        scheduler.Update(0.5f);
        EXPECT_EQ(errors.entries().size(), 1u);
    }
    // The stream tries to write at once, and now the failure reaches the caller instead of the
    // log. The line "a" stays queued even so.
    EXPECT_THROW(file->Scheduler(nullptr), std::runtime_error);
    std::filesystem::create_directory(folder.path / "logs");
    file->Scheduler(&scheduler);
    logger.Log([] { return "в"; });
    scheduler.Update(0);
    scheduler.Update(0.5f);
    EXPECT_EQ(Engine::Files::Read(folder.path / "logs" / "log.txt"), "14:05:09.7: a\n14:05:09.7: в\n");
}

TEST_F(LoggerTest, WritesOutAllStreamsAtItsEndThoughOneFails) {
    const Engine::TemporaryFolder folder;
    // A folder can't be written as a file, so this stream fails. It comes first to show that the
    // one after it is still written out.
    const auto broken = std::make_shared<FileLoggerStream>(folder.path, 0.5f);
    Logger last({broken, stream});
    broken->Scheduler(&scheduler);
    stream->Scheduler(&scheduler);
    stream->LogToConsolePeriod(0.5f);
    last.Log([] { return "x"; });
    EXPECT_THROW(last.Dispose(), std::runtime_error);
    EXPECT_EQ(console.lines.size(), 1u);
}

TEST_F(LoggerTest, FlushesOnANewSchedulerAtTheAddressOfADestroyedOne) {
    std::optional<RoutineScheduler> reused(std::in_place);
    stream->LogToConsolePeriod(1);
    stream->Scheduler(&*reused);
    // The new scheduler is built in the storage of the old one, so its address is the same.
    // Comparing pointers wouldn't show the change, yet the stream has to start its routine again.
    stream->Scheduler(&reused.emplace());
    stream->Log([] { return "queued"; }, {});
    EXPECT_THAT(console.lines, IsEmpty());
    reused->Update(1);
    reused->Update(1);
    EXPECT_EQ(console.lines.size(), 1u);
}

} // namespace
} // namespace GameSimulation::Utils
