/*
 * Works the settings dialog by taps and checks which choices reach the client's settings. One test
 * launches the application again to see that the choices were stored, one covers the language
 * list's closing, and one compares the testers' controls before and after the account becomes an
 * administrator's.
 */
#include "app/screens/profile/UISettings.h"

#include "app/screens/ScreenFixture.h"
#include "app/client/audio/AudioManager.h"
#include "app/client/flow/ActionManager.h"
#include "app/client/flow/SettingsController.h"
#include "app/screens/rewards/RateUsController.h"
#include "app/ui/framework/PopupManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/localisation/Localisation.h"
#include "standin/backend/Player.h"

namespace GameCore::UI {
namespace {

using UISettingsTest = ScreenFixture;

TEST_F(UISettingsTest, LanguageVolumesAndConsentOutliveTheRun) {
    Start();
    // Kept to show that moving the music slider leaves the volume of the sounds alone.
    const float sounds = AudioManager::SoundsVolume();
    Tap("settingsButton");
    ExpectGoodLayout("settings");
    // A tap in the middle sets about half the volume, hence the 0.5 with a tolerance of 0.02 after
    // the relaunch.
    Tap("sliderMusicBackground"); // in its middle
    Tap("sliderAds");
    Tap("bntOpenLanguageList");
    Tap("backgound/Russian");
    EXPECT_FALSE(ui.IsShown("backgound"));
    EXPECT_THAT(ui.Texts("dialogs"), testing::IsSupersetOf({"Настройки", "Русский"}));

    Launch();
    WaitForMainMenu();
    EXPECT_EQ(Engine::Localisation::language(), "Russian");
    EXPECT_NEAR(AudioManager::BackgroundVolume(), 0.5f, 0.02f);
    EXPECT_EQ(AudioManager::SoundsVolume(), sounds);
    EXPECT_FALSE(ActionManager::PersonalAds());
}

TEST_F(UISettingsTest, ATapBesideTheLanguageListClosesIt) {
    Start();
    Tap("settingsButton");
    Tap("bntOpenLanguageList");
    ExpectGoodLayout("settings-languages");
    Tap("sliderAds");
    EXPECT_FALSE(ui.IsShown("backgound"));
    // The tap closes the list but not the settings beneath it.
    EXPECT_TRUE(ui.IsShown("btnLogin"));
}

TEST_F(UISettingsTest, TheTestersControlsWorkOnlyForAnAdministrator) {
    Start();
    // Starts as true so that a working reset is visible as a change to false.
    RateUsController::RateUsShown(true);
    Tap("settingsButton");
    EXPECT_FALSE(ui.IsShown("dialogs/Testers"));
    // The group is hidden from ordinary players. Forcing it active lets the tap reach the button
    // and shows that the handler itself refuses them.
    ui.Find("dialogs")->FindNamed("Testers", Engine::Inactive::Include)->active(true);
    ui.Wait(0.1);
    Tap("btnResetRateUs");
    EXPECT_TRUE(RateUsController::RateUsShown());

    Tap("dialogs/Close");
    ChangeAccount([](Standin::Player& player) { player.user.set_isadmin(true); });
    Tap("settingsButton");
    ExpectGoodLayout("settings-testers");
    Tap("btnResetRateUs");
    EXPECT_FALSE(RateUsController::RateUsShown());
    Tap("btnShowAstralBody");
    EXPECT_TRUE(SettingsController::showAstralBody());
    Tap("btnOpenRateUs");
    EXPECT_TRUE(ui.IsShown("sendBtn"));
}

} // namespace
} // namespace GameCore::UI
