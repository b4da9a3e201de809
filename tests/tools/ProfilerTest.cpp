/*
 * Checks the store of recent samples, the record that sums work into such samples tick by tick,
 * and the registry where records are found by Index. Work is timed by a hand-moved clock, so the
 * sums are exact.
 */
#include "engine/ManualTime.h"
#include "tools/Cache.h"
#include "tools/ProcessorProfiler.h"

#include <gtest/gtest.h>

namespace GameCore::Diagnostics {
namespace {

TEST(Cache, ReportsItsNewestSamples) {
    Cache cache(100);
    EXPECT_EQ(cache.Average(), 0);
    EXPECT_EQ(cache.Max(), 0);
    for (const std::int64_t sample : {10, 20, 31}) cache.Add(sample);
    // 61 / 3 is cut down to 20.
    EXPECT_EQ(cache.Average(), 20);
    EXPECT_EQ(cache.Max(), 31);
    for (int i = 0; i < 102; i++) cache.Add(-7); // the first three and two of these are gone
    EXPECT_EQ(cache.Average(), -7);
    // Max does not go below 0, even when all samples kept are negative.
    EXPECT_EQ(cache.Max(), 0);
}

TEST(ProcessorInfo, SumsEachKindOfWorkPerTick) {
    Engine::ManualTime time;
    Profiler::ProcessorInfo processor(0);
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
    // A second counts as 10'000'000. AI runs twice per tick, 2 * 0.001 s and then 2 * 0.003 s,
    // giving 20'000 and 60'000. The ticks last 0.004 s and 0.008 s; the second between them is not
    // counted.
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
    DestroyProfiler(second);
    EXPECT_EQ(GetProfiler(second->Index), nullptr);
    EXPECT_EQ(GetProfiler(first->Index), first);
    const auto third = GetNewProfiler();
    // An Index is not given out again after its record is destroyed, so an old one cannot find a
    // newer record.
    EXPECT_GT(third->Index, second->Index);
    DestroyProfiler(first);
    DestroyProfiler(third);
}

} // namespace
} // namespace GameCore::Diagnostics
