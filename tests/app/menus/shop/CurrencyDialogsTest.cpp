#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/shop/ShopFixture.h"
#include "backend/controllers/PurchaseController.h"
#include "config/Config.h"
#include "engine/core/TemporaryResources.h"
#include "engine/scene/Input.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::ElementsAre;

struct CurrencyDialogsTest : ShopFixture {
    void PayForUpgrade(int price) {
        Data::SilverUpgrade upgrade;
        upgrade.silver = price;
        Data::PurchaseController::PurchaseUpgrade(
            upgrade, {connections, [this] { silverAtSuccess.push_back(silver()); }});
        ui.Wait(0.9);
    }
    /// Lifts a finger from each button in the same frame.
    void TapTogether(const char* first, const char* second) {
        Engine::Input& input = Engine::Input::Current();
        const Engine::Vector2 points[] = {ui.Reach(ui.Find(first)), ui.Reach(ui.Find(second))};
        for (const int finger : {0, 1}) input.Press(finger, points[finger]);
        ui.Frame();
        for (const int finger : {0, 1}) input.Release(finger, points[finger]);
        ui.Wait(1);
    }

    std::vector<int> silverAtSuccess;
    ConnectionCollector connections;
};

TEST_F(CurrencyDialogsTest, ExchangesExactlyTheMissingSilverAndContinues) {
    StartWith(8, 250);
    PayForUpgrade(1000);
    EXPECT_THAT(ui.Texts("NeedSilver"), Contains("You are 750 silver short."));
    EXPECT_THAT(ui.Texts("btnMain"), ElementsAre("Pay the rest", "8"));
    ExpectGoodLayout("need-silver");

    Tap("btnMain");
    EXPECT_THAT(silverAtSuccess, ElementsAre(1000));
    EXPECT_EQ(gold(), 0);
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

TEST_F(CurrencyDialogsTest, FingersLiftedTogetherPayAtMostOnce) {
    StartWith(16, 250);
    PayForUpgrade(1000);
    TapTogether("btnSecond", "btnMain");
    EXPECT_EQ(gold(), 16) << "the first finger has closed the dialog";

    PayForUpgrade(1000);
    TapTogether("btnMain", "btnMain");
    EXPECT_EQ(gold(), 8);
    EXPECT_THAT(silverAtSuccess, ElementsAre(1000));
}

TEST_F(CurrencyDialogsTest, WithoutGoldForTheExchangeTheGoldDialogFollows) {
    StartWith(7, 250);
    PayForUpgrade(1000);
    Tap("NeedSilver/btnMain");
    Tap("NeedGold/btnSecond");
    EXPECT_THAT(silverAtSuccess, testing::IsEmpty());
    EXPECT_EQ(silver(), 250);
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
}

TEST_F(CurrencyDialogsTest, TheSilverDialogFitsALargeShortfall) {
    StartWith(98'000, 1'200'000);
    PayForUpgrade(2'400'000);
    EXPECT_THAT(ui.Texts("btnMain"), ElementsAre("Pay the rest", "12000"));
    ExpectGoodLayout("need-silver-rich");
}

TEST_F(CurrencyDialogsTest, WithoutAnExchangeRateNoSilverIsOffered) {
    StartWith(100);
    const_cast<int&>(Data::Config::Inst().CommonProps[Data::CommonProp::ExchangeSilverRate]) = 0;
    PayForUpgrade(1000);
    EXPECT_FALSE(ui.IsShown("btnMain"));
    EXPECT_TRUE(ui.IsShown("btnSecond"));
}

TEST_F(CurrencyDialogsTest, AMainButtonWithoutATextHidesBoth) {
    StartWith(0);
    Data::PurchaseController::PurchaseForGold(1, {});
    // The dialog fills itself in the next frame, when the shop's texts are gone.
    const std::string otherTexts =
        Engine::Files::Read(Engine::Resources::folder() / "languages/English/flow.txt").value();
    const Engine::TemporaryResources resources;
    resources.Write("languages/English/flow.txt", otherTexts);
    ui.Wait(0.5);
    EXPECT_TRUE(ui.IsShown("NeedGold"));
    EXPECT_FALSE(ui.IsShown("btnMain"));
    EXPECT_FALSE(ui.IsShown("btnSecond"));
}

TEST_F(CurrencyDialogsTest, OffersTheFirstGoldPackThatCoversTheShortfall) {
    StartWith(10);
    Data::PurchaseController::ForceBuyGold(100'000, {});
    ui.Wait(0.5);
    EXPECT_FALSE(ui.IsShown("btnMain"));
    Tap("btnSecond");

    bool hasContinued = false;
    Data::PurchaseController::ForceBuyGold(330, {connections, [&] { hasContinued = true; }});
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts("btnMain"), ElementsAre("Buy USD 2.99"));
    ExpectGoodLayout("buy-gold");
    Tap("btnMain");
    EXPECT_TRUE(hasContinued);
    EXPECT_EQ(gold(), 10 + 480);
    EXPECT_TRUE(ui.IsShown("goldPage"));
}

TEST_F(CurrencyDialogsTest, ConversionGoldIsCollectedAtTheStart) {
    Start([](Standin::Player& player) { player.user.set_convertgold(250); });
    EXPECT_THAT(ui.Texts("RewardLabel"), ElementsAre("250"));
    ExpectGoodLayout("convert-profile");

    const int before = gold();
    ui.Tap("CollectButton");
    ui.WaitUntil([&] { return gold() == before + 250; });
    EXPECT_EQ(shownGold(), before) << "the coins are still on their way";
    ui.Wait(2);
    EXPECT_EQ(shownGold(), before + 250);
    EXPECT_FALSE(ui.IsShown("ConvertProfile"));
}

} // namespace
} // namespace GameCore::UI
