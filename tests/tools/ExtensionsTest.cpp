/*
 * Checks small helpers for lists, pointers, enums and strings. Helpers that draw at random run
 * many times and their distinct results go into a set, whose size tells whether each possible
 * outcome came up. The disposal test shares one Lamp among several holders and counts its Dispose
 * calls, so that both the calls and the emptied pointers can be seen.
 */
#include "tools/Extensions.h"

#include "tools/EnumUtil.h"
#include "tools/StringUtil.h"

#include <array>
#include <gmock/gmock.h>
#include <map>
#include <memory>
#include <set>

namespace GameCore::Tools {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// So many draws that one of a few outcomes stays out less than once in the age of the universe.
constexpr int Many = 1000;

TEST(Extensions, ShuffleReachesEveryOrder) {
    std::set<std::vector<int>> orders;
    std::vector<int> list{1, 2, 3};
    for (int i = 0; i < Many; i++) {
        Extensions::Shuffle(list);
        orders.insert(list);
    }
    // Three elements have 3 * 2 * 1 = 6 orders. The list is not reset between shuffles, so each
    // starts from the last result.
    EXPECT_EQ(orders.size(), 6u);
}

TEST(Extensions, RandomPicksAnyElements) {
    const std::vector<int> list{1, 2, 3};
    std::set<int> single;
    std::set<std::vector<int>> pairs;
    for (int i = 0; i < Many; i++) {
        single.insert(Extensions::Random(list));
        pairs.insert(Extensions::Random(list, 2));
    }
    EXPECT_THAT(single, ElementsAre(1, 2, 3));
    // Six means ordered pairs without repeats, 3 * 2: pairs that ignore order would give 3, and
    // drawing an element twice would give 9.
    EXPECT_EQ(pairs.size(), 6u);
    EXPECT_THAT(list, ElementsAre(1, 2, 3));

    const std::vector<std::shared_ptr<int>> none;
    EXPECT_EQ(Extensions::Random(none), nullptr);
    EXPECT_THAT(Extensions::Random(none, 2), IsEmpty());
    EXPECT_THAT(Extensions::Random(list, 0), IsEmpty());
    // Asking for more elements than there are is an error here, whereas TakeLast gives the whole
    // list.
    EXPECT_THROW(Extensions::Random(list, 4), std::invalid_argument);
}

TEST(Extensions, MatchesFromBothEnds) {
    const std::vector<std::shared_ptr<int>> list{
        std::make_shared<int>(1), std::make_shared<int>(2), std::make_shared<int>(3)};
    const auto above = [](int limit) { return [limit](const auto& number) { return *number > limit; }; };
    EXPECT_EQ(Extensions::FirstMatch(list, above(1)), list[1]);
    EXPECT_EQ(Extensions::LastMatch(list, above(1)), list[2]);
    EXPECT_EQ(Extensions::FirstMatch(list, above(3)), nullptr);
    EXPECT_EQ(Extensions::LastMatch(list, above(3)), nullptr);
    EXPECT_EQ(Extensions::FirstMatch(list), list[0]);
    EXPECT_EQ(Extensions::LastMatch(list), list[2]);
    // With nothing to match the result is a value-initialized element: 0 for int, null for a
    // pointer.
    EXPECT_EQ(Extensions::LastMatch(std::vector<int>()), 0);
}

TEST(Extensions, TakesAndConvertsElementsInOrder) {
    const std::vector<int> list{1, 2, 3};
    EXPECT_THAT(Extensions::TakeLast(list, 2), ElementsAre(2, 3));
    EXPECT_THAT(Extensions::TakeLast(list, 5), ElementsAre(1, 2, 3));
    EXPECT_THAT(Extensions::TakeLast(list, 0), IsEmpty());
    const auto texts = Extensions::ConvertAll(list, [](int number) { return std::to_string(number); });
    EXPECT_THAT(texts, ElementsAre("1", "2", "3"));
    std::string joined;
    Extensions::ForEach(texts, [&](const std::string& text) { joined += text; });
    EXPECT_EQ(joined, "123");
}

struct Lamp {
    void Dispose() {
        // Throws before counting, so a failed disposal leaves the number as it was.
        if (isBroken) throw std::runtime_error("broken");
        ++disposed;
    }
    bool isBroken = false;
    int disposed = 0;
};

TEST(Extensions, DisposesWhatAPointerHoldsAndEmptiesIt) {
    const auto lamp = std::make_shared<Lamp>();
    auto single = lamp;
    // Holds the same lamp twice, so disposing the list counts 2.
    auto list = std::make_shared<std::vector<std::shared_ptr<Lamp>>>(2, lamp);
    auto byName = std::make_shared<std::map<std::string, std::shared_ptr<Lamp>>>();
    byName->emplace("hall", lamp);
    const auto keptList = list;

    lamp->isBroken = true;
    EXPECT_THROW(Extensions::ClearAndDisposeSafe(list), std::runtime_error);
    // After a failed disposal the caller still has the list with both elements, and can try again.
    EXPECT_EQ(list, keptList);
    EXPECT_EQ(list->size(), 2u);
    lamp->isBroken = false;

    for (int i = 0; i < 2; ++i) { // the second time they are null
        Extensions::DisposeSafe(single);
        Extensions::ClearAndDisposeSafe(list);
        Extensions::ClearAndDisposeSafe(byName);
        // The first round counts 1 for single, 2 for list and 1 for byName; the second adds
        // nothing.
        EXPECT_EQ(lamp->disposed, 4);
        EXPECT_FALSE(single || list || byName);
    }
    // The vector itself was emptied, not just the caller's pointer to it, so other holders see the
    // change.
    EXPECT_THAT(*keptList, IsEmpty());

    keptList->push_back(lamp);
    list = keptList;
    // ClearSafe empties and lets go like ClearAndDisposeSafe but disposes nothing, so the count
    // stays at 4.
    Extensions::ClearSafe(list);
    EXPECT_EQ(list, nullptr);
    EXPECT_THAT(*keptList, IsEmpty());
    EXPECT_EQ(lamp->disposed, 4);
}

enum class Depth { Surface = 3, Cave = 7, Unknown = -1 };
// Lists the values in another order than the test expects, which shows that GetValues sorts them.
constexpr auto EnumValues(Depth) { return std::array{Depth::Unknown, Depth::Cave, Depth::Surface}; }

TEST(EnumUtil, OrdersValuesAsUnsignedNumbers) {
    // Read as unsigned, -1 is the largest number, so Unknown comes after 3 and 7.
    EXPECT_THAT(EnumUtil::GetValues<Depth>(), ElementsAre(Depth::Surface, Depth::Cave, Depth::Unknown));
    EXPECT_THAT(EnumUtil::GetValues<Depth>(2), ElementsAre(Depth::Surface, Depth::Cave));
    EXPECT_THROW(EnumUtil::GetValues<Depth>(4), std::out_of_range);
}

TEST(StringUtil, DrawsUpperCaseLettersAndDigits) {
    const std::string text = StringUtil::RandomString(36 * Many);
    EXPECT_EQ(text.size(), 36u * Many);
    // Each of the 26 letters and 10 digits is due about 1000 times, so a missing one means that it
    // cannot be drawn.
    EXPECT_EQ(std::set<char>(text.begin(), text.end()).size(), 36u);
    EXPECT_EQ(text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"), text.npos);
}

} // namespace
} // namespace GameCore::Tools
