#include "tools/Extensions.h"

#include "tools/EnumUtil.h"
#include "tools/StringUtil.h"

#include <array>
#include <gmock/gmock.h>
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
    EXPECT_EQ(pairs.size(), 6u);
    EXPECT_THAT(list, ElementsAre(1, 2, 3));

    const std::vector<std::shared_ptr<int>> none;
    EXPECT_EQ(Extensions::Random(none), nullptr);
    EXPECT_THAT(Extensions::Random(none, 2), IsEmpty());
    EXPECT_THAT(Extensions::Random(list, 0), IsEmpty());
    EXPECT_THROW(Extensions::Random(list, 4), std::invalid_argument);
}

TEST(Extensions, FirstMatchGivesTheElementOrNone) {
    const std::vector<std::shared_ptr<int>> list{
        std::make_shared<int>(1), std::make_shared<int>(2), std::make_shared<int>(3)};
    const auto above = [](int limit) { return [limit](const auto& number) { return *number > limit; }; };
    EXPECT_EQ(Extensions::FirstMatch(list, above(1)), list[1]);
    EXPECT_EQ(Extensions::FirstMatch(std::views::reverse(list), above(1)), list[2]);
    EXPECT_EQ(Extensions::FirstMatch(list, above(3)), nullptr);
}

enum class Depth { Surface = 3, Cave = 7, Unknown = -1 };
constexpr auto EnumValues(Depth) { return std::array{Depth::Unknown, Depth::Cave, Depth::Surface}; }

TEST(EnumUtil, OrdersValuesAsUnsignedNumbers) {
    EXPECT_THAT(EnumUtil::GetValues<Depth>(), ElementsAre(Depth::Surface, Depth::Cave, Depth::Unknown));
    EXPECT_THAT(EnumUtil::GetValues<Depth>(2), ElementsAre(Depth::Surface, Depth::Cave));
    EXPECT_THROW(EnumUtil::GetValues<Depth>(4), std::out_of_range);
}

TEST(StringUtil, DrawsUpperCaseLettersAndDigits) {
    const std::string text = StringUtil::RandomString(36 * Many);
    EXPECT_EQ(text.size(), 36u * Many);
    EXPECT_EQ(std::set<char>(text.begin(), text.end()).size(), 36u);
    EXPECT_EQ(text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"), text.npos);
}

} // namespace
} // namespace GameCore::Tools
