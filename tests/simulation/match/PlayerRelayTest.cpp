#include "simulation/match/PlayerRelay.h"

#include "simulation/TestMatch.h"
#include "simulation/players/PlayerObject.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

TEST(PlayerRelay, ShowsEmotionsAtOnceAndCallsAConnectionBadFrom300Milliseconds) {
    const Testing::TestMatch match;
    Multiplayer::PlayerRelay& relay = *match.me().playerRelay;
    std::int32_t shown = 0;
    match.me().emotionStream.Listen([&](std::int32_t emotion) { shown = emotion; }).AddTo(match.me().tails);
    relay.AddEmotionInput(3);
    EXPECT_EQ(shown, 3);

    relay.RTT.value(299);
    EXPECT_FALSE(relay.badConnection->value());
    relay.RTT.value(300);
    EXPECT_TRUE(relay.badConnection->value());
}

} // namespace
} // namespace GameCore::Common::Game
