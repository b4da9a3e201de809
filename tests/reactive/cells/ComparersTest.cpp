/*
 * Checks the equality rule of each kind of type and the registry that supplies comparers for types
 * without a built-in rule. The registry belongs to the whole process, so tests would see each
 * other's registrations if they shared a type. Each test therefore uses record types with numbers
 * of its own. Registration in slices needs a fresh registry and runs in a child process, which
 * reports through its exit code.
 */
#include "reactive/cells/Comparers.h"

#include "engine/core/Routine.h"
#include "engine/core/text/Text.h"
#include "engine/core/time/ManualTime.h"
#include "reactive/cells/Cell.h"

#include <cmath>
#include <cstddef>
#include <cstdlib>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <stdexcept>

using namespace Quillmoss;

namespace {

template <int Number>
struct Record {
    int value = 0;
};

template <int Number>
struct RecordComparer : IComparer<Record<Number>> {
    bool Equals(const Record<Number>& a, const Record<Number>& b) const override {
        return a.value == b.value;
    }
    std::size_t GetHashCode(const Record<Number>& v) const override {
        return static_cast<std::size_t>(v.value);
    }
};

// The exception comes while the comparer is being constructed, so there is never an object to
// register.
struct BrokenComparer : RecordComparer<3> {
    BrokenComparer() { throw std::runtime_error("broken"); }
};

// The registry constructs comparers without arguments, so SlowComparer finds its clock here. It
// must be set before a SlowComparer is made.
Engine::ManualTime* manualTime = nullptr;

template <int Number>
struct SlowComparer : RecordComparer<Number> {
    // Makes each registration seem to take 0.01 on the clock, so where a slice ends does not
    // depend on the speed of the machine.
    SlowComparer() { manualTime->Advance(0.01); }
};

/// Runs in a process of its own, since a process registers its comparers once.
int RegisterInSlices() {
    Engine::ManualTime time;
    manualTime = &time;
    Comparers::AddModule(
        {ComparerAttribute::Of<SlowComparer<6>>(),
         ComparerAttribute::Of<SlowComparer<7>>(),
         ComparerAttribute::Of<SlowComparer<8>>()});
    Engine::Routine routine = Comparers::InitAsync();
    // The first slice must stop after the second comparer: 7 is registered, 8 is not yet, and
    // Resume returns true because work is left. The next Resume registers 8 and returns false.
    const bool isCut = routine.Resume() && Comparers::Get<Record<7>>() && !Comparers::Get<Record<8>>();
    return isCut && !routine.Resume() && Comparers::Get<Record<8>>() ? 0 : 1;
}

enum class Colour { Red, Green };

} // namespace

TEST(EqualityChecker, FollowsTheRuleOfEachType) {
    const auto object = std::make_shared<int>(1);
    const Engine::Text text = "a";
    EXPECT_TRUE(EqualityChecker<float>::Equals(0.0f, -0.0f));
    EXPECT_FALSE(EqualityChecker<double>::Equals(std::nan(""), std::nan("")));
    EXPECT_FALSE(EqualityChecker<Colour>::Equals(Colour::Red, Colour::Green));
    EXPECT_TRUE(EqualityChecker<std::shared_ptr<int>>::Equals(object, object));
    EXPECT_FALSE(EqualityChecker<std::shared_ptr<int>>::Equals(object, std::make_shared<int>(1)));
    EXPECT_TRUE(EqualityChecker<Engine::Text>::Equals(text, text));
    // Texts are equal here only if they are the same object; equal characters are not enough.
    EXPECT_FALSE(EqualityChecker<Engine::Text>::Equals(text, "a"));
    EXPECT_TRUE(EqualityChecker<Engine::Text>::Equals(nullptr, nullptr));
}

TEST(Comparers, AreMissedAtTheFirstComparison) {
    Cell<std::optional<int>> cell(1);
    EXPECT_EQ(cell.value(), 1);
    // The write-ready optional cell needs no registered comparer, because EqualityChecker has a
    // rule of its own for optionals.
    EXPECT_EQ(Comparers::Get<std::optional<int>>(), nullptr);
    Cell<Record<1>> record;
    try {
        record.value({1});
        FAIL();
    } catch (const Comparers::NoComparerException& error) {
        EXPECT_EQ(error.Type, typeid(Record<1>));
        EXPECT_STREQ(error.what(), "No comparer is registered. Type: Record<1>.");
    }
    // The comparison comes before the write, so the failed write left the old value in place.
    EXPECT_EQ(record.value().value, 0);
    Comparers::RegisterComparer<Record<1>>(std::make_shared<RecordComparer<1>>());
    record.value({1});
    EXPECT_EQ(record.value().value, 1);
}

TEST(Comparers, KeepTheFirstOfAType) {
    const auto first = std::make_shared<RecordComparer<2>>();
    Comparers::RegisterComparer<Record<2>>(first);
    Comparers::RegisterComparer<Record<2>>(std::make_shared<RecordComparer<2>>());
    EXPECT_EQ(Comparers::Get<Record<2>>(), first.get());
    EXPECT_NE(Comparers::Get<double>(), nullptr);
}

TEST(Comparers, GoOnWithTheNextListAfterOneThatFails) {
    Comparers::AddModule(
        {ComparerAttribute::Of<BrokenComparer>(), ComparerAttribute::Of<RecordComparer<4>>()});
    Comparers::AddModule({ComparerAttribute::Of<RecordComparer<5>>()});
    EXPECT_EQ(Comparers::Get<Record<3>>(), nullptr);
    // The exception ends its whole list, so the comparer after the broken one is lost too, while
    // the next list is still registered.
    EXPECT_EQ(Comparers::Get<Record<4>>(), nullptr);
    EXPECT_NE(Comparers::Get<Record<5>>(), nullptr);
}

TEST(ComparersDeathTest, AreRegisteredInSlices) {
    // The threadsafe style starts the test program anew for the child, so comparers registered by
    // earlier tests are not there.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(std::exit(RegisterInSlices()), ::testing::ExitedWithCode(0), "");
}
