#include "app/menus/shop/UIShop.h"

#include "app/common/flow/SignIn.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/shop/ShopFixture.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/SoundJournal.h"

#include <tuple>

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::StartsWith;

struct UIShopTest : ShopFixture {
    void BuyPremium() {
        Tap("premiumButton");
        ui.Tap("premiumPage/_buyButton");
        ui.WaitFor("PremiumRewardTile");
    }
};

TEST_F(UIShopTest, OpensOnTheFolderAskedForAndReturnsToWhereItWasEntered) {
    Start();
    const std::pair<const char*, const char*> cases[] = {
        {"goldButton", "goldPage"}, {"silverButton", "silverPage"}, {"premiumButton", "premiumPage"}};
    for (const auto& [button, page] : cases) {
        Tap(button);
        EXPECT_EQ(StateMachine::State(), GameState::Shop) << button;
        for (const auto& other : cases) EXPECT_EQ(ui.IsShown(other.second), other.second == page) << button;
        Tap("Shop/btnBack");
        EXPECT_EQ(StateMachine::State(), GameState::MainMenu) << button;
    }

    UIShop::instance()->OpenSpecialOfferFolderForce();
    EXPECT_TRUE(ui.IsShown("offersPage"));
    ui.PressBack();
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);

    Tap("playSurvivorButton");
    Tap("goldButton");
    Tap("silverButton");
    ui.PressBack();
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
}

TEST_F(UIShopTest, EveryFolderFitsEveryScreenForANewAccount) {
    Start();
    Tap("silverButton");
    for (const std::string tab : {"folderGold", "folderSilver", "folderspecialOffer", "folderPremium"}) {
        Engine::SoundJournal sounds;
        Tap(tab);
        EXPECT_THAT(sounds.Take(), ElementsAre("menu_click")) << tab;
        ExpectGoodLayout("shop-" + tab);
    }
}

TEST_F(UIShopTest, ARichBuyerSeesThePopularAndTheBestPack) {
    Start([](Standin::Player& player) {
        player.AddGold(250'000);
        player.AddSilver(9'000'000);
        for (const int pack : {100, 320, 550, 1200, 2600, 7000})
            player.account.add_boughtproducts("gold_" + std::to_string(pack));
    });
    Tap("goldButton");
    EXPECT_THAT(ui.Texts("goldPage/Pack1"), ElementsAre("100", "USD 0.99"));
    EXPECT_THAT(ui.Texts("goldPage/Pack2"), ElementsAre("320", "USD 2.99", "Popular"));
    EXPECT_THAT(ui.Texts("goldPage/Pack6"), ElementsAre("7'000", "USD 49.90", "Best value"));
    ExpectGoodLayout("shop-rich-folderGold");
    for (const std::string tab : {"folderSilver", "folderspecialOffer", "folderPremium"}) {
        Tap(tab);
        ExpectGoodLayout("shop-rich-" + tab);
    }
}

TEST_F(UIShopTest, SellsSilverForGold) {
    StartWith(50, 7);
    Tap("silverButton");
    EXPECT_THAT(ui.Texts("silverPage/Pack2"), ElementsAre("5'500", "50"));
    Tap("silverPage/Pack2/btnBuy");
    EXPECT_EQ(gold(), 0);
    EXPECT_EQ(silver(), 5507);
    EXPECT_EQ(UIReferenceResources::Instance()->Silver(), 5507);
}

TEST_F(UIShopTest, ADoubleTapBuysOnceAlsoIfTheAnswerComesBetweenItsTaps) {
    StartWith(200);
    Tap("silverButton");
    for (const int left : {150, 100}) {
        DoubleTap("silverPage/Pack2/btnBuy");
        EXPECT_EQ(gold(), left);
    }
}

TEST_F(UIShopTest, EverySilverPackHasItsCardAndTheListScrolls) {
    Start();
    Net::Rest::StateMain prices;
    for (int id = 1; id <= 11; ++id) {
        prices.add_silverprices()->set_id(id);
        prices.mutable_silverprices()->rbegin()->set_silver(id * 100);
    }
    Data::Profile::OnSync(prices);
    Tap("silverButton");
    ExpectGoodLayout("shop-many-silver");
    ui.ScrollTo("silverPage/Pack11");
    EXPECT_THAT(ui.Texts("silverPage/Pack11"), ElementsAre("1'100", "0"));
    EXPECT_NO_THROW(ui.Reach(ui.Find("silverPage/Pack11/btnBuy")));
    EXPECT_EQ(ui.Find("Pack11")->transform().position().x, ui.Find("Pack2")->transform().position().x);
}

TEST_F(UIShopTest, SilverWhoseAnswerIsLostIsPaidOnce) {
    using Fault = Engine::FaultyHttp::Fault;
    expectsErrors = true;
    StartWith(200);
    Tap("silverButton");
    for (const Fault& fault : {Fault::CutOff(), Fault::LoseAnswer(502), Fault::LoseAnswer(504)}) {
        const int before = gold();
        http().script = [&](const auto& request) {
            return request.url.ends_with("/buySilver") ? fault : Fault{};
        };
        Tap("silverPage/Pack2/btnBuy");
        EXPECT_THROW(ui.Tap("silverPage/Pack2/btnBuy"), std::runtime_error) << "it is covered";
        ui.WaitFor("ErrorDialog");
        http().script = {};
        ui.TapText("Try again");
        ui.Wait(0.5);
        EXPECT_EQ(gold(), before - 50);
    }
}

TEST_F(UIShopTest, ASecondTapDuringAPurchaseBuysNothing) {
    using Fault = Engine::FaultyHttp::Fault;
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"silverButton", "silverPage/Pack2/btnBuy", "/buySilver"},
        {"goldButton", "goldPage/Pack1/btnBuy", "/checkPayment"},
        {"goldButton", "goldPage/Pack1/btnBuy", "/payment"},
    };
    StartWith(200);
    for (const auto& [tab, button, path] : cases) {
        SCOPED_TRACE(path);
        Tap(tab);
        http().requests.clear();
        http().script = [&](const auto& request) {
            return request.url.ends_with(path) ? Fault::Delay(2) : Fault{};
        };
        ui.Tap(button);
        ui.WaitUntil([&] { return CountRequests(path) == 1; });
        for (int tap = 0; tap < 18; ++tap) {
            EXPECT_THROW(ui.Tap(button), std::runtime_error);
            ui.Wait(0.1);
        }
        ui.Wait(1);
        http().script = {};
        EXPECT_EQ(CountRequests(path), 1);
        EXPECT_NO_THROW(ui.Reach(ui.Find(button)));
        Tap("Shop/btnBack");
        ui.Wait(4); // a toast covers the bar
    }
}

