#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/menus/shop/ShopFixture.h"
#include "app/menus/shop/offers/UILot.h"
#include "app/menus/shop/offers/UISecretPackagePopup.h"
#include "app/menus/shop/offers/UISpecialOffer.h"
#include "config/Config.h"
#include "config/DevelopmentConfig.h"
#include "engine/scene/Input.h"
#include "messages/Entries.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::SizeIs;

struct OffersTest : ShopFixture {
    void ShowDailyOffer(int id) {
        UISpecialOffer::instance()->Init(Data::Config::Inst().SpecialOffers[id]);
        ui.Wait(0.1);
    }

    ConnectionCollector connections;
};

TEST_F(OffersTest, TheSuperOfferDeliversWhatItShowsAndCloses) {
    StartWith(0);
    Tap("superOffer");
    EXPECT_THAT(
        ui.Texts("SuperOffer/rewards"),
        ElementsAre("+1000 gold", "Soldier", EndsWith("\nx20"), EndsWith("\nx20")));
    EXPECT_THAT(ui.Texts("SuperOffer/_buyButton"), ElementsAre("USD 7.47"));
    ExpectGoodLayout("super-offer");
    Tap("_tooltipButton");
    EXPECT_THAT(ui.Texts(), Contains("All rewards for ads become yours without watching them."));

    Tap("SuperOffer/_buyButton");
    EXPECT_EQ(gold(), 1000);
    EXPECT_TRUE(profile().NoAds().value());
    EXPECT_TRUE(profile().Characters().Get(5).Unlocked().value());
    EXPECT_FALSE(ui.IsShown("SuperOffer"));
}

TEST_F(OffersTest, TheSuperOfferAlsoCountsASingleItem) {
    Net::Rest::GameConfig config = Data::DevelopmentConfig::message();
    auto& items = *Messages::Find(*config.mutable_specialoffers(), 300)->mutable_value()->mutable_items();
    items.begin()->set_value(1);
    Data::Config::OnSync(&config);
    Start();
    Tap("superOffer");
    EXPECT_THAT(ui.Texts("SuperOffer/rewards"), Contains(EndsWith("\nx1")));
}

TEST_F(OffersTest, TheSecretPackageIsGrantedOnlyForAWatchedAd) {
    Start();
    auto& workshop = profile().ManiacWorkbenches();
    int grants = 0;
    PopupManager::Instance()->InitializeDialog<UISecretPackagePopup>(
        PriorityOfPopupDialog::Normal,
        SecretPackageDTO{Data::Role::Maniac, &workshop, {connections, [&] { ++grants; }}});
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts("SecretPackage/items"), SizeIs(workshop.DailyItems().size()));
    EXPECT_TRUE(ui.IsShown("IconManiac"));
    ExpectGoodLayout("secret-package");

    for (const auto outcome : {Standin::AdOutcome::Skipped, Standin::AdOutcome::Watched}) {
        EXPECT_EQ(grants, 0);
        sdks().ads.play = [outcome](auto, const auto& end) { end(outcome); };
        Tap("WatchAdsButton");
        ui.Wait(2);
    }
    EXPECT_EQ(grants, 1);
    EXPECT_EQ(CountRequests("ailyGift"), 1);
    EXPECT_FALSE(ui.IsShown("SecretPackage"));
}

TEST_F(OffersTest, EachRoleGetsItsOwnItemForAnAd) {
    Start();
    Tap("playSurvivorButton");
    Tap("Consumable/button");
    EXPECT_THAT(ui.Texts("GoldenLockpick"), Contains("Golden lockpick"));
    EXPECT_TRUE(ui.IsShown("AdsIcon"));
    ExpectGoodLayout("golden-lockpick");
    Tap("btnWatchAds");
    ui.WaitUntil([] { return profile().GoldenLockpick().value(); });
    EXPECT_FALSE(profile().MassacrePotion().value());

    ChangeAccount([](Standin::Player& player) { player.user.set_noads(true); });
    StateMachine::State(GameState::MainMenu);
    Tap("playManiacButton");
    Tap("Consumable/button");
    EXPECT_THAT(ui.Texts("GoldenLockpick"), Contains("Massacre potion"));
    EXPECT_FALSE(ui.IsShown("AdsIcon"));
    Tap("btnWatchAds");
    EXPECT_TRUE(profile().MassacrePotion().value());
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

TEST_F(OffersTest, AllFitEveryScreenForARichAccount) {
    Start([](Standin::Player& player) {
        player.AddGold(250'000);
        player.AddSilver(9'000'000);
        player.account.set_premiumend(player.now() + Standin::Player::SecondsPerDay);
        for (const auto& item : player.config.items())
            Messages::Set(*player.user.mutable_itemlevels(), item.key(), 1);
    });
    Tap("MainMenu/dailyGift");
    EXPECT_THAT(ui.Texts("SecretPackage/items"), SizeIs(5)) << "premium adds two";
    ExpectGoodLayout("secret-package-rich");
    Tap("SecretPackage/Close");

    Tap("superOffer");
    ExpectGoodLayout("super-offer-rich");
    Tap("SuperOffer/Close");

    ShowDailyOffer(101);
    ExpectGoodLayout("daily-offer-rich");
    Tap("clouseButton");

    Tap("playManiacButton");
    Tap("Consumable/button");
    ExpectGoodLayout("massacre-potion-rich");
}

TEST_F(OffersTest, TheDailyOfferIsFreeOnlyWithoutAProduct) {
    StartWith(0);
    ShowDailyOffer(300);
    EXPECT_THAT(ui.Texts("_grid"), ElementsAre("1'000", "Soldier", "20", "20"));
    EXPECT_THAT(ui.Texts("buyButton"), ElementsAre("USD 7.47"));
    ExpectGoodLayout("daily-offer");

    ShowDailyOffer(1);
    EXPECT_THAT(ui.Texts("_grid"), ElementsAre("200"));
    EXPECT_THAT(ui.Texts("buyButton"), ElementsAre("Free"));
    Tap("buyButton");
    EXPECT_EQ(silver(), 200);
}

TEST_F(OffersTest, OnlyTheTileOfAnItemExplainsItWhenHeld) {
    Start();
    ShowDailyOffer(300);
    const auto lot = ui.Find("_grid")->FindAll<UILot>().back();
    const auto explainsWhenHeld = [&] {
        const Engine::Vector2 point = ui.Reach(lot->object());
        Engine::Input::Current().Press(0, point);
        ui.Wait(0.5);
        const bool isShown = ui.IsShown("itemDescription");
        Engine::Input::Current().Release(0, point);
        ui.Wait(0.5);
        return isShown;
    };
    EXPECT_TRUE(explainsWhenHeld());
    lot->InitLot(5); // a character
    EXPECT_FALSE(explainsWhenHeld());
}

TEST_F(OffersTest, APaidDailyOfferThatTheCatalogueLacksHasNoCaption) {
    sdks().store.find = [](const std::string&) { return std::nullopt; };
    Start();
    PurchaseDataCollector::Instance()->CollectData({});
    ShowDailyOffer(101);
    EXPECT_THAT(ui.Texts("SpecialOffer/buyButton"), testing::Each(""));
}

TEST_F(OffersTest, AnExpiredDailyOfferIsClosed) {
    Start();
    ShowDailyOffer(101);
    EXPECT_TRUE(ui.IsShown("SpecialOffer"));
    ShowDailyOffer(7); // not offered today
    EXPECT_FALSE(ui.IsShown("SpecialOffer"));
}

} // namespace
} // namespace GameCore::UI
