#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "app/menus/quests/QuestsFixture.h"
#include "engine/net/FaultyHttp.h"
#include "engine/widgets/Button.h"
#include "standin/sdk/Sdks.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

using UIDailyQuestsTest = QuestsFixture;

TEST_F(UIDailyQuestsTest, ListsCollectableQuestsFirstWithTheActionOfTheirState) {
    Start([](Standin::Player& player) { player.user.mutable_dailyquests(1)->set_progress(2); });
    Open("dailyQuestsButton");
    ExpectGoodLayout("daily-new");
    EXPECT_THAT(ListedTiles(), ElementsAre("a09", "b01", "b02", "b03", "b04", "b05", "b06", "b07", "b08"));
    EXPECT_THAT(ui.Texts("a09"), ElementsAre("Return to Vexmarrow", "1/1", "1", "Collect"));
    EXPECT_THAT(ui.Texts("b02"), ElementsAre("Help 3 survivors escape before you", "2/3", "3", "Finish"));
    EXPECT_THAT(TextsInList("b06"), ElementsAre("Finish any upgrade", "0/1", "2", "Go"));

    ui.Tap("DailyQuests/CloseButton");
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
}

TEST_F(UIDailyQuestsTest, CollectingPaysTodaysMultipleAndRaisesTomorrows) {
    Start([](Standin::Player& player) {
        player.AddGold(98'000);
        player.AddSilver(1'200'000);
        player.user.set_dailyquestsmultiplier(3);
        player.user.mutable_dailyquests(1)->set_state(Record::Rewarded);
        player.user.mutable_dailyquests(2)->set_state(Record::Rewarded);
        Standin::Quests::Complete(player, 1, false);
    });
    const int before = Account().balance().gold();
    Open("dailyQuestsButton");
    EXPECT_THAT(ui.Texts("Multipliers"), ElementsAre("x1"));
    EXPECT_THAT(ui.Texts("a01/RewardCount"), ElementsAre("9"));

    TapInList("a01/CollectButton");
    ExpectBarToShowTheAccount();
    EXPECT_EQ(Account().balance().gold(), before + 9);
    EXPECT_THAT(ListedTiles(), ElementsAre("a09", "b04", "b05", "b06", "b07", "b08", "c01", "c02", "c03"));
    EXPECT_THAT(TextsInList("c01"), ElementsAre("Escape 2 times", HasSubstr("Again in ")));
    EXPECT_THAT(ui.Texts("Page"), testing::IsSupersetOf({"x2", "3/9"}));
    EXPECT_THAT(ui.Texts("DescriptionLabel"), ElementsAre(HasSubstr("Collect 6 rewards")));
    ExpectGoodLayout("daily-rich");
}

TEST_F(UIDailyQuestsTest, RenewsTheQuestsAtMidnight) {
    Start([](Standin::Player& player) {
        player.user.mutable_dailyquests(1)->set_state(Record::Rewarded);
        const int untilMidnight = player.user.dailyquestsresettimeremaining();
        player.account.set_skippedseconds(player.account.skippedseconds() + untilMidnight - 10);
    });
    Open("dailyQuestsButton");
    EXPECT_THAT(ListedTiles(), Contains("c02"));
    ui.Wait(12);
    EXPECT_THAT(ListedTiles(), Contains("b02"));
}

TEST_F(UIDailyQuestsTest, OnlyAWatchedAdSkipsOrCollects) {
    Start();
    Open("dailyQuestsButton");
    for (const auto outcome : {Standin::AdOutcome::Skipped, Standin::AdOutcome::Watched}) {
        sdks().ads.play = [outcome](auto, const auto& end) { end(outcome); };
        for (const char* button : {"b01/SkipAdsButton", "a09/WatchButton"}) {
            TapInList(button);
            ui.Wait(2);
        }
        const bool isWatched = outcome == Standin::AdOutcome::Watched;
        EXPECT_EQ(Account().dailyquests(0).state(), isWatched ? Record::Completed : Record::NotCompleted);
        EXPECT_EQ(Account().dailyquests(8).state(), isWatched ? Record::Rewarded : Record::Completed);
    }
    EXPECT_THAT(ui.Texts("Grid/a01"), Contains("2/2"));
    EXPECT_THAT(sdks().calls, Contains(HasSubstr("SkipDailyQuest")));
}

TEST_F(UIDailyQuestsTest, NoSecondAdIsOfferedBeforeTheAnswerToTheFirst) {
    Start();
    Open("dailyQuestsButton");
    http().script = [](const auto&) { return Engine::FaultyHttp::Fault::Delay(2); };
    for (const char* button : {"b01/SkipAdsButton", "a09/WatchButton"}) {
        ui.ScrollTo(button);
        ui.Tap(button);
        ui.Wait(1);
        EXPECT_THROW(ui.Tap(button), std::runtime_error) << "it is covered";
        ui.Wait(2);
        EXPECT_NO_THROW(ui.Reach(ui.Find("DailyQuests/CloseButton")));
    }
}

TEST_F(UIDailyQuestsTest, BuyingAdRemovalTakesTheAdsOffTheButtons) {
    Start();
    Open("dailyQuestsButton");
    EXPECT_FALSE(ui.IsShown("a09/CollectButton"));
    ChangeAccount([](Standin::Player& player) { player.user.set_noads(true); });
    EXPECT_TRUE(ui.IsShown("a09/CollectButton"));
    EXPECT_FALSE(ui.IsShown("a09/WatchButton"));
    EXPECT_TRUE(ui.IsShown("b01/NoAds"));
    EXPECT_FALSE(ui.IsShown("b01/Ads"));
}

TEST_F(UIDailyQuestsTest, GoLeadsToWhereTheQuestIsDone) {
    using Tabs = UICharacterSelection_CategorySwitcher;
    Start([](Standin::Player& player) { player.user.mutable_dailyquests(3)->set_canskip(false); });
    for (const auto& [tile, role] : {std::pair{"b04", Data::Role::Maniac}, {"b06", Data::Role::Survivor}}) {
        Open("dailyQuestsButton");
        TapInList(std::string(tile) + "/GoButton");
        EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
        EXPECT_EQ(UICharacterSelection::CurrentRole().value(), role);
        EXPECT_EQ(Tabs::instance()->state(), Tabs::States::Parameters);
        ui.PressBack();
    }
    Open("dailyQuestsButton");
    TapInList("b08/GoButton");
    EXPECT_EQ(StateMachine::State(), GameState::Shop);
}

TEST_F(UIDailyQuestsTest, AToastLeadsToTheListAndDropsTheWaitingOnes) {
    Start();
    ChangeAccount([](Standin::Player& player) {
        Standin::Quests::Complete(player, 5, false);
        Standin::Quests::Complete(player, 7, false);
    });
    ui.Wait(0.3);
    EXPECT_THAT(
        ui.Texts("Tiles"), ElementsAre("Quest complete", "Earn 1500 experience in matches", "3", "Go"));
    ExpectGoodLayout("daily-toast");

    ui.Tap("Tiles/GoButton");
    EXPECT_EQ(StateMachine::State(), GameState::DailyQuests);
    ui.PressBack();
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts("Tiles"), testing::IsEmpty());
}

TEST_F(UIDailyQuestsTest, TheTestersSkipIsHiddenAndInertInARelease) {
    Start();
    Open("dailyQuestsButton");
    EXPECT_FALSE(ui.IsShown("b01/SkipButton"));
    ui.Find("b01")
        ->FindNamed("SkipButton", Engine::Inactive::Include)
        ->Get<Engine::Button>()
        ->onClick.Raise();
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts("Popups"), testing::IsEmpty()); // a request would be refused with a dialog
    EXPECT_EQ(Account().dailyquests(0).state(), Record::NotCompleted);
}

TEST_F(UIDailyQuestsTest, ATesterSkipsAQuest) {
    Start([](Standin::Player& player) { player.user.set_isadmin(true); });
    Open("dailyQuestsButton");
    TapInList("b01/SkipButton");
    EXPECT_EQ(Account().dailyquests(0).state(), Record::Completed);
}

} // namespace
} // namespace GameCore::UI
