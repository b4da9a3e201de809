/*
 * Checks that a call on an SDK is written down by name only while calls.isKept is set.
 */
#include "standin/sdk/Sdks.h"

#include <gmock/gmock.h>

namespace Standin {
namespace {

TEST(Sdks, KeepTheirCallsOnlyForTests) {
    Sdks sdks;
    sdks.facebook.Init();
    EXPECT_THAT(sdks.calls, testing::IsEmpty());

    sdks.calls.isKept = true;
    sdks.facebook.Init();
    EXPECT_THAT(sdks.calls, testing::ElementsAre("Facebook.Init"));
}

} // namespace
} // namespace Standin
