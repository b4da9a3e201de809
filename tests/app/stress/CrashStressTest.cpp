/*
 * Checks that the stored state survives a sudden death of the process and damaged files. The
 * constructor shuts the application down, so that each test decides itself when a process starts.
 * One test plays in a child process until a signal kills it, then starts again here and compares
 * the account's id. The other spoils the stored files between two starts and expects the main menu
 * each time.
 */
#include "app/common/flow/StateMachine.h"
#include "app/stress/StressFixture.h"
#include "backend/profile/Profile.h"
#include "engine/core/Files.h"
#include "standin/backend/Player.h"

#include <array>
#include <chrono>
#include <csignal>
#include <thread>

namespace GameCore {
namespace {

using RealClock = std::chrono::steady_clock;

class CrashStressTest : public StressFixture {
protected:
    CrashStressTest() { ShutDown(); }

    /// Kills in real time, so that it also hits the middle of a write or of the backend's transaction.
    void PlayUntilKilled(RealClock::duration lifetime) {
        // The loop below has no end of its own. SIGKILL can't be caught, so no destructor or flush
        // runs in the dying process.
        const std::jthread killer([lifetime] {
            std::this_thread::sleep_for(lifetime);
            std::raise(SIGKILL);
        });
        Launch();
        while (true) PlayAtRandom(1'000);
    }

    /// Runs the start-up as a new process would, and returns the account's id.
    std::int64_t StartAndShutDown(const AccountChange& prepare = {}) {
        Start(prepare);
        EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
        const std::int64_t account = Data::Profile::Current().UserId().value();
        ShutDown();
        return account;
    }

    std::string Damaged(std::string content) {
        const auto anyPlace = [&] {
            return static_cast<std::size_t>(random.Next(static_cast<int>(content.size())));
        };
        switch (random.Next(4)) {
        case 0:
            return "";
        case 1:
            return content.substr(0, anyPlace());
        case 2:
            // Keeps the length but loses the content, so a check of the size alone wouldn't
            // notice.
            return std::string(content.size(), '\0');
        default:
            for (char& byte : content) byte = static_cast<char>(random.Next(256));
            return content;
        }
    }
};

TEST_F(CrashStressTest, AfterAKillTheNextStartFindsTheSameAccount) {
    const auto before = RealClock::now();
    const std::int64_t account = StartAndShutDown([](Standin::Player& player) { player.AddGold(20'000); });
    // Includes the shutdown. It serves as the unit for the lifetimes below: a draw of 50 kills
    // after half of it, a draw of 250 after two and a half times as long.
    const auto startUp = RealClock::now() - before;

    for (int kill = 0; kill < (isLong ? 40 : 2); ++kill) {
        // Every second kill is aimed at the start-up.
        const auto lifetime = startUp * random.Next(kill % 2 == 0 ? 100 : isLong ? 2'000 : 300) / 100;
        // The play happens in a child process. Its memory is lost with it, so the start below sees
        // just what had been stored.
        ASSERT_EXIT(PlayUntilKilled(lifetime), testing::KilledBySignal(SIGKILL), "");
        ASSERT_EQ(StartAndShutDown(), account) << "after kill " << kill;
    }
}

TEST_F(CrashStressTest, WithDamagedFilesTheNextStartReachesTheMainMenu) {
    const std::array files{"preferences.json", "device-id", "Config.bytes", "Revenue", "RetentionRevenue"};
    tolerated = {"The preferences in ", "Reading the cached configuration"};
    StartAndShutDown();

    for (int round = 0; round < (isLong ? 40 : 2); ++round) {
        for (const char* const name : files) {
            const auto file = Engine::Files::persistentFolder() / name;
            const std::string content = Engine::Files::Read(file).value_or(R"([{"Id":1}])");
            // The first round damages all the files together, the later ones about half of them,
            // which also mixes damaged with intact files.
            if (round == 0 || random.Next(2) == 0) Engine::Files::Replace(file, Damaged(content));
        }
        StartAndShutDown();
    }
}

} // namespace
} // namespace GameCore
