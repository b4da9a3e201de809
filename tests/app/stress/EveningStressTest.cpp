/*
 * Plays match after match in one process and watches its resident memory. PlayMatch alternates the
 * roles, moves through the maps and draws frames while bots play, then returns to the main menu,
 * so that the measurements are taken at comparable moments. The test compares the last measurement
 * with an early one, unless the address sanitizer distorts the numbers.
 */
#include "app/match/scene/LevelController.h"
#include "app/stress/StressFixture.h"
#include "engine/net/FaultyHttp.h"
#include "engine/platform/Display.h"
#include "engine/platform/Renderer.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/players/PlayerObject.h"
#include "standin/sdk/Sdks.h"

#include <fstream>
#include <iostream>
#include <unistd.h>

namespace GameCore {
namespace {

#ifdef __SANITIZE_ADDRESS__
constexpr bool MemoryIsTheGames = false; // the sanitizer holds back freed blocks, and reports leaks itself
#else
constexpr bool MemoryIsTheGames = true;
#endif

// The first two fields of statm are the total and the resident size in pages. With pages of 4,096
// bytes, 50,000 resident pages give 204.8 MB.
double ResidentMegabytes() {
    long allPages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> allPages >> residentPages;
    return static_cast<double>(residentPages * sysconf(_SC_PAGESIZE)) / 1e6;
}

class EveningStressTest : public StressFixture {
protected:
    EveningStressTest() { sdks().calls.isKept = false; }

    /// Takes the maps and the roles in turn. The bots' logic plays for the local player too.
    void PlayMatch(int number) {
        // Odd numbers play the survivor, even ones the maniac. The map's number runs from 1 to
        // Count, and with seed 1 the seventh match gets seed 107.
        const bool asManiac = number % 2 == 0;
        EnterMatch(
            {.role = asManiac ? Data::Role::Maniac : Data::Role::Survivor,
             .map = Data::Maps::Map{1 + number % Data::Maps::Count},
             .botsOn = true,
             .skipCountdown = isLong,
             .seed = seed * 100 + static_cast<std::uint64_t>(number)});
        me().playerData()->aiRole = asManiac ? Data::AIRole::Maniac : Data::AIRole::Engineer;
        me().playerAI->Start();

        // The short run makes a single pass of two seconds. The long one ends after twenty
        // minutes, or earlier when the level is gone.
        const double longestSeconds = isLong ? 20 * 60 : 2;
        for (double played = 0; played < longestSeconds && LevelController::me(); played += 2) {
            ui.Wait(2);
            renderer.Draw(display.size());
        }
        ReachMainMenu();
        renderer.Draw(display.size());
    }

    /// Without what only the test keeps.
    double GameMegabytes() {
        http().requests.clear();
        return ResidentMegabytes();
    }

private:
    const Engine::Display display{Engine::PixelSize{1280, 720}};
    Engine::Renderer renderer;
};

TEST_F(EveningStressTest, MemoryStopsGrowingOnceEveryMapHasBeenPlayed) {
    const int matches = isLong ? 30 : MemoryIsTheGames ? 9 : 2;
    std::vector<double> megabytes;
    for (int match = 1; match <= matches; ++match) {
        PlayMatch(match);
        megabytes.push_back(GameMegabytes());
        std::cout << "After match " << match << ": " << megabytes.back() << " MB" << std::endl;
    }
    if (!MemoryIsTheGames) return;
    // Index 2 is the third match, the baseline. If 200 MB were in use then, up to 210 would pass
    // at the end.
    EXPECT_LE(megabytes.back(), megabytes.at(2) * 1.05);
    EXPECT_LT(megabytes.back(), 400);
}

} // namespace
} // namespace GameCore
