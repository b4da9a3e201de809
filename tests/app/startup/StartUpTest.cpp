#include "app/startup/StartUp.h"

#include "app/AppFixture.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/SignIn.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/startup/Preloader.h"
#include "app/startup/UILoader.h"
#include "backend/RefuseWith.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Files.h"
#include "engine/net/Device.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/localisation/Localisation.h"
#include "standin/backend/Player.h"
#include "standin/sdk/Sdks.h"

#include <algorithm>

namespace GameCore {
namespace {

using Fault = Engine::FaultyHttp::Fault;
using testing::ElementsAre;

// Tells the game's own calls from those of other services by their protobuf content type; a
// request without that header isn't one of them.
bool IsGameRequest(const Engine::HttpRequest& request) {
    const auto type = request.headers.find("Content-Type");
    return type != request.headers.end() && type->second == "application/x-protobuf";
}

class StartUpTest : public AppFixture {
protected:
    static std::int64_t UserId() { return Data::Profile::Current().UserId().value(); }

    /// The paths of the game's requests since the last call.
    std::vector<std::string> TakeCalls() {
        std::vector<std::string> paths;
        // The exchange empties the record, so the next call begins here. A test that wants the
        // requests of one step calls this before it and drops the result.
        for (const auto& request : std::exchange(http().requests, {})) {
            // Cutting off the base address leaves the path, such as "/main".
            if (IsGameRequest(request)) paths.push_back(request.url.substr(settings.apiUrl().size()));
        }
        return paths;
    }

    void SignInAs(const std::string& player) {
        // Holds for later starts too, until another result is set.
        sdks().signIn.result = {Sdk::SignInStatus::Success, player, "Ann"};
    }

    void RetryOnceTheBackendIsBack() {
        const std::string retry =
            Engine::Localisation::Translate("PD_ErrorOfNoConnection_ButtonExit").value();
        // Right after a launch there may be no interface yet, so the root is checked before its
        // texts are read.
        ui.WaitUntil([&] { return Engine::UIRoot::Current() && std::ranges::count(ui.Texts(), retry); }, 30);
        ui.Wait(0.5);
        EXPECT_TRUE(ui.IsShown("Loader"));
        // The faults have to end before the tap, or the retry would run into them again.
        http().script = {};
        ui.TapText(retry);
    }

