/*
 * Tests the gold and silver counters inside the running application. Each test starts it with a
 * player whose balance and admin flag are set, then changes the account, launches flying coins or
 * taps the tester buttons. Two amounts matter here: Gold() is what the bar holds, and shownGold()
 * is the number drawn in the label, which counts up to it with a delay.
 */
#include "app/common/resourcebar/UIReferenceResources.h"

#include "app/AppFixture.h"
#include "app/common/resourcebar/EffectManager.h"
#include "app/match/host/OfflineMultiplayer.h"
#include "engine/net/FaultyHttp.h"
#include "standin/backend/Player.h"

namespace GameCore::UI {
namespace {

struct UIReferenceResourcesTest : AppFixture {
    void StartWithGold(int gold, bool isAdmin = false) {
        Start([=](Standin::Player& player) {
            player.user.mutable_balance()->set_gold(gold);
            player.user.set_isadmin(isAdmin);
        });
    }
    // Throws if no gold label is shown or its text doesn't start with a number, which fails the
    // test.
    int shownGold() const { return std::stoi(ui.Texts("goldLabel").at(0)); }
    static bool areCoinsFlying() {
        return Effects::EffectManager::Instance()->State() == StateOfManager::Running;
    }
};

TEST_F(UIReferenceResourcesTest, CountsUpToANewAmount) {
    StartWithGold(0);
    EXPECT_EQ(shownGold(), 0);
    ChangeAccount([](Standin::Player& player) { player.AddGold(250); });
    // After 0.1 seconds the bar already holds 250 while the label is still on its way, strictly
    // between 0 and 250. After 0.7 seconds in all it must have arrived.
    ui.Wait(0.1);
    EXPECT_EQ(UIReferenceResources::Instance()->Gold(), 250);
    EXPECT_THAT(shownGold(), testing::AllOf(testing::Gt(0), testing::Lt(250)));
    ui.Wait(0.6);
    EXPECT_EQ(shownGold(), 250);
}

TEST_F(UIReferenceResourcesTest, FlyingCoinsCountARewardOnce) {
    StartWithGold(100);
    const auto bar = UIReferenceResources::Instance();
    const int silver = bar->Silver();
    int endings = 0;
    // The rewards take off before the account receives the same amounts, and the bar must then
    // stay at 100 until coins land. If both the flight and the account change counted, the end
    // would be 594 instead of 347.
    bar->FlyGold({}, 247, {}, [&] { ++endings; });
    bar->FlySilver({}, 3, 1.f, [&] { ++endings; });
    ChangeAccount([](Standin::Player& player) { player.AddGold(247), player.AddSilver(3); });
    EXPECT_EQ(bar->Gold(), 100);

    ui.WaitUntil([&] { return bar->Gold() != 100; });
    // One, two or three landed coins give 150, 200 or 250.
    EXPECT_THAT(bar->Gold(), testing::AnyOf(150, 200, 250)) << "coins of 50 may land in the same frame";
    EXPECT_EQ(bar->Silver(), silver);
    ExpectGoodLayout("coins");

    ui.WaitUntil([] { return !areCoinsFlying(); });
    EXPECT_EQ(endings, 2);
    EXPECT_EQ(bar->Gold(), 347);
    EXPECT_EQ(bar->Silver(), silver + 3);
    // Once the flight is over, changes of the account must reach the bar directly again.
    ChangeAccount([](Standin::Player& player) { player.AddGold(1); });
    EXPECT_EQ(bar->Gold(), 348);
}

TEST_F(UIReferenceResourcesTest, AnEmptyRewardEndsAtOnce) {
    StartWithGold(0);
    // There is no coin whose landing could end this flight, so it has to finish by itself within a
    // frame and leave SingleAccrualOfGold off.
    UIReferenceResources::Instance()->FlyGold({}, 0);
    ui.Frame();
    EXPECT_FALSE(areCoinsFlying());
    EXPECT_FALSE(UIReferenceResources::Instance()->SingleAccrualOfGold);
}

TEST_F(UIReferenceResourcesTest, TestersAddCurrencyAndForceAMap) {
    StartWithGold(0, true);
    ui.Tap("btnAddGold");
    // The label counts up, so the test polls for the 5 that one tap adds.
    ui.WaitUntil([&] { return shownGold() == 5; });
    DismissDialogs();
    // Each tap moves on to the next map in the order of the enum. The tap after the last one wraps
    // round to the random choice, for which mapDebug is 0.
    for (const auto map : EnumValues(Data::Maps::Map{})) {
        ui.Tap("adminChangeMap");
        EXPECT_THAT(ui.Texts("adminChangeMap"), testing::ElementsAre(ToText(map)));
    }
    ui.Tap("adminChangeMap");
    EXPECT_THAT(ui.Texts("adminChangeMap"), testing::ElementsAre("Random map"));
    EXPECT_EQ(OfflineMultiplayer::mapDebug, 0);
    ExpectGoodLayout("testers");
}

TEST_F(UIReferenceResourcesTest, TesterControlsAreHiddenAndInertInAReleaseBuild) {
    StartWithGold(0);
    EXPECT_FALSE(ui.IsShown("Testers"));
    // The panel is switched on by force, so that the taps test the buttons themselves and not just
    // their being hidden. The search must include inactive objects to find it.
    UIReferenceResources::Instance()->object()->FindNamed("Testers", Engine::Inactive::Include)->active(true);
    ui.Frame();
    for (const char* button : {"btnAddGold", "adminSkip10Min", "adminSkip30Min", "adminChangeMap"})
        ui.Tap(button);
    ui.Wait(0.5);
    for (const auto& request : http().requests)
        EXPECT_THAT(request.url, testing::Not(testing::HasSubstr("admin")));
    EXPECT_EQ(OfflineMultiplayer::mapDebug, 0);
}

} // namespace
} // namespace GameCore::UI
