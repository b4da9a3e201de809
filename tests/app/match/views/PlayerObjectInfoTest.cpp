/*
 * Checks the name and value texts that a PlayerObjectInfo makes of int, float and bool cells.
 */
#include "app/match/views/PlayerObjectInfo.h"

#include "config/DevelopmentConfig.h"
#include "reactive/cells/Cell.h"

#include <gtest/gtest.h>

namespace GameCore {
namespace {

TEST(PlayerObjectInfoTest, ListsTheCurrentValuesInTheOrderOfTheirAddition) {
    const Data::DevelopmentConfig config;
    Cell<int> wounds{1};
    Cell<float> speed{4.5f};
    Cell<bool> hidden{false};
    PlayerObjectInfo info;
    info.AddIntProperty(wounds, "wounds", "Maniac ");
    info.AddFloatProperty(speed, Data::CharacterPropertyEnum::speed, "");
    info.AddBoolProperty(hidden, "hidden", "is ");
    // Changed after the cells were added: the expected 2 and True prove that the texts follow the
    // cells.
    wounds.value(2);
    hidden.value(true);

    const std::pair<const char*, const char*> expected[] = {
        {"Maniac wounds", "2"}, {"speed", "4.5"}, {"is hidden", "True"}};
    // A differing size must stop the test, as the loop indexes expected by it.
    ASSERT_EQ(info.Properties.size(), std::size(expected));
    for (std::size_t i = 0; i < info.Properties.size(); ++i) {
        EXPECT_EQ(info.Properties[i].Name, expected[i].first);
        EXPECT_EQ(info.Properties[i].Value, expected[i].second);
    }
}

} // namespace
} // namespace GameCore
