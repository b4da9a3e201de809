/*
 * Checks a list that tells of its changes through two streams, one for updates and one for added
 * items. A table runs each operation on the list 1, 2, 3, 2 and compares both the items left and a
 * record of what was sent. The update comes first, when the list has its final size, and the added
 * items follow one by one. Listeners may destroy the list, and items may look at it while they are
 * being destroyed.
 */
#include "reactive/cells/CellList.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;

TEST(CellList, TellsOfEveryCallThatMayChangeItAndOfWhatIsAdded) {
    using List = CellList<int>;
    const auto isEven = [](int v) { return v % 2 == 0; };
    const struct {
        const char* name;
        std::function<void(List&)> change;
        std::vector<int> left;
        std::string heard; ///< the size at each update, and what was added
    } cases[] = {
        {"Add", [](List& l) { l.Add(5); }, {1, 2, 3, 2, 5}, "[5]+5"},
        {"AddRange",
         [](List& l) {
             // One update for the whole call, sent when both items are in, and then each of them:
             // "[6]+5+6".
             l.AddRange({5, 6});
         },
         {1, 2, 3, 2, 5, 6},
         "[6]+5+6"},
        {"AddRange of none", [](List& l) { l.AddRange({}); }, {1, 2, 3, 2}, "[4]"},
        {"Insert", [](List& l) { l.Insert(1, 5); }, {1, 5, 2, 3, 2}, "[5]"},
        {"InsertRange at the end",
         [](List& l) {
             // An index equal to the size is allowed when inserting and means the end.
             l.InsertRange(4, {5, 6});
         },
         {1, 2, 3, 2, 5, 6},
         "[6]"},
        {"Remove", [](List& l) { l.Remove(2); }, {1, 3, 2}, "[3]"},
        {"Remove what isn't there", [](List& l) { l.Remove(7); }, {1, 2, 3, 2}, "[4]"},
        {"RemoveAt", [](List& l) { l.RemoveAt(3); }, {1, 2, 3}, "[3]"},
        {"RemoveRange", [](List& l) { l.RemoveRange(1, 2); }, {1, 2}, "[2]"},
        {"RemoveAll", [&](List& l) { EXPECT_EQ(l.RemoveAll(isEven), 2u); }, {1, 3}, "[2]"},
        {"Clear", [](List& l) { l.Clear(); }, {}, "[0]"},
        {"a new value in its place", [](List& l) { l[1] = 5; }, {1, 5, 3, 2}, ""},
        {"an index outside",
         [](List& l) {
             // With four items, index 4 is too high for reading and removing, but inserting allows
             // it and fails from 5 on. The range from 3 with 2 items would end at 5, and a
             // negative count is refused. None of these may change the list or send anything.
             EXPECT_THROW(l[4], std::out_of_range);
             EXPECT_THROW(l.Insert(5, 0), std::out_of_range);
             EXPECT_THROW(l.RemoveAt(4), std::out_of_range);
             EXPECT_THROW(l.RemoveRange(3, 2), std::out_of_range);
             EXPECT_THROW(l.RemoveRange(1, -1), std::out_of_range);
         },
         {1, 2, 3, 2},
         ""},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        List list;
        // Filled before anyone listens, so that the record holds just the change under test.
        list.AddRange({1, 2, 3, 2});
        std::string heard;
        // Listened to before the updates, yet heard after them: the order comes from the list and
        // not from the order of subscribing.
        list.addStream.Listen([&](int v) { heard += "+" + std::to_string(v); });
        list.updateStream.Listen([&] { heard += "[" + std::to_string(list.size()) + "]"; });
        c.change(list);
        EXPECT_EQ(std::vector(list.begin(), list.end()), c.left);
        EXPECT_EQ(heard, c.heard);
    }
}

TEST(CellList, MayBeDestroyedByThoseWhoHearOfIt) {
    for (const bool byUpdate : {true, false}) {
        // An optional lets a listener destroy the list in place, in the middle of its own call.
        std::optional<CellList<int>> list(std::in_place);
        int added = 0;
        list->addStream.Listen([&] {
            ++added;
            list.reset();
        });
        if (byUpdate) list->updateStream.Listen([&] { list.reset(); });
        list->AddRange({1, 2});
        // Destroyed by the update, the list sends no items. Destroyed by the first item, it must
        // not go on to the second.
        EXPECT_EQ(added, byUpdate ? 0 : 1);
    }
}

TEST(CellList, HasRemovedWhatItemsTakeWithThem) {
    struct Leaver {
        // Looks at the list while the item is being destroyed. The item must already be out of it
        // by then, or the size would be one too high.
        ~Leaver() { sizes.push_back(list.size()); }
        CellList<std::shared_ptr<Leaver>>& list;
        std::vector<std::size_t>& sizes;
    };
    std::vector<std::size_t> sizes;
    CellList<std::shared_ptr<Leaver>> list;
    for (int i = 0; i < 4; ++i) list.Add(std::shared_ptr<Leaver>(new Leaver{list, sizes}));
    list.RemoveAt(1);
    // The condition reads the list while RemoveAll is at work, so the first item has to stay in
    // place until all items have been tested. One item matches, and it sees a size of 2.
    list.RemoveAll([&](const auto& item) { return item == list[0]; });
    // Both remaining items see an empty list, not one that shrinks step by step.
    list.Clear();
    EXPECT_THAT(sizes, ::testing::ElementsAre(3, 2, 0, 0));
}