    // Removes just the token. The next start has to log in, by platform player or device, and
    // shows which account the backend finds.
    static void ForgetToken() { Net::Rest::RestClient::Inst().credentials().DeleteAuthToken(); }
};

TEST_F(StartUpTest, TheFirstStartCreatesAnAccountAndTheSecondFindsIt) {
    Start();
    // A device without a token asks for an account before it loads the profile. The second start
    // has the token and needs only "/main".
    EXPECT_THAT(TakeCalls(), ElementsAre("/auth/getRegToken", "/auth/create", "/main"));
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
    EXPECT_TRUE(ActionManager::Instance()->ADSEnabled);
    EXPECT_FALSE(ui.IsShown("Loader"));
    EXPECT_FALSE(Engine::Scenes::Root("Preloader"));
    const auto first = UserId();
    ActionManager::Language("ru");
    // Changes the language behind the settings' back, so the second start shows Russian only if it
    // restores the stored choice.
    Engine::Localisation::language("English");

    Start();
    EXPECT_THAT(TakeCalls(), ElementsAre("/main"));
    EXPECT_EQ(UserId(), first);
    EXPECT_EQ(Engine::Localisation::language(), "Russian");
}

TEST_F(StartUpTest, TheBarOnlyGrowsAndShowsAHint) {
    http().script = [](const auto& request) {
        // The delay holds the bar at its last stage before the end long enough for the samples
        // below.
        return request.url.ends_with("/main") ? Fault::Delay(2) : Fault{};
    };
    Launch();
    ui.WaitFor("Loader");
    const auto bar = ui.Find("Loader/progres")->Get<Engine::Image>();
    std::vector<float> fills;
    // emplace_back returns the new element, so each look at the bar is both recorded and compared.
    // 0.95 is where the wait for the profile begins.
    ui.WaitUntil([&] { return fills.emplace_back(bar->fillAmount) >= 0.95f; });
    EXPECT_TRUE(std::ranges::is_sorted(fills));
    EXPECT_THAT(fills, testing::Contains(0.15f)) << "no stage for the textures";
    EXPECT_THAT(ui.Texts("hintField"), ElementsAre(testing::Not("")));
    ExpectGoodLayout("loading");

    WaitForMainMenu();
    EXPECT_EQ(bar->fillAmount, 1);
}

TEST_F(StartUpTest, EachStageHasItsPartOfTheBar) {
    using enum UILoader::Stages;
    // Each row gives a stage, the progress within it and the expected part of the bar.
    // LoadingPrefabs runs from 0.75 to 0.95, where WaitingProfile begins. The textures fit a span
    // from 0.15 to 0.40: 0.15 + 0.4 * 0.25 = 0.25. Values outside the enumeration fill the bar.
    const std::tuple<UILoader::Stages, float, float> cases[] = {
        {Begin, 0, 0},
        {Reflection, 0, 0.02f},
        {MainSceneLoading, 0, 0.1f},
        {MainSceneAwaking, 0, 0.12f},
        {LoadingTextures, 0.4f, 0.25f},
        {LoadingPopupsPrefabs, 0.2f, 0.47f},
        {LoadingPrefabs, 1, 0.95f},
        {LoadingPrefabs, 0, 0.75f},
        {WaitingProfile, 0, 0.95f},
        {End, 0, 1},
        {UILoader::Stages{9}, 0, 1},
        {UILoader::Stages{-1}, 0, 1},
    };
    UILoader::SetStage(End); // without a bar
    Launch();
    ui.WaitFor("Loader");
    const auto bar = ui.Find("Loader/progres")->Get<Engine::Image>();
    for (const auto& [stage, progress, fraction] : cases) {
        UILoader::SetStage(stage, progress);
        EXPECT_FLOAT_EQ(bar->fillAmount, fraction) << static_cast<int>(stage);
        // The gradient follows the bar's edge, so at half a bar it lies half the width along.
        EXPECT_FLOAT_EQ(ui.Find("gradient")->transform().localPosition().x, fraction * bar->width());
    }
}

TEST_F(StartUpTest, TheLoadingScreenStaysUntilThereIsAProfile) {
    http().script = [](const auto& request) {
        return request.url.ends_with("/main") ? Fault::Delay(2) : Fault{};
    };
    Launch();
    ui.WaitFor("Loader");
    // Asks for the end of the loading screen while "/main" is still held back for two seconds. One
    // second later the loader must still be there.
    Preloader::FinishLoadingAnim();
    ui.Wait(1);
    EXPECT_TRUE(ui.IsShown("Loader"));
    WaitForMainMenu();
    EXPECT_FALSE(ui.IsShown("Loader"));
}

TEST_F(StartUpTest, ItLogsWhenTheStoreHasSentItsProducts) {
    settings.environment = Net::Rest::Environment::Local;
    Launch();
    const auto line = testing::HasSubstr("Wait product received: ");
    while (!UI::PurchaseDataCollector::ProductsReceived()) {
        // Checked before each frame, so a line logged before the products arrive fails at once.
        ASSERT_THAT(log.texts(Engine::LogLevel::Info), testing::Not(line));
        ui.Frame();
    }
    // The start needs one more frame to notice the products and log them.
    ui.Frame();
    EXPECT_THAT(log.texts(Engine::LogLevel::Info), line);
}

TEST_F(StartUpTest, TheMainSceneCanBeInitialisedAgainWithoutDoublingItsReactions) {
    Start();
    StateMachine::State(GameState::DailyQuests);
    // A second initialisation must not subscribe the handlers again.
    StateMachine::Instance()->object()->Get<StartUp>()->InitMainScene();
    ui.WaitUntil([] { return StateMachine::State() == GameState::MainMenu; }, 12);

    sdks().calls.clear();
    ChangeAccount([](Standin::Player& player) { player.user.set_level(2); });
    DismissDialogs();
    // From level 1 to 2 there is one event; doubled handlers would send two.
    EXPECT_THAT(sdks().calls, testing::Contains(testing::HasSubstr("player_level")).Times(1));
}

TEST_F(StartUpTest, OnlyConfiguredLevelsAreAnnounced) {
    const int highest = 100;
    Start([=](Standin::Player& player) { player.user.set_level(highest - 1); });
    sdks().calls.clear();
    // The jump from 99 to 150 passes 51 levels, but level 100 is the last one configured, so one
    // event is expected.
    ChangeAccount([=](Standin::Player& player) { player.user.set_level(highest + 50); });
    DismissDialogs();
    EXPECT_THAT(sdks().calls, testing::Contains(testing::HasSubstr("player_level")).Times(1));
}

TEST_F(StartUpTest, AnExpiredSessionLeadsToANewAccountOnlyIfTheDeviceHasNone) {
    const auto startWithExpiredSession = [this] {
        Net::Rest::RestClient::Inst().credentials().authToken("expired");
        // Drops the requests made so far, so that the result holds those of the expired start
        // alone.
        TakeCalls();
        Start();
        return TakeCalls();
    };
    std::int64_t latest = 0;
    for (int account = 0; account < 2; ++account) {
        if (account > 0) ForgetToken();
        Start();
        latest = UserId();
        // The refused "/main" leads to a login by device, which finds the account, and the profile
        // is then loaded with the new token.
        EXPECT_THAT(startWithExpiredSession(), ElementsAre("/main", "/auth/login", "/main"));
        EXPECT_EQ(UserId(), latest);
    }

    // After the reset the device has no account, so the login finds nothing and a new one is
    // created, with a higher id.
    Net::Rest::RestClient::Inst().CallAuthReset();
    ui.Wait(0.2);
    EXPECT_THAT(startWithExpiredSession(), testing::Contains("/auth/create"));
    EXPECT_GT(UserId(), latest);
}

TEST_F(StartUpTest, AGuestWhoseSessionExpiresKeepsTheAccountWhenHeSignsInToThePlatform) {
    Start();
    const auto guest = UserId();
    const auto startWithExpiredSessionAs = [this](const std::string& player) {
        Net::Rest::RestClient::Inst().credentials().authToken("expired");
        SignInAs(player);
        // Clears the record before the start but leaves that start's requests for the caller to
        // take.
        TakeCalls();
        Start();
        return UserId();
    };
    EXPECT_EQ(startWithExpiredSessionAs("ann"), guest);
    // The login finds the guest's account by the device, and the save then binds it to Ann.
    EXPECT_THAT(TakeCalls(), ElementsAre("/main", "/auth/login", "/main", "/auth/save"));
    EXPECT_NE(startWithExpiredSessionAs("bob"), guest) << "it is Ann's by now";
    EXPECT_EQ(startWithExpiredSessionAs("ann"), guest);
}

TEST_F(StartUpTest, AGuestKeepsTheAccountWhenThePlatformSignsInAPlayerWhoHasAnother) {
    expectsErrors = true;
    SignInAs("ann");
    Start();
    const auto older = UserId();
    Quit();
    // Without the preferences and without a platform player the device starts as new, which gives
    // a guest beside Ann's older account.
    std::filesystem::remove(Engine::Files::persistentFolder() / "preferences.json");
    sdks().signIn.result = {};
    Start();
    const auto guest = UserId();
    ASSERT_NE(guest, older);

    SignInAs("ann");
    // The guest's token is still valid here, and the account can't be bound to Ann because she has
    // one already. The next start, with an expired token, must still find the guest's account
    // instead of hers.
    Start();
    Net::Rest::RestClient::Inst().credentials().authToken("expired");
    Start();
    EXPECT_EQ(UserId(), guest);
}

TEST_F(StartUpTest, TheDeviceFindsAGuestsAccountUntilAPlayerIsBoundToIt) {
    expectsErrors = true;
    Start();
    const auto guest = UserId();
    SignInAs("ann");
    http().script = [](const auto& request) {
        // The binding fails, so Ann is signed in to the platform while the account is still a
        // guest's.
        return request.url.ends_with("/auth/save") ? Fault::Reply(404) : Fault{};
    };
    SignIn::Instance()->TryConnectSN();
    ui.Wait(0.5);
    http().script = {};

    Net::Rest::RestClient::Inst().credentials().authToken("expired");
    // With the save working again, the expired session is renewed by the device and the account
    // becomes Ann's.
    SignIn::Instance()->TryConnectSN();
    ui.Wait(0.5);
    EXPECT_EQ(UserId(), guest);
    ForgetToken();
    Start();
    EXPECT_EQ(UserId(), guest) << "it is Ann's by now";

    // Bob's sign-in during a valid session must not take the account from Ann. Without a token he
    // therefore gets another one below.
    for (const char* player : {"bob", "ann"}) { // while Ann's session is valid
        SignInAs(player);
        Start();
    }
    ForgetToken();
    SignInAs("bob");
    Start();
    EXPECT_NE(UserId(), guest);
}

TEST_F(StartUpTest, ARefusedTokenForTheInstallsTrackingIsAskedForAtTheNextStart) {
    SignInAs("ann");
    Start();
    ForgetToken();
    Quit();
    std::filesystem::remove(Engine::Files::persistentFolder() / "preferences.json");
    expectsErrors = true;
    // Two failures and then a proper answer. Each of these starts has to ask, because the one
    // before got no token; only the start after the loop may leave the request out.
    for (const Fault& fault : {Fault::Reply(404), RefuseWith(500), Fault{}}) {
        http().script = [&](const auto& request) {
            return request.url.ends_with("/auth/getRegToken") ? fault : Fault{};
        };
        Start();
        ui.Wait(10);
        EXPECT_THAT(TakeCalls(), testing::Contains("/auth/getRegToken"));
        // The failed request is no reason to trouble the player with a dialog.
        EXPECT_TRUE(UI::PopupManager::Instance()->IsEmpty());
    }
    Start();
    ui.Wait(10);
    EXPECT_THAT(TakeCalls(), testing::Not(testing::Contains("/auth/getRegToken")));
}

TEST_F(StartUpTest, ItContinuesWhenTheBackendIsBackAndThePlayerRetries) {
    expectsErrors = true;
    http().script = [](const auto&) { return Fault::Refuse(); };
    Launch();
    RetryOnceTheBackendIsBack();
    WaitForMainMenu(15);
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
}

TEST_F(StartUpTest, SenselessAnswersOfTheOtherServicesDontEndTheStart) {
    expectsErrors = true;
    // A byte that isn't valid UTF-8, JSON without an object, and an object of an unexpected shape.
    for (const char* body : {"\xff", "null", R"({"data": [3]})"}) {
        http().script = [&](const auto& request) {
            return IsGameRequest(request) ? Fault{} : Fault::Reply(200, body);
        };
        SCOPED_TRACE(body);
        Launch();
        WaitForMainMenu(30);
    }
}

TEST_F(StartUpTest, ABrokenAnswerToAnyStepOfTheSignInOffersARetry) {
    expectsErrors = true;
    const Fault refuse = RefuseWith(500);
    // Pairs each step of the sign-in with a broken reply and with a refusal by the backend.
    const std::pair<const char*, Fault> cases[] = {
        {"/auth/getRegToken", Fault::Reply(200, "<html>")},
        {"/auth/getRegToken", refuse},
        {"/auth/create", Fault::Reply(200)},
        {"/auth/create", refuse},
        {"/auth/login", Fault::Reply(500)},
        {"/auth/login", refuse},
        {"/main", Fault::Reply(200, "\xff")},
        {"/main", refuse},
    };
    int players = 0;
    for (const auto& [path, fault] : cases) {
        SCOPED_TRACE(path);
        // A new player in each case has no account yet, so the sign-in passes through all the
        // steps, including the creation.
        SignInAs("player " + std::to_string(++players));
        http().script = [&](const auto& request) { return request.url.ends_with(path) ? fault : Fault{}; };
        Launch();
        RetryOnceTheBackendIsBack();
        WaitForMainMenu();
        // The retry must not bind the account a second time.
        EXPECT_THAT(TakeCalls(), testing::Contains("/auth/save").Times(1));
        ForgetToken();
    }
}

TEST_F(StartUpTest, TheGameOpensWithoutTheKitAfterTenSeconds) {
    expectsErrors = true;
    http().script = [](const auto& request) {
        // The game's own requests and the connection check are answered; everything else hangs.
        return IsGameRequest(request) || request.url.ends_with("/checkPost") ? Fault{} : Fault::Hang();
    };
    Launch();
    // At 9.5 seconds the start must still be waiting, and within two more it must have given up:
    // the limit lies about ten seconds in.
    ui.Wait(9.5);
    EXPECT_FALSE(StateMachine::GameIsLoaded());
    WaitForMainMenu(2);
}

TEST_F(StartUpTest, APlatformPlayerIsBoundToTheNewAccountAndFindsItWithoutAToken) {
    SignInAs("ann");
    Start();
    EXPECT_THAT(TakeCalls(), testing::IsSupersetOf({"/auth/login", "/auth/create", "/auth/save"}));
    // A login that finds no account is the normal course for a new player and must not be logged
    // as an error.
    EXPECT_THAT(log.texts(Engine::LogLevel::Error), testing::Not(testing::HasSubstr("Login failed")));
    EXPECT_TRUE(SignIn::Instance()->ConnectedSN().value());
    const auto bound = UserId();

    ForgetToken();
    Start();
    EXPECT_THAT(TakeCalls(), ElementsAre("/auth/login", "/main"));
    EXPECT_EQ(UserId(), bound);

    Start();
    // With a valid token there is no login, but the binding is sent again.
    EXPECT_THAT(TakeCalls(), ElementsAre("/main", "/auth/save"));
}

TEST_F(StartUpTest, AReturningPlayerKeepsTheAccountThroughAServerUpdate) {
    expectsErrors = true;
    SignInAs("ann");
    Start();
    const auto bound = UserId();
    // The login and the profile fail in turn. Taking either failure for a missing account would
    // create a new one, and the id would differ.
    for (const char* path : {"/auth/login", "/main"}) {
        ForgetToken();
        http().script = [&](const auto& request) {
            return request.url.ends_with(path) ? Fault::Reply(502) : Fault{};
        };
        Launch();
        RetryOnceTheBackendIsBack();
        WaitForMainMenu();
        EXPECT_EQ(UserId(), bound) << path;
    }
}

TEST_F(StartUpTest, TheDeviceFindsItsAccountWithoutThePreferences) {
    const auto start = [this] {
        Launch();
        // The platform player bears the device's own id, which doesn't depend on the preferences,
        // so the account can be found after they are deleted.
        SignInAs(Engine::Device::Current().uniqueId());
        WaitForMainMenu();
        return UserId();
    };
    const auto first = start();
    Quit();
    std::filesystem::remove(Engine::Files::persistentFolder() / "preferences.json");
    EXPECT_EQ(start(), first);
}

TEST_F(StartUpTest, ConnectingSwitchesToThePlayersAccountWithoutLevelUps) {
    SignInAs("ann");
    Start([](Standin::Player& player) { player.user.set_level(7); });
    ForgetToken();
    // Without a platform player and a token this start gets a new account at level 1, while Ann's
    // stays at 7.
    sdks().signIn.result = {};
    Start();
    ASSERT_EQ(Data::Profile::Current().Level().value(), 1);

    SignIn::Instance()->TryConnectSN();
    ui.Wait(0.2);
    // Were updates still ignored after a cancelled attempt, later level-ups would go unannounced.
    EXPECT_FALSE(SignIn::Instance()->IgnoreUpdates()) << "after a cancelled sign-in";

    SignInAs("ann");
    sdks().calls.clear();
    SignIn::Instance()->TryConnectSN();
    ui.Wait(0.5);
    EXPECT_EQ(Data::Profile::Current().Level().value(), 7);
    EXPECT_FALSE(SignIn::Instance()->IgnoreUpdates());
    const auto levelEvent = testing::HasSubstr("player_level");
    // Going from level 1 to 7 by changing accounts is no level-up, so there are no events for it.
    EXPECT_THAT(sdks().calls, testing::Not(testing::Contains(levelEvent)));

    ChangeAccount([](Standin::Player& player) { player.user.set_level(10); });
    DismissDialogs();
    // From 7 to 10 on the same account there is one event each for 8, 9 and 10.
    EXPECT_THAT(sdks().calls, testing::Contains(levelEvent).Times(3));
}

TEST_F(StartUpTest, ReturningToTheForegroundSynchronisesTheProfile) {
    Start();
    TakeCalls();
    Engine::Stage::Current().Pause();
    Engine::Stage::Current().Resume();
    ui.Wait(0.2);
    // The return asks for the user's data alone, without a new login or a full "/main".
    EXPECT_THAT(TakeCalls(), ElementsAre("/user/info"));
}

} // namespace
} // namespace GameCore
