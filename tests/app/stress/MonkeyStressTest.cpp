/*
 * Lets the monkey play in rounds and checks after each that the main menu and a match can still be
 * reached. PlayRounds starts the application once and keeps it for all rounds, so trouble from one
 * round carries over into the next. The second test adds random network faults during play, then
 * removes them and compares the numbers on the screen with the account that the backend holds.
 */
#include "app/stress/StressFixture.h"
#include "engine/core/Pick.h"
#include "engine/net/FaultyHttp.h"
#include "standin/backend/Player.h"

#include <array>

namespace GameCore {
namespace {

using Fault = Engine::FaultyHttp::Fault;

class MonkeyStressTest : public StressFixture {
protected:
    /// Looks for a dead end after each round of play. Every second round begins in a match.
    void PlayRounds(const std::function<void(int frames)>& play) {
        const int rounds = isLong ? 20 : 2;
        StartWithAnyAccount();
        // Stops after the first failure, as later rounds would only report its consequences.
        for (int round = 1; round <= rounds && !HasFailure(); ++round) {
            SCOPED_TRACE("Round " + std::to_string(round));
            play(isLong ? 10'000 : 500);
            ReachMainMenu();
            ReachMatch();
            // After an odd round the match stays open, so the next, even round begins in it. After
            // an even one the following round begins in the main menu.
            if (round % 2 == 0) ReachMainMenu();
        }
    }

    Fault AnyFault() {
        // Nine requests in ten go through. The rest share five faults evenly, so each kind hits
        // about one request in fifty.
        if (random.Next(10) != 0) return {};
        const std::array faults{
            Fault::Refuse(),
            Fault::Delay(static_cast<float>(random.NextDouble() * 30)),
            Fault::CutOff(),
            Fault::Reply(502, "<html>Bad Gateway</html>"),
            Fault::LoseAnswer(504)};
        return Engine::Pick(random, faults);
    }

    void ExpectTheScreenToShowTheAccount() {
        // Both roles are needed, since the item screen shows the stock of the role through which
        // it was entered.
        for (const bool forManiac : {false, true}) {
            ReachMainMenu();
            TapPatiently(forManiac ? "playManiacButton" : "playSurvivorButton");
            TapPatiently("btnItems");
            ui.Wait(5);
            InspectAccount([&](const Standin::Player& player) {
                const auto& user = player.user;
                ExpectShown("goldLabel", user.balance().gold());
                ExpectShown("silverLable", user.balance().silver());
                forManiac ? ExpectStock(user.itemsmaniac()) : ExpectStock(user.itemssurvivor());
            });
        }
    }

private:
    void ExpectShown(const std::string& path, int number) const {
        EXPECT_THAT(ui.Texts(path), testing::ElementsAre(std::to_string(number))) << path;
    }

    void ExpectStock(const auto& stacks) const {
        for (int slot = 1; slot <= 12; ++slot) {
            // The slots count from 1 and the widgets from 0: slot 1 is shown by
            // InventoryElement_0, slot 12 by InventoryElement_11.
            const std::string place = "InventoryElement_" + std::to_string(slot - 1);
            const auto* const stack = Messages::Find(stacks, slot);
            // A missing stack and one with a count of zero must look the same: no text, not a "0".
            if (stack && stack->value().count() > 0)
                ExpectShown(place, stack->value().count());
            else
                EXPECT_THAT(ui.Texts(place), testing::IsEmpty()) << place;
        }
    }
};

TEST_F(MonkeyStressTest, NothingCrashesThrowsOrLeadsToADeadEnd) {
    PlayRounds([this](int frames) { PlayAtRandom(frames); });
}

TEST_F(MonkeyStressTest, AfterABadNetworkTheScreenShowsTheAccount) {
    // How failed requests are reported.
    tolerated.insert(
        tolerated.end(),
        {"<color=red>/",
         "Request TimeOut",
         "Timeout creating offline game",
         " error: ",
         " innerErrror: ",
         " bytes are no ",
         "A bad response with status ",
         "[Domain checker] Error fetching"});
    PlayRounds([this](int frames) {
        http().script = [this](const Engine::HttpRequest&) { return AnyFault(); };
        PlayAtRandom(frames);
        // The way through the menus below makes requests too, and has to work without faults.
        http().script = {};
        ExpectTheScreenToShowTheAccount();
    });
}

} // namespace
} // namespace GameCore
