/*
 * Drives the whole app through changes of state and checks which panels, windows and dialogs stay
 * visible. The small component classes stand for the kinds of object the panel pool tells apart by
 * interface: a screen panel, a popup window, or both. Tests create them in the running stage,
 * register them with the pool and then switch states or press the back key. The last tests cover
 * the switches for testers and the log viewer, which depend on the account and on the lines logged
 * so far.
 */
#include "app/common/flow/StateMachine.h"

#include "app/AppFixture.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/SettingsController.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/testers/HideAdminElements.h"
#include "app/common/testers/UILogList.h"
#include "app/menus/main/UIMainMenu.h"
#include "engine/scene/Stage.h"
#include "standin/backend/Player.h"

namespace GameCore {
namespace {

using UI::PopupManager;
using UI::PopupType;

class PlainWindow final : public Engine::Component, public IUIPopUpWindow {};
class PanelAndWindow final : public Engine::Component, public IUIRootNode, public IUIPopUpWindow {};
class PlainPanel final : public Engine::Component, public IUIRootNode {
public:
    // Holds the target state of the switch that last disabled the panel. It is read in onDisable,
    // so a later hiding overwrites an earlier one.
    GameState hiddenBy = GameState::Error;

private:
    void onDisable() override { hiddenBy = StateMachine::StateNext(); }
};

class StateMachineTest : public AppFixture {
protected:
    template <class T>
    static Engine::Handle<Engine::SceneObject> Create() {
        // The component is added before the object is registered, so the pool receives an object
        // that already has its panel or window class.
        const auto object = Engine::Stage::Current().root()->Create("Test");
        object->Add<T>();
        StateMachine::panelPool()->Register(object);
        return object;
    }

