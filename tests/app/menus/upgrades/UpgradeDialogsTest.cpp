/*
 * Tests the dialogs that shorten a running upgrade or stand in the way of a second one. Character
 * upgrades are begun through the buttons of the upgrades screen, workshop upgrades through
 * UpgradeRequests, and the workshop's speed-up dialogs are opened directly with Open. A level and
 * a skill hold each other up, and so do an item and a workbench, so a test that needs several
 * upgrades must end one before it begins the next. It does so by paying gold or by moving the end
 * time in the backend's account to now. The outcome is read from the profile and the screen.
 */
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/upgrades/UpgradesFixture.h"
#include "app/menus/upgrades/speedup/UISpeedItemUp.h"
#include "app/menus/upgrades/speedup/UISpeedMachineUp.h"
#include "config/Config.h"
#include "engine/scene/SoundJournal.h"
#include "engine/widgets/TextLabel.h"
#include "standin/backend/rules/Workshop.h"

#include <map>

namespace GameCore::UI {

namespace {

using testing::Contains;
using testing::ElementsAre;

struct UpgradeDialogsTest : UpgradesFixture {
    static constexpr int Bandage = 1, FirstBench = 1;
    static constexpr double ToastSeconds = 5;

    /// Trains level 11 for 90 minutes, and shows the first skill, which takes 5 minutes and 300 silver.
    void ShowSkillDuringTraining() {
        // Level 10 with no skills leaves both purchases open: level 11 is begun, and Skill1 is the
        // next skill to learn.
        StartRich(10);
        OpenTab("btnParameters");
        Tap("levelUpBtn_buy");
        Tap("btnSkills");
        Tap("Skill1");
    }
    void UpgradeItem() {
        // The request is made without the workshop's screen. It raises the Bandage to level 2, or
        // brings up OtherProgressResearch if another workshop upgrade is running.
        UpgradeRequests::Request(
            {Data::UpgradeType::ItemLevelUpgradeType, Bandage}, Data::Config::Inst().ItemUpgradeLevels[1]);
        ui.Wait(0.6);
    }
    void UpgradeWorkbench() {
        UpgradeRequests::Request(
            {Data::UpgradeType::WorkbenchWeightUpgradeType, FirstBench},
            Data::Config::Inst().WorkbenchWeightLevels[1]);
        ui.Wait(0.6);
    }
    // Needs the dialog open over a running upgrade and enough gold, or the tap on its button would
    // prove nothing.
    void ExpectSlowClosing(const std::string& dialog) {
        const int before = gold();
        ui.Tap(dialog + "/Close");
        ui.Wait(0.1);
        const float alpha = ui.Find(dialog)->Get<Engine::Widget>()->alpha();
        // A tenth of a second after the cross is tapped the dialog has to be partly transparent:
        // neither gone nor still whole.
        EXPECT_TRUE(alpha > 0 && alpha < 1) << dialog;
        // This tap lands during the fade. The button must be dead by then, which the unchanged
        // gold confirms.
        ui.Tap(dialog + "/btnSkipTime");
        ui.Wait(0.4);
        EXPECT_FALSE(ui.IsShown(dialog)) << dialog;
        EXPECT_EQ(gold(), before) << dialog;
    }
    template <class Dialog>
    void Open() {
        PopupManager::Instance()->InitializeDialog<Dialog>(PriorityOfPopupDialog::Normal);
        ui.Wait(0.9);
    }
};

TEST_F(UpgradeDialogsTest, OtherProgressFinishesTheRunningUpgrade) {
    ShowSkillDuringTraining();
    ExpectGoodDialog("OtherProgressResearch", [this] { ui.Tap("skillUpBtn_buy"); });
    Tap("skillUpBtn_buy");
    EXPECT_THAT(ui.Texts("headerLable"), ElementsAre("Runner is training for level 11"));
    EXPECT_THAT(
        ui.Texts("currentResearch"),
        ElementsAre("Finish the current one", "Runner: Level 11", "Finish", "30"));

    const int before = gold();
    Tap("currentResearch/btnForceResearch");
    EXPECT_FALSE(ui.IsShown("OtherProgressResearch"));
    EXPECT_EQ(gold(), before - 30);
    EXPECT_EQ(runner().Level().value(), 11);
    // Finishing the running training does not begin the requested one; the skill has to be bought
    // again.
    EXPECT_EQ(runner().SkillLevel().value(), 0);
}

TEST_F(UpgradeDialogsTest, OtherProgressBuysTheRequestedUpgradeBesideTheRunningOne) {
    ShowSkillDuringTraining();
    Tap("skillUpBtn_buy");
    EXPECT_THAT(
        ui.Texts("nextResearch"),
        ElementsAre("Train without waiting", "Runner: \"Light feet\"", "Train", "5"));

    const int before = gold();
    Tap("nextResearch/btnForceResearch");
    EXPECT_FALSE(ui.IsShown("OtherProgressResearch"));
    EXPECT_EQ(gold(), before - 5);
    EXPECT_EQ(runner().SkillLevel().value(), 1);
    // The skill is learned at once for 5 gold, and the training for level 11 goes on beside it.
    EXPECT_TRUE(training().IsActive().value());
}

TEST_F(UpgradeDialogsTest, OtherProgressOutlastsALackOfGoldAndEndsWithTheUpgrade) {
    ShowSkillDuringTraining();
    // This leaves 1 gold where 30 are needed.
    ChangeAccount([](Standin::Player& player) { player.PayGold(gold() - 1); });
    Tap("skillUpBtn_buy");
    Tap("currentResearch/btnForceResearch");
    EXPECT_TRUE(training().IsActive().value());
    EXPECT_TRUE(ui.IsShown("NeedGold"));
    // The back key closes the request for gold, and the dialog beneath has to return, since the
    // training still runs.
    ui.PressBack();
    ui.WaitFor("OtherProgressResearch");

    // An end time of now completes the training from the backend's side. The dialog then has no
    // upgrade left to offer and must close by itself.
    ChangeAccount([](Standin::Player& player) { player.account.set_characterupgradeend(player.now()); });
    ui.Wait(1);
    EXPECT_EQ(runner().Level().value(), 11);
    EXPECT_FALSE(ui.IsShown("OtherProgressResearch"));
}

TEST_F(UpgradeDialogsTest, GoldFinishesAnItemUpgrade) {
    StartRich(1);
    UpgradeItem();
    ExpectGoodDialog("SpeedItemUp", [this] { Open<UISpeedItemUp>(); });
    Open<UISpeedItemUp>();
    EXPECT_THAT(ui.Texts("SpeedItemUp"), Contains("Bandage"));
    Tap("btnSkipTime");
    EXPECT_EQ(profile().GetItemLevelCell(Bandage).value(), 2);
    EXPECT_FALSE(ui.IsShown("SpeedItemUp"));
}

TEST_F(UpgradeDialogsTest, APriceIsRedWhileThereIsTooLittleGold) {
    StartRich(1);
    UpgradeItem();
    Open<UISpeedItemUp>();
    // The colour is read anew at each call, because the label has to follow the account while the
    // dialog stays open.
    const auto color = [this] { return ui.Find("btnSkipTime/secondLabel")->Get<Engine::TextLabel>()->color; };
    const Engine::Color affordable = color();
    ChangeAccount([](Standin::Player& player) { player.PayGold(gold()); });
    EXPECT_FALSE(color() == affordable);
    ChangeAccount([](Standin::Player& player) { player.AddGold(1'000); });
    // The gold arrives with the dialog still open, so the first colour has to come back without
    // reopening it.
    EXPECT_TRUE(color() == affordable);
}

TEST_F(UpgradeDialogsTest, GoldFinishesAWorkbenchUpgradeThatHoldsUpAnItem) {
    StartRich(1);
    UpgradeWorkbench();
    ExpectGoodDialog(
        "OtherProgressResearch", [this] { UpgradeItem(); }, "-workshop");
    ExpectGoodDialog("SpeedMachineUp", [this] { Open<UISpeedMachineUp>(); });
    Open<UISpeedMachineUp>();
    EXPECT_THAT(ui.Texts("SpeedMachineUp"), Contains("The workbench's capacity grows by 5."));
    Tap("btnSkipTime");
    // A paid finish has to raise the weight level of this workbench from 1 to 2, not just close
    // the dialog.
    EXPECT_EQ(profile().SurvivorWorkbenches().Get(FirstBench).WeightLevel().value(), 2);
    EXPECT_FALSE(ui.IsShown("SpeedMachineUp"));
}

TEST_F(UpgradeDialogsTest, TheSpeedUpDialogsPlayTheirOpeningBackwardsWithDeadButtons) {
    StartRich(10);
    UpgradeItem();
    Open<UISpeedItemUp>();
    ExpectSlowClosing("SpeedItemUp");
    // The item upgrade has to end first, or the request for the workbench would bring up
    // OtherProgressResearch. The same holds below, where the level training is ended before the
    // skill is bought.
    ChangeAccount([](Standin::Player& player) { player.account.set_workshopupgradeend(player.now()); });
    ui.Wait(1);
    UpgradeWorkbench();
    Open<UISpeedMachineUp>();
    ExpectSlowClosing("SpeedMachineUp");
    ui.Wait(ToastSeconds);

    OpenTab("btnParameters");
    Tap("levelUpBtn_buy");
    Tap("levelUpBtn_timer");
    ExpectSlowClosing("SpeedLevelUp");
    ChangeAccount([](Standin::Player& player) { player.account.set_characterupgradeend(player.now()); });
    ui.Wait(ToastSeconds);
    // Whatever the finished training has brought up must be cleared before the skills tab can be
    // tapped.
    DismissDialogs();
    Tap("btnSkills");
    Tap("Skill1");
    Tap("skillUpBtn_buy");
    Tap("skillUpBtn_timer");
    ExpectSlowClosing("SpeedSkillUp");
}

TEST_F(UpgradeDialogsTest, TheSkillDialogClosesBeforeTheOneThatAsksForGold) {
    StartRich(2);
    // All gold goes but the silver stays, so the skill can still be bought while its time cannot
    // be skipped.
    ChangeAccount([](Standin::Player& player) { player.PayGold(gold()); });
    OpenTab("btnSkills");
    Tap("Skill1");
    Tap("skillUpBtn_buy");
    Tap("skillUpBtn_timer");
    ui.Tap("btnSkipTime");
    // The two waits look into the hand-over: after 0.1 seconds the skill dialog is still closing,
    // and after 0.3 it has gone and the request for gold is shown.
    ui.Wait(0.1);
    EXPECT_TRUE(ui.IsShown("SpeedSkillUp"));
    ui.Wait(0.2);
    EXPECT_FALSE(ui.IsShown("SpeedSkillUp"));
    EXPECT_TRUE(ui.IsShown("NeedGold"));
}

TEST_F(UpgradeDialogsTest, TheSkillDialogClicksOnceHoweverItCloses) {
    StartRich(10);
    OpenTab("btnSkills");
    const auto endTraining = [this] {
        ChangeAccount([](Standin::Player& player) { player.account.set_characterupgradeend(player.now()); });
    };
    // A map runs in the order of its keys, so gold comes first, then the cross, then the training
    // that ends by itself. Each way completes the skill, so the order does not matter to the next
    // round.
    const std::map<std::string, std::function<void()>> ways{
        {"the training ends", endTraining},
        {"gold", [this] { ui.Tap("btnSkipTime"); }},
        {"the cross, and the training ends meanwhile",
         [&] {
             // The training ends during the fade, which gives the dialog a second reason to close.
             // It must not click again for it.
             ui.Tap("SpeedSkillUp/Close");
             endTraining();
         }},
    };
    for (const auto& [way, close] : ways) {
        // Each round has learned one more skill, so the rounds use Skill1, Skill2 and Skill3.
        Tap("Skill" + std::to_string(runner().SkillLevel().value() + 1));
        Tap("skillUpBtn_buy");
        Tap("skillUpBtn_timer");
        // The journal begins after the tap that opened the dialog, so the count concerns the
        // closing.
        Engine::SoundJournal sounds;
        close();
        ui.Wait(1);
        EXPECT_FALSE(ui.IsShown("SpeedSkillUp")) << way;
        // One click is expected even where the training ends without a tap, so a closing dialog
        // makes the sound itself.
        EXPECT_THAT(sounds.Take(), Contains("menu_click").Times(1)) << way;
        ui.Wait(ToastSeconds);
        DismissDialogs();
    }
}

TEST_F(UpgradeDialogsTest, TheDialogsFitANewAccount) {
    Start();
    // This upgrade keeps running through the next two checks: the first shows it, and the second
    // needs it to hold up the item.
    UpgradeWorkbench();
    ExpectGoodDialog(
        "SpeedMachineUp", [this] { Open<UISpeedMachineUp>(); }, "-new");
    ExpectGoodDialog(
        "OtherProgressResearch", [this] { UpgradeItem(); }, "-new");

    OpenTab("btnParameters");
    Tap("levelUpBtn_buy");
    ExpectGoodDialog(
        "SpeedLevelUp", [this] { ui.Tap("levelUpBtn_timer"); }, "-new");
}

TEST_F(UpgradeDialogsTest, TheDialogsFitTheLongestAndDearestTraining) {
    // One level below the last and with nine skills learned, the last level and Skill10 are both
    // still to be had.
    StartRich(Data::Profile::MaxLevel - 1, 9);
    OpenTab("btnParameters");
    ExpectGoodLayout("parameters-rich");
    Tap("btnSkills");
    Tap("Skill10");
    Tap("skillUpBtn_buy");
    ExpectGoodDialog(
        "SpeedSkillUp", [this] { ui.Tap("skillUpBtn_timer"); }, "-rich");

    Tap("btnParameters");
    // The training of Skill10 is still running, so the level's buy button opens this dialog.
    ExpectGoodDialog(
        "OtherProgressResearch", [this] { ui.Tap("levelUpBtn_buy"); }, "-rich");
}

TEST_F(UpgradeDialogsTest, TheItemDialogAlsoShowsAProduction) {
    StartRich(1);
    ChangeAccount([](Standin::Player& player) {
        auto& bench = Standin::Workshop::Bench(player, FirstBench);
        // An item and a start time on the bench make a production that began a minute ago, without
        // any upgrade running.
        bench.set_itemid(Bandage);
        bench.set_starttime(player.now() - 60);
    });
    // The dialog learns from this argument that it is to show the workbench's production and not
    // an item upgrade.
    const SpeedItemUpDTO production{&profile().SurvivorWorkbenches().Get(FirstBench)};
    ExpectGoodDialog(
        "SpeedItemUp",
        [&] {
            PopupManager::Instance()->InitializeDialog<UISpeedItemUp>(
                PriorityOfPopupDialog::Normal, production);
            ui.Wait(0.6);
            // The timer goes on while the dialog opens, so just its first digit is checked.
            EXPECT_THAT(ui.Texts("SpeedItemUp/timer"), ElementsAre(testing::MatchesRegex("[89].*")));
            // A production is not sold for gold here; the ad is the one way offered.
            EXPECT_FALSE(ui.IsShown("btnSkipTime"));
            Tap("btnWatchADS");
        },
        "-production");
}

TEST_F(UpgradeDialogsTest, ASpeedUpDialogWithoutItsUpgradeClosesItself) {
    StartRich(1);
    UpgradeWorkbench();
    // The running upgrade belongs to a workbench, so the item dialog finds none of its own. It has
    // to be gone by the end of the wait in Open.
    Open<UISpeedItemUp>();
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

} // namespace

} // namespace GameCore::UI
