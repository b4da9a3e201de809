/*
 * Checks the clock that follows the server's time, the conversions between timestamps and dates,
 * and rounding to half an hour. ManualTime stands in for the real clock, so the tests decide what
 * time it is and how far each frame moves it.
 */
#include "app/common/text/TimeTools.h"

#include "engine/core/time/ManualTime.h"
#include "engine/scene/Stage.h"
#include "services/common/Texts.h"

#include <gtest/gtest.h>

namespace GameCore {
namespace {

using Texts::CookDateTimeString;

TEST(TimeTools, CountsTheServersTimeByFrames) {
    Engine::ManualTime time;
    Engine::Stage stage;
    stage.root()->Create("Time")->Add<TimeTools>();
    TimeTools::ServerTime = 1'700'000'000;
    // Ten frames of 0.25 seconds make 2.5, of which two whole seconds count. The fractions have to
    // be carried from frame to frame, as each one alone would be cut to zero.
    for (int frame = 0; frame < 10; ++frame) {
        time.Advance(0.25);
        stage.Step();
    }
    EXPECT_EQ(TimeTools::ServerTime, 1'700'000'002);
    EXPECT_EQ(CookDateTimeString(TimeTools::ServerDateTime()), "2023-11-14 22:13:22");
}

TEST(TimeTools, ConvertsTimestampsAndLocalTimes) {
    Engine::ManualTime time;
    // The 999 milliseconds must be cut off, not rounded up to the next second.
    time.SetUtc(Engine::UtcTime(std::chrono::milliseconds(1'700'000'000'999)));
    time.SetLocalOffset(std::chrono::hours(3));
    EXPECT_EQ(TimeTools::CurrentTimeInSeconds(), 1'700'000'000);
    EXPECT_EQ(TimeTools::GetTimestampFromDateTime(TimeTools::GetDateTimeFromTimestamp(-5)), -5);

    // The timestamp below is 10 seconds after the server's present. Local time is 22:13:20 UTC, so
    // the moment falls at 22:13:30, or 01:13:30 on the next day with the offset of 3 hours.
    TimeTools::ServerTime = 1'700'000'060; // a minute ahead
    EXPECT_EQ(
        CookDateTimeString(TimeTools::GetLocalTimeFromServerTimestamp(1'700'000'070)), "2023-11-15 01:13:30");
}

TEST(TimeTools, RoundsToHalfAnHour) {
    // Minutes 15 and 45 already round up, the second before them still rounds down, and the last
    // row carries over into the next day.
    const std::pair<std::string, std::string> cases[] = {
        {"2024-03-05 10:14:59", "2024-03-05 10:00:00"},
        {"2024-03-05 10:15:00", "2024-03-05 10:30:00"},
        {"2024-03-05 10:44:59", "2024-03-05 10:30:00"},
        {"2024-03-05 23:45:00", "2024-03-06 00:00:00"},
    };
    for (const auto& [time, rounded] : cases) {
        const auto result = TimeTools::RoundOffDateTimeMinutes(Texts::ParseDateTime(time).value());
        EXPECT_EQ(CookDateTimeString(result), rounded);
    }
}

} // namespace
} // namespace GameCore