    void PressBack() {
        // The half second after the key lets a closing animation finish before the caller checks
        // the outcome.
        ui.PressBack();
        ui.Wait(0.5);
    }
};

TEST_F(StateMachineTest, TheBackKeyClosesABubbleThenADialogThenAWindowThenTheScreen) {
    Start();
    StateMachine::State(GameState::Settings);
    const auto window = Create<PlainWindow>();
    // The empty action never asks for the next one, so it stays active by itself; closing the
    // window further down is expected to end it.
    ActionQueueController::Inst().AddAction([] {});
    PopupManager::Instance()->InitializeSimpleDialog(PopupType::SimpleDialog, {.header = "Hello"});
    ui.Wait(0.5);
    UI::TooltipManager::Instance()->SetSpeachText(window, "Tip");

    // Each press may close one layer only, from the top down: bubble, dialog, window, screen. On
    // the main menu, where nothing is left to close, the last press asks whether to quit.
    PressBack();
    EXPECT_FALSE(UI::TooltipManager::Instance()->isActive());
    EXPECT_FALSE(PopupManager::Instance()->IsEmpty());
    PressBack();
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_TRUE(window->active());
    PressBack();
    EXPECT_FALSE(window->active());
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());
    EXPECT_EQ(StateMachine::State(), GameState::Settings);
    PressBack();
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
    PressBack();
    EXPECT_TRUE(PopupManager::Instance()->PopupDialogIsDisplayed(PopupType::SimpleDialogOfQuit));
}

TEST_F(StateMachineTest, TheBackKeyIsIgnoredDuringStartUp) {
    Launch();
    // Waits only until the state machine exists, which is before the first state is entered; until
    // then the state reads Error. The back action is called directly at that moment and must leave
    // the start-up undisturbed.
    ui.WaitUntil([] { return bool(StateMachine::Instance()); });
    StateMachine::BackButtonAction();
    EXPECT_EQ(StateMachine::State(), GameState::Error);

    WaitForMainMenu();
    EXPECT_TRUE(ui.IsShown("MainMenu"));
}

TEST_F(StateMachineTest, ASwitchHidesOtherPanelsAndDialogsButNoWindowOrError) {
    Start();
    const auto window = Create<PlainWindow>();
    PopupManager::Instance()->InitializeSimpleDialog(PopupType::SimpleDialog);
    PopupManager::Instance()->InitializeErrorDialog(PopupType::Error);

    // Ads has no screen of its own, so the menu panel stays although its background goes. The
    // switch to DailyQuests then replaces the menu and brings the background back.
    StateMachine::State(GameState::Ads);
    EXPECT_TRUE(ui.IsShown("MainMenu")) << "that state has no screen";
    EXPECT_FALSE(ui.IsShown("MainBackground"));

    StateMachine::State(GameState::DailyQuests);
    ui.Wait(0.5);
    EXPECT_FALSE(ui.IsShown("MainMenu"));
    EXPECT_TRUE(ui.IsShown("MainBackground"));
    EXPECT_TRUE(window->active());
    EXPECT_FALSE(PopupManager::Instance()->PopupDialogIsDisplayed(PopupType::SimpleDialog));
    EXPECT_TRUE(PopupManager::Instance()->PopupDialogIsDisplayed(PopupType::Error));
}

TEST_F(StateMachineTest, PanelsCanBeSwitchedAloneKeptOrHiddenTogether) {
    Start();
    PanelPool& pool = *StateMachine::panelPool();
    const auto panel = Create<PlainPanel>(), both = Create<PanelAndWindow>();
    StateMachine::DeactivateAllPanels();
    EXPECT_FALSE(ui.IsShown("MainMenu") || panel->active() || both->active());
    // Activating through the pool shows one panel without hiding the others, unlike a change of
    // state, so both can be active while the menu stays hidden.
    pool.Activate<PlainPanel>();
    pool.Activate<PanelAndWindow>();
    EXPECT_TRUE(panel->active() && both->active());
    EXPECT_FALSE(ui.IsShown("MainMenu"));

    // The exemption covers the next switch only: DailyQuests leaves PlainPanel active, and
    // StoryQuests hides it with no call to withdraw the exemption.
    pool.DoNotDeactivate({typeid(PlainPanel)});
    StateMachine::State(GameState::DailyQuests);
    EXPECT_TRUE(panel->active() && both->active());
    // No frame runs between a switch and its checks. PanelAndWindow was still active right after
    // the previous switch; once it is listed here, it must be gone at once.
    pool.DoNotAnimate({typeid(PanelAndWindow)});
    StateMachine::State(GameState::StoryQuests);
    EXPECT_FALSE(panel->active() || both->active());
    EXPECT_EQ(panel->Get<PlainPanel>()->hiddenBy, GameState::StoryQuests);

    StateMachine::ActivatePopup(typeid(PanelAndWindow));
    EXPECT_TRUE(both->active());
    StateMachine::DeactivateAllPopups();
    EXPECT_FALSE(both->active());
}

TEST_F(StateMachineTest, PanelsAreFoundByTheFullNameOfTheirClass) {
    Start();
    const PanelPool& pool = *StateMachine::panelPool();
    EXPECT_EQ(pool.GetByName("GameCore::UI::UIMainMenu"), UI::UIMainMenu::instance());
    // The class name without its namespaces finds nothing and yields an empty handle.
    EXPECT_FALSE(pool.GetByName("UIMainMenu"));
}

TEST_F(StateMachineTest, OnlyAnAdministratorHasTheTestersSwitchesInAReleaseBuild) {
    Start();
    // The stored choice is ignored for an ordinary account, which reads true regardless. It is
    // kept all the same: once the account is an administrator's, the getter returns the false set
    // here.
    SettingsController::isBotsOn(false);
    EXPECT_TRUE(SettingsController::isBotsOn());
    EXPECT_FALSE(Create<HideAdminElements>()->active());

    ChangeAccount([](Standin::Player& player) { player.user.set_isadmin(true); });
    EXPECT_FALSE(SettingsController::isBotsOn());
    const auto control = Create<HideAdminElements>();
    EXPECT_TRUE(control->active());

    HideAdminElements::HideAllAdminButton();
    EXPECT_FALSE(control->active());
    // Hiding the buttons also applies to elements created afterwards, even for an administrator.
    EXPECT_FALSE(Create<HideAdminElements>()->active());
}

TEST_F(StateMachineTest, TheLogViewerShowsTheNewestLinesOfATag) {
    Start();
    // Odd numbers get the Purchase tag, so the newest such line is 2099 and the one before it
    // 2097.
    for (int i = 0; i < 2100; ++i)
        UILogList::Log(std::to_string(i), i % 2 ? UILogList::Tag::Purchase : UILogList::Tag::None);
    UILogList::instance()->Init(UILogList::Tag::Request);
    ui.Frame();

    ui.Tap("LogList/Purchase");
    ExpectGoodLayout("log");
    const std::string listing = ui.Texts("labelForLogs").at(0);
    // The bracketed number is 99 below the logged one: 2099 appears as 2000 and 1599 as 1500. It
    // steps by two because lines of other tags are numbered too; 2099 down to 1599 makes 251
    // Purchase lines.
    EXPECT_THAT(listing, testing::StartsWith("[_2000_] [Purchase] - 2099\n\n[_1998_]"));
    EXPECT_THAT(listing, testing::EndsWith("[_1500_] [Purchase] - 1599\n\n"));
    ui.Tap("LogList/Back");
    EXPECT_FALSE(ui.IsShown("LogList"));
}

} // namespace
} // namespace GameCore
