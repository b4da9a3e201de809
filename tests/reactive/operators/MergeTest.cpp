/*
 * Checks cells combined from several others, from lists of cells and from cells inside objects. A
 * table runs different forms of Merge through the same two changes, and the tests after it look at
 * lazy reading, silenced cells, refused listeners and ownership. Listeners should be told once for
 * each real change of the result, never of a mixture of old and new inputs. Collections handed to
 * a function or listener are read only when they are walked.
 */
#include "reactive/operators/Merge.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Hold.h"
#include "reactive/operators/Map.h"

#include <algorithm>
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

namespace {

using IntCell = std::shared_ptr<Cell<int>>;

// One way of merging and what its listener hears: the value on binding with a = 1 and b = 10, then
// the results of a = 2 and b = 20 unless they change nothing.
struct Case {
    const char* name;
    std::function<std::shared_ptr<ICell<int>>(IntCell, IntCell)> merge;
    std::vector<int> heard;
};

int Add(int a, int b) { return a + b; }

} // namespace

TEST(Merge, TellsOfEachRealChangeOfTheWhole) {
    // The larger of two shows a silent step: max(1, 10) and max(2, 10) are both 10, so only 10 and
    // 20 are heard. An empty list has no source that could change, so only the value on binding is
    // heard.
    const Case cases[] = {
        {"two", [](auto a, auto b) { return Merge(a, b, Add); }, {11, 12, 22}},
        {"two, the larger",
         [](auto a, auto b) { return Merge(a, b, [](int x, int y) { return std::max(x, y); }); },
         {10, 20}},
        {"the same twice", [](auto a, auto) { return Merge(a, a, Add); }, {2, 4}},
        {"two that change together",
         [](auto a, auto) {
             // Both inputs come from a, so one change moves them together. The result goes from -1
             // + 10 = 9 straight to -2 + 20 = 18; a half-updated 8 or 19 must not be heard.
             return Merge(Map(a, std::negate()), a, [](int x, int y) { return x + 10 * y; });
         },
         {9, 18}},
        {"three",
         [](auto a, auto b) {
             return Merge(MakeCell(100), a, b, [](int x, int y, int z) { return x + y + z; });
         },
         {111, 112, 122}},
        {"four",
         [](auto a, auto b) { return Merge(a, a, a, b, [](int, int, int x, int y) { return x * y; }); },
         {10, 20, 40}},
        {"list",
         [](auto a, auto b) {
             return Merge(std::vector{a, b}, [](const auto& values) { return std::ranges::max(values); });
         },
         {10, 20}},
        {"empty list",
         [](auto, auto) {
             return Merge(std::vector<IntCell>(), [](const auto& values) { return int(values.size()); });
         },
         {0}},
    };
    for (const Case& c : cases) {
        // Names the row in the message when a comparison fails, as all rows share the same lines.
        SCOPED_TRACE(c.name);
        const auto a = MakeCell(1), b = MakeCell(10);
        std::vector<int> heard;
        c.merge(a, b)->Bind([&](int v) { heard.push_back(v); });
        a->value(2);
        b->value(20);
        EXPECT_EQ(heard, c.heard);
    }
}

TEST(Merge, ReadsNoMoreOfAListThanItNeeds) {
    auto first = MakeCell(1);
    int computed = 0;
    auto second = Map(first, [&](int v) {
        ++computed;
        return v;
    });
    const std::vector<std::shared_ptr<ICell<int>>> cells{first, second};
    // The search walks the values in order and stops at the first 2. At first it reads both cells,
    // which computes second once; after the change it finds 2 in first and never asks second.
    auto two = Merge(cells, [](const auto& values) { return std::ranges::find(values, 2) != values.end(); });
    EXPECT_FALSE(two->value());
    first->value(2);
    EXPECT_TRUE(two->value());
    EXPECT_EQ(computed, 1);
}

TEST(Merge, ShowsChangesThatACellKeepsToItself) {
    auto a = MakeCell(1), b = MakeCell(10);
    auto sum = Merge(a, b, Add);
    std::vector<int> heard;
    sum->ListenUpdates([&](int v) { heard.push_back(v); });
    // An inactive cell changes without telling. Reading the sum still gives 2 + 10 = 12, though
    // its listener has heard nothing.
    a->Active(false);
    a->value(2);
    EXPECT_EQ(sum->value(), 12);
    EXPECT_THAT(heard, ElementsAre());
    b->value(20);
    // The sum has already told 22 with the new value of a, so waking a up adds nothing.
    a->Active(true);
    EXPECT_THAT(heard, ElementsAre(22));
}

TEST(Merge, LeavesNothingOfAListenerThatOneOfItsCellsRefuses) {
    const auto level = MakeCell(1);
    const auto stream = std::make_shared<Stream<int>>();
    // The held cell takes one listener at a time, so the sum can serve 'a' but has to refuse 'b'.
    const auto sum = Merge(level, Hold(stream, 0), Add);
    std::string heard;
    sum->ListenUpdates([&] { heard += 'a'; });
    EXPECT_THROW(sum->ListenUpdates([&] { heard += 'b'; }), std::logic_error);
    // If 'b' had stayed connected to level after the refusal, it would be heard here too.
    level->value(2);
    EXPECT_EQ(heard, "a");
}

TEST(Merge, FollowsTheCellsOfObjectsAndDoesNotKeepThemAlive) {
    struct Door {
        explicit Door(char letter) : name(letter) {}
        char name;
        Cell<bool> isOpen;
    };
    std::vector<std::shared_ptr<Door>> doors{std::make_shared<Door>('a'), std::make_shared<Door>('b')};
    // Takes the doors and a pointer to their member: the merge listens to each isOpen, and the
    // function receives the doors themselves.
    auto open = Merge(doors, &Door::isOpen, [](const auto& all) {
        std::string names;
        for (const auto& door : all) {
            if (door->isOpen.value()) names += door->name;
        }
        return names;
    });
    std::string heard;
    open->Bind([&](const Engine::Text& names) { heard += names.str() + ','; });
    doors[1]->isOpen.value(true);
    doors[0]->isOpen.value(true);
    // Destroys door a, since the merge does not own it. The next line then means door b, and
    // closing it leaves no open door, so the last name list is empty. Had door a been kept, it
    // would be "a".
    doors.erase(doors.begin());
    doors[0]->isOpen.value(false);
    EXPECT_EQ(heard, ",b,ab,,");
}

TEST(ToCellOfCollection, TellsAllValuesAtAnyChange) {
    auto a = MakeCell(1), b = MakeCell(2);
    auto both = ToCellOfCollection(std::vector{a, b});
    std::vector<CellValues<int>> heard;
    both->ListenUpdates([&](const CellValues<int>& values) { heard.push_back(values); });
    a->value(3);
    b->value(4);
    ASSERT_EQ(heard.size(), 2);
    // The first entry was stored when b was still 2, but shows 4 because it reads the cells now.
    EXPECT_THAT(heard[0], ElementsAre(3, 4)) << "values are read when they are walked";

    struct Door {
        std::shared_ptr<Cell<int>> hp = MakeCell(5);
    };
    // Each door makes its own hp cell, so changing the second leaves the first at 5.
    const std::vector<Door> doors(2);
    auto ofDoors = ToCellOfCollection(doors, &Door::hp);
    ofDoors->ListenUpdates([&](const CellValues<int>& values) { heard.push_back(values); });
    doors[1].hp->value(4);
    ASSERT_EQ(heard.size(), 3);
    EXPECT_THAT(heard[2], ElementsAre(5, 4));
}
