/*
 * Counts how many writes to a default cell are changes, to show which values of a type are equal.
 * A first write that equals the default value does not count.
 */
#include "reactive/cells/EqualityChecker.h"

#include "reactive/cells/Cell.h"

#include <gtest/gtest.h>

using namespace Quillmoss;

namespace {

template <class T>
int CountChanges(std::initializer_list<T> writes) {
    Cell<T> cell;
    int changes = 0;
    cell.OnChanged([&] { ++changes; });
    for (const T& value : writes) cell.value(value);
    return changes;
}

} // namespace

TEST(EqualityChecker, HasRulesForOptionalsVectorsAndWeakPointers) {
    EXPECT_EQ(CountChanges<std::optional<int>>({std::nullopt, 0, 0, 1, std::nullopt}), 3);
    EXPECT_EQ(CountChanges<Engine::Vector3>({{}, {1, 2, 3}, {1, 2, 3}, {1, 2, 4}}), 2);
    const auto a = std::make_shared<int>(1), b = std::make_shared<int>(1);
    // Pointers are compared by object, not by content: the changes are to a, from a to b, and to
    // empty.
    EXPECT_EQ(CountChanges<std::weak_ptr<int>>({{}, a, a, b, {}}), 3);
}

TEST(EqualityChecker, ClearingAHandleIsAChangeEvenAfterItsTargetWasDestroyed) {
    struct Target : Engine::Referent {};
    auto target = std::make_unique<Target>();
    const Engine::Handle<Target> handle = target.get();
    target.reset();
    // The handle of a destroyed target still differs from null, so both setting and clearing it
    // count.
    EXPECT_EQ(CountChanges<Engine::Handle<Target>>({nullptr, handle, handle, nullptr}), 2);
}
