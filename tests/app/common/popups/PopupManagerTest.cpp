/*
 * Exercises the queue of dialogs: which one shows first, which ones wait, and what closes them.
 * PopupManagerTest works on the whole framework and mostly follows one path: Ask queues a dialog
 * with a header, Headers lets time pass and reads what is on the screen, and ConfirmAll taps
 * through the queue to reveal its order. UniqueDialogTest instead shows a manager with a list of
 * its own and writes the listed prefabs as temporary resources, to check how they are loaded,
 * found by their content class and closed.
 */
#include "app/common/flow/ActionQueueController.h"
#include "app/common/popups/FrameworkFixture.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "app/common/resourcebar/EffectManager.h"
#include "engine/core/TemporaryResources.h"
#include "engine/net/DesktopDevice.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/cells/Cell.h"

namespace GameCore::UI {
namespace {

using enum PriorityOfPopupDialog;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class PopupManagerTest : public FrameworkFixture {
protected:
    // Gives the id under which the dialog can be closed later; a request that is turned down gives
    // none.
    std::optional<Guid> Ask(std::string header, PriorityOfPopupDialog priority) {
        return popups->InitializeSimpleDialog(
            PopupType::SimpleDialog, {.header = std::move(header)}, priority);
    }

    /// The headers on the screen, once dialogs have opened and closed.
    std::vector<std::string> Headers() {
        ui.Wait(0.3);
        std::vector<std::string> headers;
        for (const auto& label : framework->FindAllTagged("PopupDialogHeader"))
            headers.push_back(label->Get<Engine::TextLabel>()->text());
        return headers;
    }

    /// Confirms one dialog after another, and returns their headers.
    std::vector<std::string> ConfirmAll() {
        std::vector<std::string> seen;
        // Relies on one header showing at a time. With two on the screen both would be recorded,
        // but a single tap follows, so the one left over would be recorded again.
        for (auto headers = Headers(); !headers.empty(); headers = Headers()) {
            seen.insert(seen.end(), headers.begin(), headers.end());
            ui.Tap("SimpleDialog/Positive");
        }
        return seen;
    }

    Cell<bool> close;
};

TEST_F(PopupManagerTest, AHigherPriorityPreemptsAndEqualOnesKeepTheirOrder) {
    Ask("normal 1", Normal);
    Ask("low", Low);
    Ask("normal 2", Normal);
    EXPECT_THAT(Headers(), ElementsAre("normal 1"));

    // "high 1" covers "normal 1" without closing it: the covered dialog comes back once both high
    // ones are confirmed, still ahead of "normal 2". "low" was requested second and yet comes
    // last.
    Ask("high 1", High);
    Ask("high 2", High);
    EXPECT_THAT(ConfirmAll(), ElementsAre("high 1", "high 2", "normal 1", "normal 2", "low"));
    EXPECT_TRUE(popups->IsEmpty());
}

TEST_F(PopupManagerTest, TheBackgroundBlocksTheScreenOnlyWhileADialogIsQueued) {
    // Placed far to the left, beside the dialog, so that what blocks the tap is the background and
    // not the dialog's panel.
    Show(R"(<ui.Button name="Below" at="-800 0"/>)");
    Ask("question", Normal);
    ui.Wait(0.3);
    // Tap throws when the button can't be reached.
    EXPECT_THROW(ui.Tap("Below"), std::runtime_error);
    ConfirmAll();
    EXPECT_NO_THROW(ui.Tap("Below"));
}

TEST_F(PopupManagerTest, DialogsAreParkedDuringARewardEffect) {
    const auto effects = stage.root()->Create("Effects")->Add<Effects::EffectManager>();
    // Disabled so that the state changes through the SwitchState calls of the test alone.
    effects->enabled(false);
    Ask("earlier", Low);
    effects->SwitchState(StateOfManager::Running);
    // A parked dialog still gets an id, so the caller can't tell from the result that it has to
    // wait.
    EXPECT_TRUE(Ask("normal 1", Normal));
    Ask("high", High);
    // "earlier" was queued before the effect began and is therefore still shown. The two parked
    // dialogs don't count as queued, which is why the manager reports itself empty.
    EXPECT_THAT(ConfirmAll(), ElementsAre("earlier"));
    EXPECT_TRUE(popups->IsEmpty());

    effects->SwitchState(StateOfManager::Awaiting);
    Ask("normal 2", Normal);
    // Once released, the parked dialogs line up by priority with the new one, and "normal 1" keeps
    // its place before "normal 2".
    EXPECT_THAT(ConfirmAll(), ElementsAre("high", "normal 1", "normal 2"));
}

TEST_F(PopupManagerTest, WhileTheActionQueueIsLockedOnlyUrgentDialogsLeaveThePark) {
    const auto effects = stage.root()->Create("Effects")->Add<Effects::EffectManager>();
    effects->enabled(false);
    effects->SwitchState(StateOfManager::Running);
    Ask("high", High);
    Ask("very high", VeryHigh);
    // Locked before the effect ends, so the lock is already in force when the parked dialogs could
    // leave.
    ActionQueueController::Inst().Lock();
    effects->SwitchState(StateOfManager::Awaiting);
    EXPECT_THAT(ConfirmAll(), ElementsAre("very high"));
    // The lock holds back parked dialogs but not new ones: even a low priority gets through, while
    // "high" stays parked.
    Ask("later", Low);
    EXPECT_THAT(ConfirmAll(), ElementsAre("later"));

    ActionQueueController::Inst().Unlock();
    Ask("newer", High);
    // "high" was parked first, so after the unlocking it precedes "newer", which has the same
    // priority.
    EXPECT_THAT(ConfirmAll(), ElementsAre("high", "newer"));
}

TEST_F(PopupManagerTest, ClosingOperationsSpareThePriorityDialogs) {
    Ask("low", Low);
    Ask("high", High);
    const Guid veryHigh = Ask("very high", VeryHigh).value();
    // No priority is given, so this error gets the default one, which protects it from the closing
    // calls below.
    const Guid error = popups->InitializeErrorDialog(PopupType::Error, {.header = "error"}).value();
    // The explicit Normal takes that protection away: this error disappears together with "low"
    // and "high".
    popups->InitializeErrorDialog(PopupType::Error, {.header = "mild error"}, Normal);
    ui.Frame();

    // The singular form closes nothing while a priority dialog is in front. The plural one passes
    // over such dialogs and removes the others from the queue.
    EXPECT_FALSE(popups->CloseNonPriorityPopupDialog());
    EXPECT_TRUE(popups->CloseNonPriorityPopupDialogs());
    // The id of a protected error is valid but doesn't close it, whereas the very high dialog can
    // be closed by its id.
    EXPECT_FALSE(popups->FindAndClosePopupDialog(error));
    EXPECT_THAT(Headers(), ElementsAre("very high", "error"));
    EXPECT_TRUE(popups->FindAndClosePopupDialog(veryHigh));
    EXPECT_THAT(Headers(), ElementsAre("error"));
}

TEST_F(PopupManagerTest, TheBackKeyClosesABubbleFirstAndThenOneDialogAtATime) {
    Ask("first", Normal);
    Ask("second", Normal);
    // Opened last, over both dialogs, so the first press of the back key has a bubble to close.
    tooltips->SetSpeachText(framework, "bubble");
    ui.PressBack();
    ui.PressBack(); // too soon
    EXPECT_FALSE(tooltips->isActive());
    // The second press had no effect, so "first" is still there. The wait inside Headers also puts
    // enough time between the presses for the third one to count.
    EXPECT_THAT(Headers(), ElementsAre("first"));
    ui.PressBack();
    EXPECT_THAT(Headers(), ElementsAre("second"));
}

TEST_F(PopupManagerTest, AStandbyScreenDimsLateAndClosesWhenItsCellChanges) {
    // A type that isn't a standby screen is refused.
    EXPECT_FALSE(popups->InitializeStandbyScreen(PopupType::Error, close));
    // The cell is already true when the screen is requested and then falls to false. Neither
    // closes the screen; the change to true further down does.
    close.value(true);
    popups->InitializeStandbyScreen(PopupType::StandbyOfConnectionToServer, close);
    close.value(false);
    ui.Wait(2.4);
    EXPECT_THAT(ui.Texts(), Contains("Connecting to the server"));
    // The veil comes between 2.4 and 2.6 seconds after the request, so a short wait doesn't darken
    // the screen.
    EXPECT_FALSE(ui.IsShown("priorityQueue/Veil"));
    ui.Wait(0.2);
    EXPECT_TRUE(ui.IsShown("priorityQueue/Veil"));

    close.value(true);
    EXPECT_THAT(Headers(), IsEmpty());
    // Nothing may be left to catch taps once the screen has closed, not even an invisible
    // background.
    EXPECT_FALSE(root->HitAt(ScreenPoint({})));
}

TEST_F(PopupManagerTest, AStandbyScreenDoesNotTimeOutBehindAnError) {
    const Engine::DesktopDevice device;
    // The last argument is the timeout in seconds.
    popups->InitializeStandbyScreen(PopupType::StandbyOfProcessingRequestToStore, close, 3);
    ui.Wait(1.5);
    EXPECT_THAT(ui.Texts(), Contains(testing::EndsWith(" Google Play")));

    popups->InitializeErrorDialog(PopupType::ErrorOfNoConnection);
    // The error stays in front for 5 seconds, longer than the whole timeout, and that time must
    // not count for the standby screen behind it.
    ui.Wait(5);
    EXPECT_THAT(Headers(), ElementsAre("No connection"));
    ui.Tap("ErrorDialog/Exit");
    ui.Wait(0.7);
    // Still there: the screen has used 1.5 seconds before the error and 0.7 + 0.3 after it, the
    // 0.3 being the wait in Headers. That makes 2.5 of its 3 seconds, and the next half second
    // uses up the rest.
    EXPECT_THAT(Headers(), ElementsAre("Please wait"));
    ui.Wait(0.5);
    EXPECT_TRUE(popups->IsEmpty());
}

TEST_F(PopupManagerTest, AnErrorFallsBackOnTheGenericTexts) {
    popups->InitializeErrorDialog(PopupType::ErrorOfQuit, {.description = "custom"});
    ui.Wait(0.3);
    // Just the description is overridden, so the header comes from the generic text and the button
    // keeps the label of its type.
    EXPECT_THAT(ui.Texts(), ElementsAre("Something went wrong", "custom", "Quit"));
    ui.Tap("ErrorDialog/Exit");
    EXPECT_TRUE(stage.hasQuit());
}

TEST_F(PopupManagerTest, TheQuitDialogIsSingleAndAnActionReplacesQuitting) {
    int runs = 0;
    // An action given for a button runs in place of what the button does by default, here
    // quitting.
    const DialogOverrides counting{.actions = {{ButtonType::ButtonNegative, [&] { ++runs; }}}};
    EXPECT_TRUE(popups->InitializeSimpleDialog(PopupType::SimpleDialogOfQuit, counting));
    // Refused because a quit dialog is already open; the request succeeds again after that one has
    // closed.
    EXPECT_FALSE(popups->InitializeSimpleDialog(PopupType::SimpleDialogOfQuit));
    ui.Wait(0.3);
    const auto leave = ui.Find("Negative")->Get<Engine::Button>();
    leave->Click();
    // The second click comes before the dialog has gone, and the action must still run just once.
    leave->Click();
    ui.Wait(0.3);
    EXPECT_EQ(runs, 1);
    EXPECT_FALSE(stage.hasQuit());

    EXPECT_TRUE(popups->InitializeSimpleDialog(PopupType::SimpleDialogOfQuit));
    ui.Wait(0.3);
    ui.Tap("Negative");
    EXPECT_TRUE(stage.hasQuit());
}

// Content that makes its argument visible to a test: the panel becomes as wide as the level passed
// in, or 1 wide if the dialog was opened without an argument.
class LevelContent final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override {
        const auto* const dto = DTO<LevelUpDTO>();
        object()->Get<Engine::Panel>()->width(dto ? float(dto->Level) : 1);
    }
};
// Registers the class under the name by which the prefabs below attach it, as in
// with="LevelContent".
const Engine::FieldTable LevelContent::fields = Engine::Describe<LevelContent>("LevelContent");

using UniqueDialogTest = Engine::WidgetFixture;

TEST_F(UniqueDialogTest, IsReportedIfItsListLacksOrMisspellsIt) {
    // "Levle" is reported twice, as a name without a file and through Level.xml, which no name
    // matches. "help" brings no error although the file is Help.xml, so case doesn't matter.
    Show(R"(<Prefabs.UI.Popups.Manager prefabsOfUniquePopupDialogsNames="Levle help"/>)");
    const Engine::TemporaryResources resources;
    resources.Write("Prefabs/UI/Popups/Unique/Help.xml", "<Panel/>");
    resources.Write("Prefabs/UI/Popups/Unique/Level.xml", "<Panel/>");
    const Engine::LogCapture mistakes;
    // The result false means that the loading ended in its first step, with no need to resume it
    // again.
    EXPECT_FALSE(PopupManager::Instance()->LoadPrefabsAsync().Resume());
    EXPECT_EQ(
        mistakes.texts(Engine::LogLevel::Error),
        "Prefabs/UI/Popups/Manager.xml lists Levle, but there is no Prefabs/UI/Popups/Unique/Levle.xml\n"
        "Prefabs/UI/Popups/Manager.xml lacks Level, so Prefabs/UI/Popups/Unique/Level.xml isn't loaded\n");
}

TEST_F(UniqueDialogTest, MayPlayItsOpeningBackwardsUnlessAnotherHidesIt) {
    Show(R"(<Prefabs.UI.Popups.Manager prefabsOfUniquePopupDialogsNames="Level"/>)");
    const Engine::TemporaryResources resources;
    // ClosesBackwards delays the end of the dialog: after Close() it fades out first and is
    // destroyed afterwards.
    resources.Write("Prefabs/UI/Popups/Unique/Level.xml", R"(<Panel with="LevelContent ClosesBackwards"/>)");
    const auto popups = PopupManager::Instance();
    EXPECT_FALSE(popups->LoadPrefabsAsync().Resume());
    for (const bool isHidden : {false, true}) {
        popups->InitializeDialog<LevelContent>(Normal);
        ui.Wait(0.3);
        const auto dialog = ui.Find("Level");
        dialog->Get<LevelContent>()->Close();
        ui.Wait(0.1);
        // The handle turns false once the dialog is destroyed, so at 0.1 seconds it must still
        // hold, with the fading under way.
        ASSERT_TRUE(dialog);
        EXPECT_LT(dialog->Get<Engine::Panel>()->alpha(), 1);
        // A dialog with a higher priority hides the fading one, which then ends within 0.02
        // seconds instead of playing on unseen.
        if (isHidden) popups->InitializeDialog<LevelContent>(High);
        ui.Wait(isHidden ? 0.02 : 0.2);
        EXPECT_FALSE(dialog);
    }
}

TEST_F(UniqueDialogTest, IsFoundByItsContentWhichGetsTheArgument) {
    Show(R"(<Prefabs.UI.Popups.Manager prefabsOfUniquePopupDialogsNames="Other Level"/>)");
    const Engine::TemporaryResources resources;
    resources.Write("Prefabs/UI/Popups/Unique/Other.xml", "<Panel/>");
    resources.Write(
        "Prefabs/UI/Popups/Unique/Level.xml",
        R"(<Panel with="LevelContent"><Widget name="Close" tag="ButtonExit" with="Button" size="90"/></Panel>)");
    const auto popups = PopupManager::Instance();
    // Before the prefabs are loaded there is nothing to open, so the request gives no id.
    EXPECT_FALSE(popups->InitializeErrorDialog(PopupType::Error));
    EXPECT_FALSE(popups->LoadPrefabsAsync().Resume());

    // Level.xml does have a Button, but on a child. The class is sought on the root of each
    // prefab, so no dialog is found.
    EXPECT_FALSE(popups->InitializeDialog<Engine::Button>(Normal));
    popups->InitializeDialog<LevelContent>(Normal, LevelUpDTO{.Level = 7});
    // The same dialog may be queued twice, and each copy keeps its own argument: the first is 7
    // wide, the second, without one, 1 wide.
    popups->InitializeDialog<LevelContent>(Normal);
    ui.Wait(0.3);
    EXPECT_EQ(ui.Find("Level")->Get<Engine::Panel>()->width(), 7);
    // The ButtonExit tag is what makes this button close the dialog; the prefab sets no action for
    // it.
    ui.Tap("Level/Close");
    ui.Wait(0.3);
    EXPECT_EQ(ui.Find("Level")->Get<Engine::Panel>()->width(), 1);
    ui.Find("Level")->Get<LevelContent>()->Close();
    ui.Wait(0.1);
    EXPECT_TRUE(popups->IsEmpty());

    Cell<bool> close;
    // A prefab can also be chosen by name, but it must carry the requested content, which
    // Other.xml lacks.
    EXPECT_FALSE(popups->InitializeDialog<LevelContent>("Other", Normal));
    // The cell is passed by its address, so it has to outlive the dialog.
    popups->InitializeDialog<LevelContent>("Level", Normal, {}, PopupType::Unique, &close);
    ui.Wait(0.3);
    EXPECT_TRUE(ui.IsShown("Level"));
    close.value(true);
    ui.Wait(0.1);
    EXPECT_TRUE(popups->IsEmpty());
}

} // namespace
} // namespace GameCore::UI
