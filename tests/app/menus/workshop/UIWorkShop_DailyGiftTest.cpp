#include "app/common/pictures/MainResourcesCollection.h"
#include "app/menus/workshop/WorkshopFixture.h"
#include "engine/scene/SoundJournal.h"
#include "engine/widgets/Image.h"

namespace GameCore::UI {
namespace {

using UIWorkShop_DailyGiftTest = WorkshopFixture;

TEST_F(UIWorkShop_DailyGiftTest, TheItemsThatWereGivenFlyUpAlthoughTheAnswerNamesTheNextOnes) {
    Start([](Standin::Player& player) {
        for (const auto& item : player.config.items()) SetLevel(player, item.key(), 1);
    });
    Open();
    const int before = Stock();
    const std::vector<int> gift = profile().SurvivorWorkbenches().DailyItems();
    Tap("Workshop/dailyGift");
    ui.Tap("WatchAdsButton");

    ui.WaitUntil([&] { return ui.Texts("ItemGain").size() == gift.size(); });
    std::vector<std::string> flying, expected;
    for (const auto& image : ui.Find("ItemGain")->FindAll<Engine::Image>())
        flying.push_back(image->sprite().icon);
    for (const int id : gift) expected.push_back(MainResourcesCollection::GetItem_Icon(id).icon);
    EXPECT_THAT(flying, testing::UnorderedElementsAreArray(expected));
    EXPECT_NE(profile().SurvivorWorkbenches().DailyItems(), gift);
    EXPECT_EQ(Stock(), before + 3);
    EXPECT_EQ(Text("Workshop/dailyGift/time"), "23h 59m");
}

TEST_F(UIWorkShop_DailyGiftTest, OpensWhenTheCountdownOfTheShownRoleEnds) {
    Start([](Standin::Player& player) { player.account.set_survivorgiftat(player.now() + 5); });
    Open(Data::Role::Maniac);
    EXPECT_TRUE(ui.IsShown("Workshop/dailyGift/free"));
    Open();
    EXPECT_FALSE(ui.IsShown("Workshop/dailyGift/free"));

    ui.WaitFor("Workshop/dailyGift/free");
    EXPECT_FALSE(ui.IsShown("Workshop/dailyGift/timer"));
    Tap("Workshop/dailyGift");
    EXPECT_TRUE(ui.IsShown("SecretPackage"));
}

TEST_F(UIWorkShop_DailyGiftTest, TheMainMenuHandsOutTheSurvivorsGiftOnce) {
    Start();
    const int before = Stock();
    Tap("MainMenu/dailyGift");
    Engine::SoundJournal sounds;
    Tap("WatchAdsButton");
    ui.WaitUntil([] { return !profile().SurvivorWorkbenches().HasDailyGift().value(); });
    EXPECT_THAT(sounds.Take(), testing::Contains("menu_success").Times(1));
    EXPECT_EQ(Stock(), before + 3);
    EXPECT_TRUE(ui.IsShown("MainMenu/dailyGift/time"));

    Open();
    EXPECT_FALSE(ui.IsShown("Workshop/dailyGift/free"));
}

} // namespace
} // namespace GameCore::UI
