/*
 * Checks a keyed cache shared between threads: what each way of writing reports, and that a write
 * with a timeout gives up when another holds the lock. The users' states are kept in one such
 * cache for the whole process.
 */
#include "simulation/rooms/SynchronizedCache.h"

#include "simulation/rooms/UsersStatesCache.h"

#include <gtest/gtest.h>
#include <latch>
#include <thread>

namespace GameSimulation::Core {
namespace {

TEST(SynchronizedCache, AddsOnceAndUpdatesOnlyWhatDiffers) {
    SynchronizedCache<int> cache;
    EXPECT_EQ(cache.AddOrUpdate(1, 10), AddOrUpdateStatus::Added);
    EXPECT_EQ(cache.AddOrUpdate(1, 10), AddOrUpdateStatus::Unchanged);
    EXPECT_EQ(cache.AddOrUpdate(1, 11), AddOrUpdateStatus::Updated);
    EXPECT_THROW(cache.Add(1, 12), std::logic_error);
    EXPECT_EQ(cache.Read(1), 11);

    cache.Delete(1);
    EXPECT_EQ(cache.Read(1), std::nullopt);
    EXPECT_EQ(cache.Count(), 0u);
}

TEST(SynchronizedCache, AddWithTimeoutGivesUpWhileAnotherThreadWrites) {
    // Static, because a local struct can't use the automatic variables of the function around it.
    static std::latch isWriting(1), mayFinish(1);
    struct BlockingEqual {
        bool operator()(int, int) const {
            isWriting.count_down();
            mayFinish.wait();
            return true;
        }
    };
    SynchronizedCache<int, BlockingEqual> cache;
    // Key 1 is new, so nothing is compared and the latch isn't touched. The writer below meets an
    // equal key and stops inside the comparison.
    EXPECT_TRUE(cache.AddWithTimeout(1, 10, std::chrono::milliseconds(1)));

    const std::jthread writer([&] { cache.AddOrUpdate(1, 10); });
    isWriting.wait();
    // An ASSERT would be wrong here: returning early would leave mayFinish closed, and the
    // thread's join would wait forever.
    EXPECT_FALSE(cache.AddWithTimeout(2, 20, std::chrono::milliseconds(1)));
    mayFinish.count_down();
    EXPECT_EQ(cache.Read(2), std::nullopt);
}

TEST(UsersStatesCache, ComparesStatesByTheirContents) {
    UsersStatesCache& cache = UsersStatesCache::Inst();
    SameUserState::StateUser state;
    cache.Add(7, state);
    EXPECT_EQ(cache.AddOrUpdate(7, state), AddOrUpdateStatus::Unchanged);
    state.set_id(7);
    EXPECT_EQ(cache.AddOrUpdate(7, state), AddOrUpdateStatus::Updated);
    // Holds only as long as no other test in this process adds a user.
    EXPECT_EQ(UsersStatesCache::Inst().Count(), 1u);
}

} // namespace
} // namespace GameSimulation::Core
