#include "app/MatchFixture.h"
#include "app/common/flow/SettingsController.h"
#include "app/match/scene/LevelController.h"
#include "backend/profile/Profile.h"
#include "engine/core/text/Format.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <iostream>
#include <sstream>

namespace GameCore {
namespace {

using Data::Role;

/// The whole application without drawing. Bots also play for the local player, and all characters are of
/// level 1.
class LadderMatch final : public MatchFixture {
public:
    /// Plays against bots of a level. The number decides the map and the seed.
    LadderMatch(Role localRole, int opponentLevel, int number) {
        StartForMatches();
        Data::Profile& profile = Data::Profile::Current();
        profile.IsDynamicBotLevel = false;
        profile.OfflineBotLevelManiac = profile.OfflineBotLevelSurvivor = opponentLevel;
        SettingsController::controlType(ControlType::Touch); // a joystick at rest would stop the bot

        ui.frameSeconds = 0.04;
        EnterMatch(
            {.role = localRole,
             .map = Data::Maps::Map{1 + number % Data::Maps::Count},
             .botsOn = true,
             .skipCountdown = false,
             .seed = static_cast<std::uint64_t>(number)});
        me().Bot.value(true);
        while (!isOver() && minutes() < LongestMinutes) ui.Frame();
    }

    bool isOver() const { return level().noAlive()->value(); }
    int escapes() const { return level().escapedSurvivors()->value(); }
    float minutes() const { return level().timer.time.value() / 60; }

private:
    static constexpr float LongestMinutes = 20;

    void TestBody() override {}
};

// Only levels far apart differ in so few matches. For neighbours, see scripts/ladder.
TEST(BotLadder, GrowsHarder) {
    const auto escapes = [](Role localRole, int opponentLevel) {
        int sum = 0;
        for (int number = 1; number <= 10; ++number)
            sum += LadderMatch(localRole, opponentLevel, number).escapes();
        return sum;
    };
    const int fromMiddle = escapes(Role::Survivor, 6);
    EXPECT_GT(escapes(Role::Survivor, 1), fromMiddle);
    EXPECT_GT(fromMiddle, escapes(Role::Survivor, 9));
    EXPECT_LT(escapes(Role::Maniac, 1), escapes(Role::Maniac, 3));
}

/// Plays the one match that the environment variable LADDER describes, such as "Survivor 9 1", and prints its
/// result. scripts/ladder plays many at once.
TEST(BotLadder, PlaysOneMatch) {
    const char* const description = std::getenv("LADDER");
    std::istringstream words(description ? description : "Survivor 1 1");
    std::string role;
    int opponentLevel = 0, number = 0;
    words >> role >> opponentLevel >> number;
    const LadderMatch match(role == "Maniac" ? Role::Maniac : Role::Survivor, opponentLevel, number);
    std::cout
        << Engine::Format(
               "LADDER {0} {1} {2} {3} {4}", role, opponentLevel, number, match.escapes(), match.minutes())
        << std::endl;
    EXPECT_TRUE(match.isOver());
}

} // namespace
} // namespace GameCore
