#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "app/menus/quests/QuestsFixture.h"
#include "app/menus/quests/UIChapterRewardPopup.h"
#include "app/menus/quests/UIStoryQuestsChapter.h"
#include "config/Config.h"
#include "config/DevelopmentConfig.h"
#include "config/Map.h"
#include "engine/widgets/controls/ProgressBar.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;

struct UIStoryQuestsTest : QuestsFixture {
    static void CollectAllQuests(Standin::Player& player) {
        for (Record& quest : *player.user.mutable_storyquests()) quest.set_state(Record::Rewarded);
    }

    std::vector<std::string> HeaderOfPanel(std::size_t index) {
        const auto panel = ui.Find("Chapters")->children().at(index);
        panel->name("Inspected" + std::to_string(index));
        return TextsInList(panel->name() + "/Header");
    }
};

TEST_F(UIStoryQuestsTest, ShowsTheCurrentChapterAndThoseToCome) {
    Start([](Standin::Player& player) { player.UnlockCharacter(102); });
    Open("questsButton");
    ExpectGoodLayout("story-new");
    EXPECT_THAT(ui.Texts("PageTitle"), ElementsAre("Under the hill"));
    EXPECT_EQ(ListedTiles().size(), 9u);
    EXPECT_THAT(TextsInList("b09"), ElementsAre("Reach player level 5", "1/5", "10", "300", "100", "Go"));
    EXPECT_EQ(ui.Find("Chapters")->children().size(), 9u);
    EXPECT_THAT(HeaderOfPanel(0), ElementsAre("Chapter", "1", "0/9", "50 gold", "The Village"));
    EXPECT_THAT(
        HeaderOfPanel(1), ElementsAre("Chapter", "2", "Finish the previous chapter", "50 gold", "Medic"));
    EXPECT_THAT(HeaderOfPanel(2), ElementsAre("Chapter", "3", "75 gold", "200 gold"));
    ExpectGoodLayout("story-locked");
}

TEST_F(UIStoryQuestsTest, AChapterWithoutQuestsHasNoPanel) {
    Net::Rest::GameConfig config = Data::DevelopmentConfig::message();
    for (auto& quest : *config.mutable_storyquests())
        if (quest.value().chapter() > 1) quest.mutable_value()->set_chapter(1000);
    Data::Config::OnSync(&config);
    Start();
    Open("questsButton");
    ASSERT_EQ(ui.Find("Chapters")->children().size(), 2u);
    EXPECT_THAT(HeaderOfPanel(1), IsSupersetOf({"1000", "Finish the previous chapter"}));
}

TEST_F(UIStoryQuestsTest, ASkippedQuestIsCollectedAndLeavesTheList) {
    Start();
    const auto before = Account();
    Open("questsButton");
    TapInList("b03/SkipAdsButton");
    ui.Wait(2);
    EXPECT_EQ(ListedTiles().front(), "a03");

    TapInList("Grid/a03/CollectButton");
    ExpectBarToShowTheAccount();
    EXPECT_EQ(Account().storyquests(2).state(), Record::Rewarded);
    EXPECT_GE(Account().balance().silver(), before.balance().silver() + 300);
    EXPECT_EQ(ListedTiles().size(), 8u);
    EXPECT_THAT(HeaderOfPanel(0), Contains("1/9"));
}

TEST_F(UIStoryQuestsTest, ASecondTapOnCollectIsNotMeantForTheNextQuest) {
    Start([](Standin::Player& player) { Standin::Quests::Complete(player, 3, true); });
    Open("questsButton");
    DoubleTap("a03/CollectButton");
    EXPECT_EQ(ListedTiles().front(), "b01");
    EXPECT_EQ(StateMachine::State(), GameState::StoryQuests);
}

