/*
 * Measures what cells and streams take from the heap, by counting allocations or by comparing the
 * bytes in use. Three of the tests do their work beforehand, so that what is allocated just once
 * doesn't count, and then measure a repeat. The one for a single cell measures its creation
 * directly.
 */
#include "Allocations.h"
#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"
#include "reactive/streams/Stream.h"

#include <functional>
#include <gtest/gtest.h>
#include <memory>

#if defined(__SANITIZE_ADDRESS__)
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();
#else
#include <malloc.h>
#endif

using namespace Quillmoss;

namespace {

std::size_t AllocatedBytes() {
#if defined(__SANITIZE_ADDRESS__)
    // AddressSanitizer has its own allocator, so the bytes in use must be asked of it.
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

} // namespace

TEST(Memory, IsNotAllocatedForSubscriptionsAndEvents) {
    Stream<int> one;
    Stream<int, float> two;
    auto cell = MakeCell(0);
    const auto mapped = Map(cell, [](int v) { return v + 1; });
    int calls = 0;
    // Two pointers to one counter make the listeners carry two captures, which must still need no
    // allocation.
    int* const calls1 = &calls;
    int* const calls2 = &calls;
    const std::function<void()> work = [&] {
        const Subscription subscriptions[] = {
            one.Listen([calls1, calls2](int v) { *calls1 += v + *calls2; }),
            one.Listen([calls1] { ++*calls1; }, Priority::Post),
            two.Listen([calls1, calls2](int, float) { *calls1 += *calls2; }),
            cell->Bind([calls1, calls2](int v) { *calls1 += v + *calls2; }),
            mapped->ListenUpdates([calls1, calls2](int v) { *calls1 += v + *calls2; }),
        };
        one.Send(1);
        two.Send(1, 0.5f);
        cell->value(cell->value() + 1);
        // From inside a delivery, too.
        const Subscription ending = one.Listen([&] {
            // Ends the others while one is delivering 2; ending is not in the array and is
            // disposed afterwards.
            for (const Subscription& subscription : subscriptions) subscription.Dispose();
        });
        one.Send(2);
        ending.Dispose();
    };
    work();
    const std::size_t before = CountAllocations();
    work();
    EXPECT_EQ(CountAllocations(), before);
    // Shows that the listeners were called, as a silent run might allocate nothing either.
    EXPECT_GT(calls, 0);
}

TEST(Memory, OfACellIsOneBlock) {
    const std::size_t before = CountAllocations();
    const auto cell = MakeCell(std::shared_ptr<int>());
    cell->value(nullptr);
    // A single allocation has to cover the cell, its value and the counts of its shared pointer;
    // setting null adds none.
    EXPECT_EQ(CountAllocations(), before + 1);
    EXPECT_LE(sizeof *cell + 2 * sizeof(void*), 256u); // with the counts of its pointers
}

TEST(Memory, OfADerivedCellIsFiveBlocks) {
    auto cell = MakeCell(0);
    const auto derive = [&] { Map(cell, [](int v) { return v + 1; })->value(); };
    derive();
    const std::size_t before = CountAllocations();
    derive();
    EXPECT_LE(CountAllocations(), before + 5);
}

TEST(Memory, IsGivenBackByDerivedCells) {
    auto cell = MakeCell(0);
    const auto deriveAndDrop = [&](int times) {
        for (int i = 0; i < times; ++i)
            Map(Map(cell, [](int v) { return v + 1; }), [](int v) { return v + 1; })->value();
    };
    deriveAndDrop(10);
    const std::size_t before = AllocatedBytes();
    deriveAndDrop(10'000);
    // Must match exactly: even one byte lost in each round would add up to 10,000.
    EXPECT_EQ(AllocatedBytes(), before);
}
