#include "simulation/world/ValueValidationData.h"

#include "engine/core/time/ManualTime.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(ValueValidationData, OffersTheGreatestValueThatHasNotExpired) {
    Engine::ManualTime time;
    Tools::GameTimer timer;
    ValueValidationData<int> values(timer);
    values.SetValue(5, 9000);
    values.SetValue(3, 2000);
    values.SetValue(5, 1000);

    for (const int expected : {5, 3, 0}) {
        EXPECT_EQ(values.Max(), expected);
        time.Advance(1);
        timer.Tick();
    }
}

} // namespace
} // namespace GameCore::Data
