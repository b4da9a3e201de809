/*
 * Tests the time measurements of simulations, from a cache of the newest samples through the sums
 * of one tick to the report over all simulations. Samples count in units of 100 nanoseconds, while
 * the report gives milliseconds. The registry of processors outlives a test, so tests destroy
 * those they add, or they would enter the averages of the next one.
 */
#include "tools/profiling/Profiler.h"

#include "engine/core/Log.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/core/time/ManualTime.h"
#include "tools/profiling/Cache.h"
#include "tools/profiling/ProcessorProfiler.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace GameCore::Diagnostics {
namespace {

TEST(Cache, ReportsItsNewestSamples) {
    Cache cache(100);
    EXPECT_EQ(cache.Average(), 0);
    EXPECT_EQ(cache.Max(), 0);
    for (const std::int64_t sample : {10, 20, 31}) cache.Add(sample);
    // 61 / 3, cut to a whole number.
    EXPECT_EQ(cache.Average(), 20);
    EXPECT_EQ(cache.Max(), 31);
    for (int i = 0; i < 102; i++) cache.Add(-7); // the first three and two of these are gone
    EXPECT_EQ(cache.Average(), -7);
    // The maximum starts from 0 and doesn't follow negative samples below it.
    EXPECT_EQ(cache.Max(), 0);
}

TEST(ProcessorInfo, SumsEachKindOfWorkPerTick) {
    Engine::ManualTime time;
    Profiler::ProcessorInfo processor(0);
    // The first tick has 2 * 1 ms of AI within 4 ms, the second 2 * 3 ms within 8 ms, so the
    // averages are 4 and 6 ms. The pause of a second after a tick isn't counted.
    for (const double bots : {0.001, 0.003}) {
        processor.StartTick();
        for (int bot = 0; bot < 2; bot++) {
            processor.AI.Start();
            time.Advance(bots);
            processor.AI.Stop();
            time.Advance(0.001);
        }
        processor.EndTick();
        time.Advance(1);
    }
    EXPECT_EQ(processor.AI.Average(), 40'000);
    EXPECT_EQ(processor.AI.Max(), 60'000);
    EXPECT_EQ(processor.Tick.Average(), 60'000);
    EXPECT_EQ(processor.Tick.Max(), 80'000);
    EXPECT_EQ(processor.Updates.Max(), 0);
}

TEST(ProcessorProfiler, FindsRecordsUntilTheyAreDestroyed) {
    using namespace Profiler::ProcessorProfiler;
    const auto first = GetNewProfiler();
    const auto second = GetNewProfiler();
    EXPECT_EQ(GetProfiler(second->Index), second);
    DestroyProfiler(second);
    // Destroying twice does no harm, and the record stays readable through the pointer held here.
    DestroyProfiler(second);
    EXPECT_EQ(GetProfiler(second->Index), nullptr);
    EXPECT_EQ(GetProfiler(first->Index), first);
    const auto third = GetNewProfiler();
    // A number isn't used again, so an old one can't find a newer record.
    EXPECT_GT(third->Index, second->Index);
    DestroyProfiler(first);
    DestroyProfiler(third);
}

std::string Padded(std::string text, std::size_t width) {
    text.resize(width, ' ');
    return text;
}

std::string Line(const char* name, const char* average, const char* max, const char* top) {
    return "\n" + Padded(name, 20) + " - average: " + Padded(average, 30) + ", max: " + Padded(max, 30) +
        ", top: " + Padded(top, 30);
}

TEST(ProcessorProfiler, AveragesOverAllSimulations) {
    using namespace Profiler::ProcessorProfiler;
    Engine::ManualTime time;
    const auto fast = GetNewProfiler();
    const auto slow = GetNewProfiler();
    // The averages 1 and (2 + 6) / 2 = 4 give 2.5, the maxima 1 and 6 give 3.5, and top is the
    // largest, 6.
    for (const auto& [processor, seconds] : {std::pair(fast, 0.001), {slow, 0.002}, {slow, 0.006}}) {
        processor->StartTick();
        time.Advance(seconds);
        processor->EndTick();
    }
    std::string rest;
    for (const char* name : {"Scheduler", "Pathfinding", "Inputs", "Updates", "AI"}) {
        rest += Line(name, "0", "0", "0");
    }
    EXPECT_EQ(GetData(), "Logic" + Line("Tick", "2.5", "3.5", "6") + rest);
    DestroyProfiler(fast);
    DestroyProfiler(slow);
    EXPECT_EQ(GetData(), "Logic" + Line("Tick", "0", "0", "0") + rest);
}

TEST(Profiler, WritesReportsWhileSimulationsRun) {
    const Engine::LogCapture log;
    const Engine::TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "report.txt";
    const std::chrono::milliseconds period(1);
    const auto processor = Profiler::ProcessorProfiler::GetNewProfiler();
    const auto runUntil = [&](const auto& done) {
        while (!done()) {
            processor->StartTick();
            processor->EndTick();
        }
    };

    // The folder is missing, so this run can only log an error. The next Start takes over without
    // a Stop.
    Profiler::Start(folder.path / "missing" / "report.txt", period);
    runUntil([&] { return !log.entries().empty(); });
    for (int run = 0; run < 2; run++) {
        Profiler::Start(file, period);
        runUntil([&] { return std::filesystem::exists(file); });
        // Has to come before reading and removing, or the report could be written again meanwhile.
        // The second run then needs a new file.
        Profiler::Stop();
        const std::string report = Engine::Files::Read(file).value();
        EXPECT_EQ(report.find("Logic\nTick "), 0u);
        EXPECT_NE(report.find("\n\nGC\nMemory - \t\t\t\taverage: 0 KB, "), report.npos);
        std::filesystem::remove(file);
    }
    Profiler::Stop();
    Profiler::ProcessorProfiler::DestroyProfiler(processor);
}

} // namespace
} // namespace GameCore::Diagnostics
