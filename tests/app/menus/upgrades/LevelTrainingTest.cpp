/*
 * Takes the level training on the parameters tab from purchase to completion: by waiting, by gold
 * and by ads, and also where it must not begin. Each test prepares an account, opens the tab and
 * taps the buttons as a player would. It then compares the labels with the profile that runner(),
 * training(), silver() and gold() read. Taps on the buy button start a training, after which the
 * timer button takes its place and opens the SpeedLevelUp dialog.
 */
#include "app/menus/upgrades/UpgradesFixture.h"

namespace GameCore::UI {

namespace {

using testing::Contains;
using testing::ElementsAre;

using LevelTrainingTest = UpgradesFixture;

TEST_F(LevelTrainingTest, ANewPlayerPaysSilverAndWaitsForTheLevel) {
    Start();
    OpenTab("btnParameters");
    EXPECT_THAT(ui.Texts("levelUpBtn_buy"), ElementsAre("Train", "100", "!"));
    EXPECT_THAT(ui.Texts("labelTime"), ElementsAre("Training time: 1m 0s"));
    EXPECT_THAT(ui.Texts("AttributeRow"), ElementsAre("Speed", "5", "+1"));
    ExpectGoodLayout("parameters-new");

    const int before = silver();
    Tap("levelUpBtn_buy");
    EXPECT_EQ(silver(), before - 100);
    EXPECT_FALSE(ui.IsShown("levelUpBtn_buy"));
    EXPECT_THAT(ui.Texts("levelUpBtn_timer"), ElementsAre("1m 0s"));
    EXPECT_THAT(ui.Texts("labelTime"), ElementsAre("Training is under way"));

    // The dialog is left open while the training runs out, so that its closing by itself is tested
    // too.
    Tap("levelUpBtn_timer");
    EXPECT_TRUE(ui.IsShown("SpeedLevelUp"));
    // The training takes 60 seconds; the limit of 70 leaves 10 to spare.
    ui.WaitUntil([] { return runner().Level().value() == 2; }, 70);
    ui.Wait(0.3);
    EXPECT_FALSE(ui.IsShown("SpeedLevelUp"));
    EXPECT_TRUE(ui.IsShown("levelUpBtn_buy"));
    EXPECT_THAT(ui.Texts("Parameters/AttributeRow"), ElementsAre("Speed", "6", "+1"));
}

TEST_F(LevelTrainingTest, GoldFinishesTheTraining) {
    StartRich(10); // 90 minutes, at 20 gold an hour
    OpenTab("btnParameters");
    Tap("levelUpBtn_buy");
    ExpectGoodLayout("parameters-training");
    ExpectGoodDialog("SpeedLevelUp", [this] { ui.Tap("levelUpBtn_timer"); });

    Tap("levelUpBtn_timer");
    EXPECT_THAT(ui.Texts("SpeedLevelUp"), Contains("Runner is training for level 11"));
    // 90 minutes are 1.5 hours, and 1.5 * 20 gives the price of 30 gold.
    EXPECT_THAT(ui.Texts("btnSkipTime"), ElementsAre("Speed up", "30"));
    const int before = gold();
    Tap("btnSkipTime");
    EXPECT_EQ(gold(), before - 30);
    EXPECT_EQ(runner().Level().value(), 11);
    EXPECT_FALSE(ui.IsShown("SpeedLevelUp"));
}

TEST_F(LevelTrainingTest, EachAdCutsHalfAnHourAndTheLastOneFinishes) {
    StartRich(9); // 60 minutes
    OpenTab("btnParameters");
    Tap("levelUpBtn_buy");
    Tap("levelUpBtn_timer");
    const int before = gold();
    const auto watchAd = [this] {
        Tap("btnWatchADS");
        ui.Wait(1.5);
    };

    EXPECT_THAT(ui.Texts("btnWatchADS"), ElementsAre("Cut 30m"));
    watchAd();
    // Of 60 minutes one ad leaves 30, which is 1800 seconds. The tolerance of 10 allows for the
    // time that passes while the ad is watched.
    EXPECT_NEAR(training().TimeLeft().value(), 30 * 60, 10);
    // What is left now is no more than one ad cuts, so the button promises the end instead of 30
    // minutes.
    EXPECT_THAT(ui.Texts("btnWatchADS"), ElementsAre("Finish now"));
    watchAd();
    EXPECT_EQ(runner().Level().value(), 10);
    // Ads are the whole payment here; the gold must be untouched.
    EXPECT_EQ(gold(), before);
    EXPECT_FALSE(ui.IsShown("SpeedLevelUp"));
}

TEST_F(LevelTrainingTest, PremiumHidesTheTrainingTimeAndAdRemovalTheAdIcon) {
    StartRich(10);
    OpenTab("btnParameters");
    ChangeAccount([](Standin::Player& player) { player.user.set_noads(true); });
    Tap("levelUpBtn_buy");
    Tap("levelUpBtn_timer");
    EXPECT_THAT(ui.Texts("btnWatchADS"), ElementsAre("Cut 30m"));
    // Ad removal takes away the icon, but the button keeps its offer of 30 minutes.
    EXPECT_FALSE(ui.IsShown("btnWatchADS/Icon"));

    // The time is still shown although ads are removed, so its hiding below is due to premium
    // alone.
    EXPECT_TRUE(ui.IsShown("Parameters/labelTime"));
    ChangeAccount([](Standin::Player& player) { player.account.set_premiumend(player.now() + 3600); });
    EXPECT_FALSE(ui.IsShown("Parameters/labelTime"));
}

TEST_F(LevelTrainingTest, TooLittleSilverStartsNothing) {
    Start([](Standin::Player& player) {
        // Paying all but 99 of the starting silver leaves exactly 99, one less than the price of
        // 100.
        player.PaySilver(player.Setting(Data::CommonProp::StartSilver) - 99);
    });
    OpenTab("btnParameters");
    EXPECT_FALSE(ui.IsShown("levelUpBtn_buy/Plus"));
    Tap("levelUpBtn_buy");
    EXPECT_TRUE(ui.IsShown("NeedSilver"));
    EXPECT_FALSE(training().IsActive().value());
    EXPECT_EQ(silver(), 99);
}

TEST_F(LevelTrainingTest, TheLastLevelAndALockedCharacterOfferNoTraining) {
    StartRich(Data::Profile::MaxLevel);
    OpenTab("btnParameters");
    // The two ids stand for two reasons: the Runner has reached the last level, and character 6 is
    // locked.
    for (const int id : {Runner, 6}) {
        UICharacterSelection::instance()->SelectCharacter(id);
        ui.Frame();
        // A row with a gain has three texts, such as Speed, 5 and +1. Without a gain the name and
        // the value remain.
        EXPECT_EQ(ui.Texts("AttributeRow").size(), 2u) << "no gain";
        for (const auto part : {"levelUpBtn_buy", "levelUpBtn_timer", "labelTime"})
            EXPECT_FALSE(ui.IsShown(part)) << part;
    }
}

} // namespace

} // namespace GameCore::UI
