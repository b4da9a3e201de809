/*
 * Checks that late listeners hear a change after an ordinary one, even one added last: b1 on
 * binding, then the space, b2 and l2.
 */
#include "reactive/operators/LateBind.h"

#include "reactive/cells/Cell.h"

#include <gtest/gtest.h>
#include <string>

using namespace Quillmoss;

TEST(LateBind, HearsOfChangesAfterTheOthers) {
    Cell<int> level(1);
    std::string heard;
    LateBind(level, [&](int v) { heard += 'b' + std::to_string(v); });
    LateListenUpdates(level, [&](int v) { heard += 'l' + std::to_string(v); });
    level.ListenUpdates([&] { heard += ' '; });
    level.value(2);
    EXPECT_EQ(heard, "b1 b2l2");
}
