#include "app/menus/settings/UISettings.h"

#include "app/ScreenFixture.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/SettingsController.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/rateus/RateUsController.h"
#include "app/common/testers/UILogList.h"
#include "backend/RefuseWith.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Files.h"
#include "engine/core/Preferences.h"
#include "engine/net/FaultyHttp.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/localisation/Localisation.h"
#include "standin/backend/Player.h"
#include "standin/sdk/Sdks.h"

namespace GameCore::UI {
namespace {

using Fault = Engine::FaultyHttp::Fault;
using UISettingsTest = ScreenFixture;

TEST_F(UISettingsTest, LanguageVolumesAndConsentOutliveTheRun) {
    Start();
    const float sounds = AudioManager::SoundsVolume();
    Tap("settingsButton");
    ExpectGoodLayout("settings");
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

TEST_F(UISettingsTest, AreStoredWhenTheDialogCloses) {
    Start();
    Tap("settingsButton");
    Tap("sliderMusicBackground"); // in its middle
    Back();
    // Becomes the current one, as at the next start.
    const Engine::Preferences stored(Engine::Files::persistentFolder() / "preferences.json");
    EXPECT_NEAR(AudioManager::BackgroundVolume(), 0.5f, 0.02f);
}

TEST_F(UISettingsTest, ATapBesideTheLanguageListClosesItEvenAfterAnotherDialog) {
    Start();
    Tap("settingsButton");
    Tap("bntOpenLanguageList");
    ExpectGoodLayout("settings-languages");
    PopupManager::Instance()->InitializeSimpleDialog(PopupType::SimpleDialog);
    ui.Wait(0.5);
    EXPECT_FALSE(ui.IsShown("backgound"));
    Back();
    EXPECT_TRUE(ui.IsShown("backgound"));
    Tap("sliderAds/Box");
    EXPECT_FALSE(ui.IsShown("backgound"));
    EXPECT_TRUE(ui.IsShown("btnLogin"));
}

TEST_F(UISettingsTest, TheSignInButtonLinksTheAccountOnceThePlatformAgrees) {
    Start();
    const auto account = profile().UserId().value();
    Tap("settingsButton");
    Tap("btnLogin");
    EXPECT_THAT(ui.Texts("btnLogin"), testing::ElementsAre("Link account"));

    sdks().signIn.result = {Sdk::SignInStatus::Success, "ann", "Ann"};
    Tap("btnLogin");
    EXPECT_THAT(ui.Texts("btnLogin"), testing::ElementsAre("Unlink account"));
    Tap("btnLogin");
    EXPECT_THAT(ui.Texts("btnLogin"), testing::ElementsAre("Link account"));

    Net::Rest::RestClient::Inst().credentials().DeleteAuthToken();
    Start();
    EXPECT_EQ(profile().UserId().value(), account);
}

TEST_F(UISettingsTest, AFailedSignInLeavesThePlayerWithHisAccount) {
    expectsErrors = true;
    Start();
    const auto account = profile().UserId().value();
    sdks().signIn.result = {Sdk::SignInStatus::Success, "ann", "Ann"};
    for (const Fault& fault : {RefuseWith(500), Fault::Reply(404)}) {
        http().script = [&](const auto& request) {
            return request.url.ends_with("/auth/login") ? fault : Fault{};
        };
        Tap("settingsButton");
        Tap("btnLogin");
        EXPECT_THAT(ui.Texts("ErrorDialog"), testing::Contains("Something went wrong"));
        ui.TapText("OK");
        ui.Wait(3);
        EXPECT_FALSE(ui.IsShown("ErrorDialog"));
        EXPECT_THAT(ui.Texts("btnLogin"), testing::ElementsAre("Link account"));
        Back();
        http().script = {};
        ChangeAccount([](Standin::Player& player) { player.user.set_level(player.user.level() + 1); });
        ui.WaitFor("ProfileLevelUp");
        DismissDialogs();
    }

    Net::Rest::RestClient::Inst().credentials().authToken("expired");
    Start();
    EXPECT_EQ(profile().UserId().value(), account) << "it is still a guest's";
}

TEST_F(UISettingsTest, ATesterFlipsTheSwitchesAndHidesThem) {
    Start([](Standin::Player& player) { player.user.set_isadmin(true); });
    Tap("settingsButton");
    const std::pair<const char*, bool (*)()> switches[] = {
        {"btnBotsOn", [] { return SettingsController::isBotsOn(); }},
        {"btnShowAstralBody", [] { return SettingsController::showAstralBody(); }},
        {"btnEnableFlashlight", [] { return SettingsController::Instance()->EnableFlashLight; }},
        {"btnADS", [] { return ActionManager::Instance()->ADSEnabled; }},
        {"btnLogsDisplay", [] { return UILogList::isShowLogsOnDisplay(); }}};
    for (const auto& [control, isOn] : switches) {
        const bool wasOn = isOn();
        Tap(control);
        EXPECT_NE(isOn(), wasOn) << control;
    }

    Tap("btnClouseAdmBtn");
    EXPECT_FALSE(ui.IsShown("dialogs/Testers"));
}

TEST_F(UISettingsTest, ATesterUnlocksEverythingAndResetsTheAccount) {
    constexpr int Scientist = 6;
    const auto isUnlocked = [] { return profile().Characters().Get(Scientist).Unlocked().value(); };
    Start([](Standin::Player& player) { player.user.set_isadmin(true); });
    Tap("settingsButton");
    Tap("btnUnlockAll");
    EXPECT_TRUE(isUnlocked());

    Tap("btnReset");
    Start();
    EXPECT_FALSE(isUnlocked());
}

TEST_F(UISettingsTest, TheTestersControlsWorkOnlyForAnAdministrator) {
    Start();
    RateUsController::RateUsShown(true);
    Tap("settingsButton");
    EXPECT_FALSE(ui.IsShown("dialogs/Testers"));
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
    Tap("btnOpenRateUs");
    EXPECT_TRUE(ui.IsShown("sendBtn"));
}

} // namespace
} // namespace GameCore::UI
