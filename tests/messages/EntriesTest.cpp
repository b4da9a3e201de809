#include "messages/Entries.h"

#include "messages/events.pb.h"

#include <gmock/gmock.h>

namespace Messages {
namespace {

using testing::ElementsAre;
using testing::Pair;

auto Listed(const Events::GameInstanceUpdateInfo& update) {
    std::vector<std::pair<int, std::string>> entries;
    for (const auto& entry : update.data()) entries.emplace_back(entry.key(), entry.value());
    return entries;
}

TEST(Entries, KeepTheirOrderAndEachKeyOnce) {
    Events::GameInstanceUpdateInfo update;
    auto& data = *update.mutable_data();
    Add(data, 7, "seven");
    Add(data, 0, "");
    Add(data, 3, "three");
    Set(data, 0, "zero");
    EXPECT_THROW(Add(data, 7, "again"), std::logic_error);

    EXPECT_THAT(Listed(update), ElementsAre(Pair(7, "seven"), Pair(0, "zero"), Pair(3, "three")));
    ASSERT_TRUE(Find(data, 3));
    EXPECT_EQ(Find(data, 3)->value(), "three");
    EXPECT_FALSE(Find(data, 4));
}

} // namespace
} // namespace Messages
