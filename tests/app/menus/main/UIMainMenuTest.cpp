#include "app/menus/main/UIMainMenu.h"

#include "app/AppFixture.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/testers/UILogList.h"
#include "app/menus/main/UIHelp.h"
#include "app/menus/profile/UIPlayerProfile.h"
#include "app/menus/settings/UISettings.h"
#include "app/menus/shop/offers/UISuperOffer.h"
#include "backend/profile/Profile.h"
#include "engine/core/Preferences.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/UIRoot.h"
#include "standin/backend/Player.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::ElementsAre;

struct UIMainMenuTest : AppFixture {
    void TapSecretButton(int times) {
        for (int i = 0; i < times; ++i) ui.Tap("secretBtn");
    }
    template <class Dialog>
    void ExpectOpens(const char* button) {
        ui.Tap(button);
        ui.Wait(0.5);
        EXPECT_TRUE(Engine::Stage::Current().root()->Find<Dialog>()) << button;
        DismissDialogs();
    }
    static bool isLogShown() { return UILogList::instance()->object()->active(); }
};

TEST_F(UIMainMenuTest, ShowsTheVersionAndFitsEveryScreen) {
    settings.build = 1'020'304;
    Start([](Standin::Player& player) { player.AddSilver(12'000); });
    EXPECT_THAT(ui.Texts("labelVersion"), ElementsAre("v 1.2.3.4"));
    EXPECT_EQ(Engine::Preferences::Current().GetInt("PlayerLevelOne"), 1);
    EXPECT_EQ(Engine::Preferences::Current().GetInt("TutorialMainScreen"), 1);
    ExpectGoodLayout("main-menu");
}

TEST_F(UIMainMenuTest, MarksATestBuild) {
    settings.build = 17;
    Start([](Standin::Player& player) { player.user.set_isadmin(true); });
    EXPECT_THAT(ui.Texts("labelVersion"), ElementsAre("v 0.0.0.17 (TEST)"));
}

TEST_F(UIMainMenuTest, ButtonsLeadToTheirScreens) {
    Start();
    const std::pair<const char*, GameState> cases[] = {
        {"questsButton", GameState::StoryQuests},
        {"dailyQuestsButton", GameState::DailyQuests},
        {"playSurvivorButton", GameState::CharacterSelection},
        {"playManiacButton", GameState::CharacterSelection},
        {"premiumButton", GameState::Shop},
        {"goldButton", GameState::Shop},
        {"silverButton", GameState::Shop},
    };
    for (const auto& [button, state] : cases) {
        Engine::SoundJournal sounds;
        ui.Tap(button);
        EXPECT_EQ(StateMachine::State(), state) << button;
        EXPECT_THAT(sounds.Take(), Contains("menu_click")) << button;
        StateMachine::State(GameState::MainMenu);
        ui.Wait(0.3);
    }
}

TEST_F(UIMainMenuTest, ButtonsOpenTheirDialogs) {
    Start();
    ExpectOpens<UIHelp>("helpButton");
    ExpectOpens<UISettings>("settingsButton");
    ExpectOpens<UISuperOffer>("superOffer");
    ExpectOpens<UIPlayerProfile>("levelButton");

    ui.Tap("exitButton");
    EXPECT_TRUE(PopupManager::Instance()->PopupDialogIsDisplayed(PopupType::SimpleDialogOfQuit));
}

TEST_F(UIMainMenuTest, OnlySixTapsInARowOpenTheLog) {
    Start();
    TapSecretButton(5);
    ui.Tap("otherBtn");
    TapSecretButton(5);
    EXPECT_FALSE(isLogShown());
    TapSecretButton(1);
    EXPECT_TRUE(isLogShown());
}

TEST_F(UIMainMenuTest, QuestBadgesWaitForTheFirstMatch) {
    using Quest = Net::Rest::StateDailyQuest;
    Start();
    EXPECT_THAT(ui.Texts("dailyProgress"), ElementsAre("0/9"));
    ChangeAccount([](Standin::Player& player) {
        player.user.mutable_dailyquests(0)->set_state(Quest::Completed);
        player.user.mutable_dailyquests(1)->set_state(Quest::Rewarded);
        player.user.mutable_storyquests(0)->set_state(Quest::Rewarded);
    });
    const std::string storyQuests = std::to_string(Data::Profile::Current().StoryQuests().GetAll().size());
    EXPECT_THAT(ui.Texts("storyProgress"), ElementsAre("1/" + storyQuests));
    EXPECT_THAT(ui.Texts("dailyProgress"), ElementsAre("1/9"));
    EXPECT_FALSE(ui.IsShown("dailyBadge"));

    Data::Profile::Current().MarkAsPlayedOnce();
    EXPECT_TRUE(ui.IsShown("dailyBadge"));
    EXPECT_FALSE(ui.IsShown("storyBadge"));
}

TEST_F(UIMainMenuTest, ARolesBadgeStaysUntilItsNewCharactersAreVisited) {
    Start([](Standin::Player& player) {
        player.UnlockCharacter(101);
        player.user.mutable_balance()->set_silver(0);
    });
    EXPECT_TRUE(ui.IsShown("maniacBadge"));
    Data::Profile::Current().Characters().Get(101).Visit();
    ui.Frame();
    EXPECT_FALSE(ui.IsShown("maniacBadge"));
    EXPECT_TRUE(ui.IsShown("survivorBadge"));
}

TEST_F(UIMainMenuTest, ALockedButtonExplainsItself) {
    Start();
    const auto panel = Engine::Template::Parse(R"(<Panel depth="700">
        <Widget name="Play" with="Button" size="200"/>
        <Label name="Label" text="Play"/>
        <Widget name="Lock" with="Button" size="200" active="false"/>
    </Panel>)")
                           .Instantiate(Engine::UIRoot::Current()->camera());
    const auto button = panel->FindNamed("Play")->Get<Engine::Button>();
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });

    UIMainMenu::SetButtonEnableStatus(button, false, "LogList_Title");
    ui.Tap("Lock");
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts("normalBubble"), ElementsAre("Log"));
    button->Click();
    EXPECT_EQ(clicks, 0);

    UIMainMenu::SetButtonEnableStatus(button, true);
    EXPECT_FALSE(ui.IsShown("Lock"));
    button->Click();
    EXPECT_EQ(clicks, 1);
}

TEST_F(UIMainMenuTest, TheSuperOfferCountsDownOnlyIfItEnds) {
    Start();
    EXPECT_TRUE(ui.IsShown("superOffer"));
    EXPECT_FALSE(ui.IsShown("superOffer/superOfferTimer"));
    Net::Rest::StateUser::StateSpecialOffer ending;
    ending.set_timeremaining(3600);
    Data::Profile::Current().LimitedSpecialOffers().Get(UISuperOffer::OfferId).OnSync(ending);
    EXPECT_TRUE(ui.IsShown("superOffer/superOfferTimer"));
}

TEST_F(UIMainMenuTest, BoughtOffersDisappear) {
    Start();
    EXPECT_TRUE(ui.IsShown("premiumButton"));
    ChangeAccount([](Standin::Player& player) { player.user.set_noads(true); });
    EXPECT_FALSE(ui.IsShown("superOffer"));
    EXPECT_TRUE(ui.IsShown("premiumButton"));
}

} // namespace
} // namespace GameCore::UI