TEST_F(UIStoryQuestsTest, ThePanelGlidesToItsHeightWithoutACollectedQuest) {
    Start([](Standin::Player& player) { Standin::Quests::Complete(player, 3, true); });
    Open("questsButton");
    const auto panel = ui.Find("Chapters")->children().front()->Get<Engine::Widget>();
    const float before = panel->height();
    ui.Tap("a03/CollectButton");
    ui.WaitUntil([&] { return ListedTiles().size() == 8; });
    ui.Frame();
    EXPECT_GT(panel->height(), before - 130);
    ui.Wait(1);
    EXPECT_EQ(panel->height(), before - 150);
}

TEST_F(UIStoryQuestsTest, ARichAccountSeesMinutesAndLeagues) {
    Start([](Standin::Player& player) {
        player.AddGold(98'000);
        player.AddSilver(1'200'000);
        Standin::Quests::StartChapter(player, 2);
        for (const int index : {0, 1, 2, 5, 6})
            player.user.mutable_storyquests(index)->set_state(Record::Rewarded);
        Standin::Quests::Complete(player, 19, true);
    });
    Open("questsButton");
    EXPECT_THAT(ListedTiles(), ElementsAre("a19", "b14", "b15", "b18"));
    EXPECT_THAT(ui.Texts("b14"), IsSupersetOf({"Win as the maniac within 10 minutes", "0/1"}));
    EXPECT_THAT(ui.Texts("b15/Rank"), ElementsAre("3"));
    ExpectGoodLayout("story-rich");
}

TEST_F(UIStoryQuestsTest, CollectingEachChapterStartsTheNextUntilTheStoryIsComplete) {
    const std::vector<std::string> rewards[] = {
        {"+50 gold", "The Village"},
        {"+50 gold", "Medic"},
        {"+75 gold", "+200 gold"},
        {"+75 gold", "The City"},
        {"+100 gold", "Hunter"},
        {"+100 gold", "Rogue"},
        {"+200 gold", "+100 gold"},
        {"+100 gold", "Scientist"},
        {"+500 gold", "+200 gold"}};
    Start([](Standin::Player& player) { player.UnlockCharacter(102); });
    for (int chapter = 1; const auto& expected : rewards) {
        const std::string number = std::to_string(chapter++);
        ChangeAccount(CollectAllQuests);
        ui.WaitFor("ChapterReward");
        ui.Wait(0.3);
        EXPECT_THAT(ui.Texts("ChapterReward/Title"), ElementsAre("Chapter " + number + " complete"));
        EXPECT_EQ(ui.Texts("ChapterReward/Rewards"), expected);
        if (number == "4") ExpectGoodLayout("chapter-reward");

        ui.Tap("ChapterReward/CollectButton");
        ui.Wait(0.5);
        EXPECT_FALSE(UIChapterRewardPopup::Exists());
        EXPECT_EQ(StateMachine::State(), GameState::StoryQuests);
        EXPECT_EQ(std::ssize(ui.Find("Chapters")->children()), 10 - chapter);
        if (number != "1") ExpectGoodLayout("story-after-" + number);
    }
    EXPECT_THAT(ui.Texts("StoryQuests"), IsSupersetOf({"Almost dawn", "The story is complete"}));
    EXPECT_EQ(Account().unlockedmaps(), Data::Maps::Count);
    EXPECT_TRUE(Data::Profile::Current().Characters().Get(6).Unlocked().value());
}

TEST_F(UIStoryQuestsTest, ADismissedChapterRewardComesBackWithTheScreen) {
    Start(CollectAllQuests);
    ui.WaitFor("ChapterReward");
    ui.PressBack();
    ui.Wait(0.3);
    EXPECT_FALSE(UIChapterRewardPopup::Exists());
    Open("questsButton");
    EXPECT_TRUE(ui.IsShown("ChapterReward"));
}

TEST_F(UIStoryQuestsTest, ReopeningTheScreenWhileTheLastRewardFliesOffersTheChapterOnce) {
    Start([](Standin::Player& player) {
        CollectAllQuests(player);
        player.user.mutable_storyquests(8)->set_state(Record::Completed);
    });
    Open("questsButton");
    ui.Tap("Grid/a09/CollectButton");
    ui.Wait(0.1);
    ui.PressBack();
    ui.Tap("questsButton");
    ASSERT_FALSE(ui.IsShown("ChapterReward"));

    ui.WaitFor("ChapterReward");
    ui.Wait(0.3);
    Tap("ChapterReward/CollectButton");
    EXPECT_EQ(profile().StoryQuests().CurrentChapter().value(), 2);
    EXPECT_FALSE(UIChapterRewardPopup::Exists());
}

TEST_F(UIStoryQuestsTest, AChapterWithoutQuestsHasAnEmptyBar) {
    Start([](Standin::Player& player) { player.user.mutable_storyquests(0)->set_state(Record::Rewarded); });
    Open("questsButton");
    const auto panel = Engine::Template::Load("Prefabs/UI/Quests/Chapter").Instantiate(ui.Find("Chapters"));
    panel->Get<UIStoryQuestsChapter>()->Init(10, ChapterState::Active);
    ui.Wait(0.5);
    EXPECT_EQ(panel->Find<Engine::ProgressBar>()->value(), 0);
}

TEST_F(UIStoryQuestsTest, GoSelectsTheQuestsCharacterAndTab) {
    using Tabs = UICharacterSelection_CategorySwitcher;
    Start([](Standin::Player& player) {
        Standin::Quests::StartChapter(player, 2);
        for (Record& quest : *player.user.mutable_storyquests()) quest.set_canskip(false);
    });
    const std::tuple<std::string, int, std::optional<Tabs::States>> cases[] = {
        {"b12", 101, {}},
        {"b13", 1, {}},
        {"b15", 101, Tabs::States::Parameters},
        {"b11", 1, Tabs::States::Skills}};
    for (const auto& [tile, character, tab] : cases) {
        StateMachine::State(GameState::StoryQuests);
        ui.Wait(0.3);
        TapInList(tile + "/GoButton");
        EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection) << tile;
        EXPECT_EQ(UICharacterSelection::characterSelected().value()->Id(), character) << tile;
        EXPECT_TRUE(!tab || Tabs::instance()->state() == tab) << tile;
    }
}

