/*
 * Checks cells whose value is fixed: they are shared per value, and a bound listener is called
 * once, at once. For the int value, removal leaves the shared cell in place, while for an object
 * it lets go of the cell and its reference.
 */
#include "reactive/cells/StaticCell.h"

#include "reactive/operators/Merge.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(StaticCell, IsSharedPerValue) {
    const auto object = std::make_shared<int>(1);
    using ObjectCell = StaticCell<std::shared_ptr<int>>;
    enum Role { Maniac, Survivor };
    EXPECT_EQ(StaticCell<Role>::Intern(Maniac)->value(), Maniac);
    EXPECT_EQ(StaticCell<bool>::Intern(true), StaticCell<bool>::Intern(true));
    EXPECT_NE(StaticCell<float>::Intern(1), StaticCell<float>::Intern(2));
    StaticCell<int>::Remove(7);
    const auto seven = StaticCell<int>::Intern(7);
    StaticCell<int>::Remove(7);
    EXPECT_EQ(StaticCell<int>::Intern(7), seven);

    const auto shared = ObjectCell::Intern(object);
    ObjectCell::Remove(object);
    EXPECT_EQ(shared->value(), object);
    EXPECT_NE(ObjectCell::Intern(object), shared);
    ObjectCell::Remove(object);
    // The two owners are object itself and the cell held by shared; the second interned cell has
    // released its reference.
    EXPECT_EQ(object.use_count(), 2);
    EXPECT_THROW(ObjectCell::Intern(nullptr), std::invalid_argument);
}

TEST(StaticCell, CallsBoundListenersOnce) {
    const auto cell = std::make_shared<StaticCell<int>>(5);
    std::vector<int> heard;
    cell->Dispose();
    cell->Bind([&](int v) { heard.push_back(v); }).Dispose();
    cell->BindGraph([&](int v) { heard.push_back(v); });
    cell->ListenUpdates([](int) { FAIL(); });
    // Bind and BindGraph each deliver the 5 even though the cell was disposed before, and an
    // update listener is not called.
    EXPECT_THAT(heard, ElementsAre(5, 5));
    const auto sum = Merge(cell, cell, std::plus());
    sum->Bind([&](int v) { heard.push_back(v); }).Dispose();
    EXPECT_EQ(heard.back(), 10);
    EXPECT_EQ(sum->graphLayer(), 1);
}
