#include "standin/screens/StandinScreens.h"

#include "app/menus/shop/ShopFixture.h"

namespace GameCore::UI {
namespace {

struct StandinScreensTest : ShopFixture {
    StandinScreensTest() { Standin::UseStandinScreens(sdks()); }

    /// The game shows its own standby screen before and after.
    void Open(std::string_view button, std::string_view screen) {
        ui.Wait(2);
        Tap(button);
        ui.WaitFor(screen);
    }
};

TEST_F(StandinScreensTest, OnlyAnAdThatIsWatchedToItsEndIsRewarded) {
    Start();
    Tap("playSurvivorButton");
    Tap("Consumable/button");
    const std::string watch = "GoldenLockpick/btnWatchAds";
    Open(watch, "Ad");
    ExpectGoodLayout("standin-ad");
    Tap("Ad/Close");
    Open(watch, "Ad");
    Back();
    EXPECT_FALSE(ui.IsShown("Ad"));
    EXPECT_TRUE(ui.IsShown("GoldenLockpick")) << "the back key is the ad's";
    EXPECT_FALSE(profile().GoldenLockpick().value());

    Open(watch, "Ad");
    Tap("Ad/Accept");
    ui.WaitUntil([] { return profile().GoldenLockpick().value(); });
    EXPECT_FALSE(ui.IsShown("Ad"));
    Back();
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu) << "the back key is the game's again";
}

TEST_F(StandinScreensTest, OnlyAConfirmedPurchaseIsDelivered) {
    StartWith(0);
    Tap("goldButton");
    const std::string buy = "goldPage/Pack1/btnBuy";
    Open(buy, "Purchase");
    ExpectGoodLayout("standin-purchase");
    Tap("Purchase/Close");
    Open(buy, "Purchase");
    Back();
    EXPECT_FALSE(ui.IsShown("Purchase"));
    EXPECT_EQ(StateMachine::State(), GameState::Shop);
    EXPECT_EQ(gold(), 0);

    Open(buy, "Purchase");
    Tap("Purchase/Accept");
    ui.WaitUntil([] { return gold() > 0; });
    EXPECT_FALSE(ui.IsShown("Purchase"));
}

} // namespace
} // namespace GameCore::UI