TEST_F(UIStoryQuestsTest, GoOpensTheWorkshopAnItemOrTheProfile) {
    Start();
    const std::tuple<std::string, GameState, bool> cases[] = {
        {"b06", GameState::Workhouse, false},
        {"b08", GameState::Workhouse, true},
        {"b09", GameState::StoryQuests, true}};
    for (const auto& [tile, state, opensDialog] : cases) {
        StateMachine::State(GameState::StoryQuests);
        ui.Wait(0.3);
        TapInList(tile + "/GoButton");
        EXPECT_EQ(StateMachine::State(), state) << tile;
        EXPECT_EQ(PopupManager::Instance()->IsEmpty(), !opensDialog) << tile;
    }
    EXPECT_TRUE(ui.IsShown("PlayerProfile"));
}

TEST_F(UIStoryQuestsTest, AToastIsDroppedIfItsQuestIsCollectedFirst) {
    Start();
    Open("questsButton");
    ChangeAccount([](Standin::Player& player) {
        Standin::Quests::Complete(player, 1, true);
        Standin::Quests::Complete(player, 9, true);
    });
    ChangeAccount(
        [](Standin::Player& player) { player.user.mutable_storyquests(0)->set_state(Record::Rewarded); });
    ui.PressBack();
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts("Tiles/Title"), ElementsAre("Reach player level 5"));
    ExpectGoodLayout("story-toast");
    ui.Tap("Tiles/GoButton");
    EXPECT_EQ(StateMachine::State(), GameState::StoryQuests);
}

TEST(UIChapterRewardPopupTest, TheGoldPictureGrowsWithTheAmount) {
    for (const auto& [gold, icon] : {std::pair{100, 1}, {101, 2}, {600, 3}, {1000, 4}, {1001, 0}})
        EXPECT_EQ(UIChapterRewardPopup::GetGoldIcon(gold), icon) << gold;
}

} // namespace
} // namespace GameCore::UI