TEST_F(UIShopTest, TooLittleGoldForSilverLeadsToTheGoldFolder) {
    StartWith(49);
    Tap("silverButton");
    Tap("silverPage/Pack2/btnBuy");
    ExpectGoodLayout("need-gold");
    Tap("NeedGold/btnMain");
    EXPECT_EQ(CountRequests("/buySilver"), 0);
    EXPECT_TRUE(ui.IsShown("goldPage"));
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

TEST_F(UIShopTest, TheFirstPurchaseOfAGoldPackBringsThePromisedBonus) {
    StartWith(0);
    Tap("goldButton");
    EXPECT_THAT(ui.Texts("goldPage/Pack1"), ElementsAre("150", "100", "USD 0.99", "Bonus +50%"));
    EXPECT_THAT(ui.Texts("goldPage/Pack6"), ElementsAre("21'000", "7'000", "USD 49.90", "Bonus x3"));

    Engine::SoundJournal sounds;
    Tap("goldPage/Pack1/btnBuy");
    EXPECT_EQ(gold(), 150);
    EXPECT_THAT(sounds.Take(), Contains("menu_buy_item").Times(1));
    EXPECT_THAT(ui.Texts(), Contains("You have received 150 gold!"));
    EXPECT_THAT(ui.Texts("goldPage/Pack1"), ElementsAre("100", "USD 0.99"));

    Tap("goldPage/Pack1/btnBuy");
    EXPECT_EQ(gold(), 250);
    EXPECT_EQ(shownGold(), 250);
}

TEST_F(UIShopTest, TheBonusThatAGuestHasUsedIsOfferedAgainAfterSigningIn) {
    const Sdk::SignInResult ann{Sdk::SignInStatus::Success, "ann", "Ann"};
    sdks().signIn.result = ann;
    Start();
    Net::Rest::RestClient::Inst().credentials().DeleteAuthToken();
    sdks().signIn.result = {};
    Start();
    Tap("goldButton");
    Tap("goldPage/Pack1/btnBuy");
    Tap("Shop/btnBack");

    sdks().signIn.result = ann;
    SignIn::Instance()->TryConnectSN();
    ui.Wait(4); // a toast covers the bar
    Tap("goldButton");
    EXPECT_THAT(ui.Texts("goldPage/Pack1"), Contains("Bonus +50%"));
}

TEST_F(UIShopTest, AStandbyScreenWaitsForTheAnswerForAtMostFortyFiveSeconds) {
    Start();
    const auto isOpen = [] { return !PopupManager::Instance()->IsEmpty(); };
    for (const auto open : {UIShop::StandbyOfResponceFromStore, UIShop::StandbyOfResponseFromYoomoney}) {
        Cell<bool> responseReceived;
        open(responseReceived);
        ui.Wait(40);
        EXPECT_TRUE(isOpen());
        responseReceived.value(true);
        ui.Wait(0.1);
        EXPECT_FALSE(isOpen());

        responseReceived.value(false);
        open(responseReceived);
        ui.Wait(50);
        EXPECT_FALSE(isOpen());
    }
}

TEST_F(UIShopTest, ACancelledPurchaseChangesNothing) {
    StartWith(0);
    sdks().store.confirm = [](const auto&, const auto& end) { end(Standin::PurchaseOutcome::Canceled); };
    Tap("goldButton");
    Tap("goldPage/Pack1/btnBuy");
    EXPECT_EQ(gold(), 0);
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

TEST_F(UIShopTest, APurchaseConfirmedLateDoesNotInterruptTheLobby) {
    Start();
    StateMachine::State(GameState::Lobby);
    UIShop::instance()->ShowPurchaseSuccess("gold_100");
    EXPECT_EQ(StateMachine::State(), GameState::Lobby);
}

TEST_F(UIShopTest, PremiumReplacesItsButtonByATimer) {
    StartWith(0);
    Tap("premiumButton");
    EXPECT_THAT(
        ui.Texts("premiumPage"),
        IsSupersetOf(
            {"Up to 1200 gold over 30 days", "+50% experience and silver from matches", "USD 5.99"}));
    Tap("premiumPage/_buyButton");
    EXPECT_TRUE(profile().NewPremiumActive().value());

    Tap("folderPremium");
    EXPECT_FALSE(ui.IsShown("premiumPage/_buyButton"));
    EXPECT_THAT(ui.Texts("timerGO"), ElementsAre(StartsWith("Active for ")));
    ExpectGoodLayout("shop-premium-active");
}

TEST_F(UIShopTest, TheBarCountsTheDailyPremiumGoldOnce) {
    StartWith(0);
    BuyPremium();
    EXPECT_THAT(ui.Texts("PremiumRewardTile"), Contains("30"));
    for (int frame = 0; frame < 250; ++frame) {
        ui.Frame();
        ASSERT_LE(shownGold(), 330);
    }
    EXPECT_EQ(gold(), 330);
    EXPECT_EQ(shownGold(), 330);
}

TEST_F(UIShopTest, TheBarEndsOnTheProfilesGoldAfterALateOrDismissedPremiumTile) {
    StartWith(0);
    BuyPremium();
    ui.Wait(0.2);
    ui.Tap("Tiles/card");
    EXPECT_EQ(shownGold(), 330);

    StateMachine::State(GameState::DailyQuests); // where tiles wait
    ChangeAccount([](Standin::Player& player) { player.user.set_premiumrewardavailable(true); });
    ui.Wait(0.5);
    StateMachine::State(GameState::MainMenu);
    ui.WaitFor("PremiumRewardTile");
    ui.Wait(5);
    EXPECT_EQ(gold(), 360);
    EXPECT_EQ(shownGold(), 360);
}

TEST_F(UIShopTest, ADailyPremiumRewardWhoseRequestIsLostIsCollectedLater) {
    using Fault = Engine::FaultyHttp::Fault;
    expectsErrors = true;
    StartWith(0);
    http().script = [](const auto& request) {
        return request.url.ends_with("/getDailyReward") ? Fault::Reply(500) : Fault{};
    };
    Tap("premiumButton");
    Tap("premiumPage/_buyButton");
    for (int second = 0; second < 10; ++second) {
        ui.Wait(1);
        EXPECT_FALSE(ui.IsShown("PremiumRewardTile"));
    }
    EXPECT_EQ(gold(), 300);
    const long lost = CountRequests("/getDailyReward");

    http().script = {};
    ui.Wait(60);
    for (int sync = 0; sync < 2; ++sync) ChangeAccount([](const auto&) {});
    ui.WaitFor("PremiumRewardTile");
    EXPECT_EQ(gold(), 330);
    EXPECT_EQ(CountRequests("/getDailyReward"), lost + 1);
}

} // namespace
} // namespace GameCore::UI
