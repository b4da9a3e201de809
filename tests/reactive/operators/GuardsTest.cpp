/*
 * Checks cells that replace an unwanted value: one that fails a test, an absent text, or a flag to
 * be reversed. An empty text is present and is shown as it is, without the fallback.
 */
#include "reactive/operators/Guards.h"

#include "reactive/cells/Cell.h"

#include <gtest/gtest.h>

using namespace Quillmoss;

TEST(Guards, PutAnotherValueInPlace) {
    Cell<int> level(1);
    Cell<Engine::Text> name;
    Cell<bool> flag;
    const auto high = FaceControl(
        level, [](int l) { return l > 3; }, -1);
    const auto shown = NotNull(name, "nobody");
    const auto opposite = Not(flag);
    EXPECT_EQ(high->value(), -1);
    EXPECT_EQ(shown->value(), "nobody");
    EXPECT_TRUE(opposite->value());
    level.value(4);
    name.value("");
    flag.value(true);
    EXPECT_EQ(high->value(), 4);
    EXPECT_EQ(shown->value(), "");
    EXPECT_FALSE(opposite->value());
}
