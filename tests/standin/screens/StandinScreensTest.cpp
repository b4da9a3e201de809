/*
 * Plays through ads and store purchases on substitute screens, tapping and waiting as a player
 * would. Each test starts the game through the fixture, opens an Ad or Purchase screen, ends it by
 * a button or the back key, and then looks at the callback, the profile, the gold or the game
 * state. Rewards are waited for, since they need not be there at the moment the screen closes.
 */
#include "standin/screens/StandinScreens.h"

#include "app/menus/shop/ShopFixture.h"
#include "app/menus/shop/StorePurchase.h"
#include "services/ads/AdsController.h"

namespace GameCore::UI {
namespace {

struct StandinScreensTest : ShopFixture {
    StandinScreensTest() { Standin::UseStandinScreens(sdks()); }

    /// The game shows its own standby screen before and after.
    void Open(std::string_view button, std::string_view screen) {
        // The wait comes before the tap because the standby screen of an ad or purchase just
        // closed may still be up.
        ui.Wait(2);
        Tap(button);
        ui.WaitFor(screen);
    }
};

TEST_F(StandinScreensTest, OnlyAnAdIsRewardedWhoseRingIsFull) {
    Start();
    Tap("playSurvivorButton");
    Tap("Consumable/button");
    const std::string watch = "GoldenLockpick/btnWatchAds";
    Open(watch, "Ad");
    EXPECT_TRUE(ui.IsShown("Ad/Ring"));
    ui.Wait(1);
    ExpectGoodLayout("standin-ad-1");
    Tap("Ad/Close");
    Open(watch, "Ad");
    ExpectGoodLayout("standin-ad-2");
    Back();
    EXPECT_FALSE(ui.IsShown("Ad"));
    EXPECT_TRUE(ui.IsShown("GoldenLockpick")) << "the back key is the ad's";
    // One check covers both early endings: the Close tap after a wait of 1 and the back key.
    EXPECT_FALSE(profile().GoldenLockpick().value());

    Open(watch, "Ad");
    ui.Wait(3);
    ExpectGoodLayout("standin-ad-3");
    Tap("Ad/Close");
    ui.WaitUntil([] { return profile().GoldenLockpick().value(); });
    EXPECT_FALSE(ui.IsShown("Ad"));
    Back();
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu) << "the back key is the game's again";
}

TEST_F(StandinScreensTest, AnAdWithoutARewardHasNoRing) {
    Start();
    bool isOver = false;
    ConnectionCollector connections;
    // All three callbacks are the same, so isOver tells that the ad has reported an end, but not
    // which one.
    const Callback<> goOn(connections, [&] { isOver = true; });
    AdsController::ShowInterstitial(AdsPlacement::MatchLose, goOn, goOn, goOn);
    ui.WaitFor("Ad");
    EXPECT_FALSE(ui.IsShown("Ad/Ring"));
    ExpectGoodLayout("standin-ad");
    Tap("Ad/Close");
    EXPECT_FALSE(ui.IsShown("Ad"));
    ui.WaitUntil([&] { return isOver; });
}

TEST_F(StandinScreensTest, OnlyAConfirmedPurchaseIsDelivered) {
    // With no gold at the start, any amount above 0 must come from the accepted purchase.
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

TEST_F(StandinScreensTest, APurchaseNamesTheProductAndItsPriceAsTheShopDoes) {
    StartWith(0);
    const struct {
        const char *product, *name, *price;
    } cases[] = {
        {"gold_100", "150 gold", "USD 0.99"}, // with the bonus for new buyers
        {"gold_7000", "21'000 gold", "USD 49.90"},
        {"premium_month", "30 days of premium", "USD 5.99"},
        {"offer_super", "Super offer", "USD 7.47"},
        {"offer_maniac", "Offer of the day", "USD 4.98"}};
    for (const auto& each : cases) {
        BuyInStore(each.product);
        ui.WaitFor("Purchase");
        EXPECT_THAT(ui.Texts("Purchase"), testing::IsSupersetOf({each.name, each.price}));
        // Refuses the purchase, so that the screen is gone before the next product is asked for.
        Back();
    }
}

} // namespace
} // namespace GameCore::UI
