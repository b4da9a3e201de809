/*
 * Checks signing up, logging in and renewing an expired session, together with the stored tokens
 * and the cached configuration. Tests make client calls, answer the pending requests one at a time
 * and look at the next request, the dialogs shown and the callbacks heard. When a session has
 * expired, the refused request waits while a login and a main call run, and is then sent again
 * with the new token. The order of the answers is therefore the order in which the client must
 * send its requests.
 */
#include "backend/rest/AuthClient.h"

#include "backend/ScriptedClient.h"
#include "backend/rest/ConfigCache.h"

namespace GameCore::Net::Rest {
namespace {

using testing::HasSubstr;

struct AuthClientTest : ScriptedClient {
    void CacheConfiguration() {
        client().CallMain();
        Answer("configVersion: 7 config { commonProps { key: 1 value: 60 } }");
        // Stands for the next start of the program with a fresh configuration, so a value found
        // afterwards has to come from the cache.
        const Data::FreshConfig nextStart;
    }
};

} // namespace

TEST_F(AuthClientTest, AFreshInstallRegistersCreatesAndLoadsTheProfile) {
    // Null is returned because the sign-up can't be sent yet: it needs a registration token, which
    // is fetched first.
    EXPECT_EQ(client().CallAuthCreate(Listener<bool>("created")), nullptr);
    EXPECT_EQ(PendingPath(), "/auth/getRegToken");
    Answer("regToken: 'secret-1'");
    EXPECT_EQ(
        PendingMessage("Auth.Start"),
        "start: true deviceId: \"" + device.uniqueId() + R"(" language: "en" token: "secret-1")");
    Answer("token: 'secret-2'");
    // The token must be in the file as soon as it arrives, not only in memory, or a crash right
    // after the sign-up would lose the account.
    EXPECT_THAT(Engine::Files::Read(folder.path / "preferences.json").value(), HasSubstr("secret-2"));
    EXPECT_EQ(preferences.GetText("player_token"), "secret-2");
    EXPECT_EQ(PendingToken(), "secret-2");
    EXPECT_EQ(PendingMessage("Main"), "");
    Answer("token: 'secret-2' user { name: 'Ann' }");
    EXPECT_EQ(profile().UserName().value().str(), "Ann");
    EXPECT_EQ(heard, Lines{"created True"});

    client().credentials().ShowTokens();
    // Goes through the whole log, so it covers the sign-up as well as the output of ShowTokens.
    for (const auto& entry : log.entries()) EXPECT_THAT(entry.text, testing::Not(HasSubstr("secret")));
}

TEST_F(AuthClientTest, RegistrationRecoversFromAMissingAndAnInvalidToken) {
    client().CallAuthCreate(Listener<bool>("created"));
    // The answer is valid but holds no token, which is treated like a lost connection.
    Answer("time: 1");
    EXPECT_EQ(ports.Take(), Lines{"no connection"});
    ports.button();
    Answer("regToken: 'old'");
    // Error 651 makes the client drop the stored registration token and fetch another one without
    // asking the player.
    Answer("error: 651");
    EXPECT_EQ(PendingPath(), "/auth/getRegToken");
    Answer("regToken: 'new'");
    EXPECT_THAT(PendingMessage("Auth.Start"), HasSubstr("new"));
    Answer("token: 't'");
    EXPECT_EQ(heard, Lines{"created True"});
}

TEST_F(AuthClientTest, AnotherUseOfTheRegistrationTokenDoesntStopTheSignUp) {
    client().CallAuthCreate();
    client().CallGetRegToken(Listener("tracked"));
    Answer("regToken: 'r'");
    Answer("regToken: 'r'");
    // Both token requests are answered, but only the tracked one has a listener here. The sign-up
    // has to go on from its own.
    EXPECT_EQ(heard, Lines{"tracked"});
    EXPECT_EQ(PendingPath(), "/auth/create");
}

TEST_F(AuthClientTest, AllRequestsWaitForTheNewSessionInTheirOrder) {
    client().credentials().authToken("old");
    client().CallExchangeSilver(7, Listener("exchange"));
    client().CallCollectStoryQuestReward(1, Listener<bool>("quest"));
    Answer("error: 400");
    // This refuses the login itself. The 400 after it hits the second request, which joins the
    // wait and opens neither a second login nor another dialog.
    Answer("error: 500");
    Answer("error: 400");
    EXPECT_EQ(ports.Take(), Lines{"no connection"});
    ports.button();
    Answer("token: 'new'");
    // The three answers go to the main call, the exchange and the quest, in that order.
    for (int call = 0; call < 3; ++call) Answer("time: 1");
    EXPECT_EQ(heard, (Lines{"exchange", "quest True"}));
}

TEST_F(AuthClientTest, ANewVersionEndsTheWaitForTheNewSession) {
    client().credentials().authToken("old");
    for (int attempt = 0; attempt < 2; ++attempt) {
        client().CallCollectStoryQuestReward(1, Listener<bool>("quest"));
        Answer("error: 400");
        // In the first round the login succeeds and the main call after it meets the new version;
        // in the second round the login itself does. Either way the waiting request fails exactly
        // once.
        if (attempt == 0) Answer("token: 'new'");
        Answer("error: 600");
        EXPECT_EQ(ports.Take(), Lines{"new version at Google Play"});
    }
    EXPECT_EQ(heard, (Lines{"quest False", "quest False"}));
}

TEST_F(AuthClientTest, ARefusedStepOfTheSignInOffersANewRequest) {
    client().credentials().regToken("r");
    const std::pair<std::function<void()>, const char*> steps[] = {
        {[&] { client().CallAuthCreate(Listener<bool>("done")); }, "token: 't'"},
        {[&] { client().CallAuthLogin(Listener<bool>("done")); }, "token: 't'"},
        {[&] { client().CallMain(Listener<bool>("done")); }, "time: 1"},
    };
    for (const auto& [call, answer] : steps) {
        client().credentials().DeleteAuthToken();
        heard.clear();
        call();
        const std::string path = PendingPath();
        SCOPED_TRACE(path);
        // Kept for comparison: the request sent after the button must differ from this one.
        const std::string refused = *Pending().request.body;
        Answer("error: 500");
        EXPECT_EQ(ports.Take(), Lines{"no connection"});
        ports.button();
        EXPECT_EQ(PendingPath(), path);
        EXPECT_NE(Pending().request.body, refused) << "the backend remembers its refusal";
        Answer(answer);
        EXPECT_EQ(heard.size(), 1u);
        // A successful sign-up starts a main call of its own. It has to be answered here, or it
        // would still be pending in the checks below.
        if (path == "/auth/create") Answer("time: 1");

        for (const auto& [code, dialog] :
             {std::pair{"402", "quit"},
              {"600", "new version at Google Play"},
              {"602", "new version at Google Play"}}) {
            client().credentials().DeleteAuthToken();
            call();
            Answer(std::string("error: ") + code);
            EXPECT_EQ(ports.Take(), Lines{dialog});
            EXPECT_EQ(PendingPath(), "");
        }
    }
}

TEST_F(AuthClientTest, ARejectedTokenFailsAWaitingMainCall) {
    client().credentials().authToken("t");
    client().CallMain(Listener<bool>("main"));
    Answer("error: 400");
    // A main call made directly reports the failure to its caller. It starts no login and leaves
    // the token in place.
    EXPECT_EQ(heard, Lines{"main False"});
    EXPECT_EQ(client().credentials().authToken(), "t");
    EXPECT_EQ(PendingPath(), "");
}

TEST_F(AuthClientTest, AnExpiredSessionIsRenewedWithoutLosingARequest) {
    for (const bool isNewAccount : {false, true}) {
        SCOPED_TRACE(isNewAccount);
        heard.clear();
        client().credentials().DeleteAuthToken();
        client().credentials().regToken("r");
        isNewAccount ? client().CallAuthCreate() : client().CallAuthLogin();
        Answer("token: 'old'");
        // The sign-up makes this call by itself, a login leaves it to the caller.
        if (!isNewAccount) client().CallMain();
        Answer("time: 1");

        client().CallExchangeSilver(7, Listener("exchange"));
        client().CallUserInfo();
        // Belongs to the exchange, which is the request refused next, and is compared after the
        // resend.
        const std::uint64_t timestamp = PendingTimestamp();
        Answer("error: 400");
        EXPECT_EQ(PendingPath(), "/auth/login");
        EXPECT_EQ(PendingToken(), "") << "the backend may reject the old one here too";
        Answer("token: 'new'");
        EXPECT_EQ(PendingPath(), "/main");
        Answer("time: 1");
        EXPECT_EQ(PendingPath(), "/shop/exchangeSilver");
        EXPECT_EQ(PendingToken(), "new");
        EXPECT_EQ(PendingTimestamp(), timestamp) << "an earlier attempt may have been carried out";
        EXPECT_EQ(PendingMessage("Shop.ExchangeSilver"), "count: 7");
        Answer();
        EXPECT_EQ(heard, Lines{"exchange"});

        // The user info was sent before the renewal and still carries the old token. Its refusal
        // says nothing about the new one, so it is simply sent again.
        EXPECT_EQ(PendingToken(), "old");
        Answer("error: 400");
        EXPECT_EQ(PendingPath(), "/user/info") << "needs no second login";
        EXPECT_EQ(PendingToken(), "new");
        Answer();
        EXPECT_EQ(PendingPath(), "");
    }
    EXPECT_EQ(ports.Take(), Lines{});
}

TEST_F(AuthClientTest, ALoginOfThePlayerOutlastsTheRenewalOfTheSession) {
    client().credentials().authToken("old");
    client().CallUserInfo();
    client().CallAuthLogin(Listener<bool>("connect"));
    Answer("error: 400");
    // Two logins are open now. This token goes to the one that renews the session, so the player's
    // listener must stay silent until its own answer comes.
    Answer("token: 'new'");
    for (const char* path : {"/main", "/user/info"}) {
        EXPECT_EQ(PendingPath(), path);
        Answer("time: 1");
    }
    EXPECT_EQ(heard, Lines{});
    Answer("token: 'other'");
    EXPECT_EQ(heard, Lines{"connect True"});
}

TEST_F(AuthClientTest, AnExpiredSessionLeadsToANewAccountOnlyIfTheLoginIsRefused) {
    client().credentials().authToken("old");
    client().CallExchangeSilver(7, Listener("exchange"));
    Answer("error: 400");
    // Only this refusal of the login leads to a new registration; the 400 before it just starts
    // the login.
    Answer("error: 401");
    EXPECT_EQ(PendingPath(), "/auth/getRegToken");
    Answer("regToken: 'r'");
    Answer("token: 'new'");
    EXPECT_EQ(PendingPath(), "/main");
    Answer("time: 1");
    EXPECT_EQ(PendingPath(), "/shop/exchangeSilver");
    EXPECT_EQ(PendingToken(), "new");
}

TEST_F(AuthClientTest, ARefusedNewTokenOffersARetryInPlaceOfAnotherLogin) {
    client().credentials().authToken("old");
    client().CallExchangeSilver(7, Listener("exchange"));
    Answer("error: 400");
    Answer("token: 'new'");
    // Refuses the main call made with the token just received. Another automatic login could
    // repeat this without end, so the player is asked first.
    Answer("error: 400");
    EXPECT_EQ(ports.Take(), Lines{"no connection"});
    EXPECT_EQ(PendingPath(), "");

    ports.button();
    EXPECT_EQ(PendingPath(), "/auth/login");
    Answer("token: 'newer'");
    Answer("time: 1");
    EXPECT_EQ(PendingToken(), "newer");
    Answer();
    EXPECT_EQ(heard, Lines{"exchange"});
}

TEST_F(AuthClientTest, ARefusalWaitsForTheMainCallThatFollowsANewToken) {
    client().credentials().regToken("r");
    // The callback runs before the main call has been answered, so the save is sent while the new
    // session is still being set up.
    client().CallAuthCreate({connections, [](bool) { client().CallAuthSave("ann"); }});
    Answer("token: 'new'");
    for (int attempt = 0; attempt < 2; ++attempt) {
        EXPECT_EQ(PendingPath(), "/auth/save");
        Answer("error: 400");
        // Answers the main call, after which the waiting save is sent once more. The second
        // refusal is final and brings neither a dialog nor a login.
        if (attempt == 0) Answer("time: 1");
    }
    EXPECT_EQ(PendingPath(), "");
    EXPECT_EQ(ports.Take(), Lines{}) << "a login could end in another account";
}

TEST_F(AuthClientTest, ANewTokenThatStartUpCannotUseOffersARetryToo) {
    client().CallAuthLogin();
    Answer("token: 'new'");
    client().CallMain();
    // Unlike a token that was already stored, this one came from a login just before, so the
    // refusal leads to a dialog and not only to a failed call.
    Answer("error: 400");
    EXPECT_EQ(ports.Take(), Lines{"no connection"});
    EXPECT_EQ(PendingPath(), "");
    ports.button();
    EXPECT_EQ(PendingPath(), "/auth/login");
}

TEST_F(AuthClientTest, LoginSendsThePlatformIdAndStoresTheToken) {
    client().credentials().googleId("g");
    for (const char* answer : {"error: 400", "token: 't'"}) {
        client().CallAuthLogin(Listener<bool>("login"));
        EXPECT_THAT(PendingMessage("Auth.Login"), HasSubstr(R"(googleId: "g")"));
        // A refused login made by the caller only reports False; the second round shows that it
        // can be repeated at once.
        Answer(answer);
    }
    EXPECT_EQ(heard, (Lines{"login False", "login True"}));
    EXPECT_EQ(client().credentials().authToken(), "t");
}

TEST_F(AuthClientTest, ADeviceThatHasAnAccountLogsInToIt) {
    client().credentials().regToken("r");
    client().CallAuthCreate();
    // Error 407 turns the sign-up into a login with the device's id.
    Answer("error: 407");
    EXPECT_THAT(PendingMessage("Auth.Login"), HasSubstr(device.uniqueId()));
    Answer("error: 401");
    EXPECT_EQ(ports.Take(), Lines{"no connection"});
    ports.button();
    // After the failed login the retry starts over with the sign-up, not with the login that was
    // refused.
    EXPECT_EQ(PendingPath(), "/auth/create");
    Answer("error: 407");
    Answer("token: 't'");
    EXPECT_EQ(PendingPath(), "/main");
    EXPECT_EQ(PendingToken(), "t");
}

TEST_F(AuthClientTest, AResetCarriesTheOldTokenEvenWhenItIsRepeated) {
    client().credentials().authToken("t");
    client().CallAuthReset();
    // The stored token is gone as soon as the reset is called, so the request has to keep its own
    // copy for a repeat.
    EXPECT_EQ(client().credentials().authToken(), "");
    LoseConnection();
    ports.button();
    EXPECT_EQ(PendingToken(), "t");
}

TEST_F(AuthClientTest, AnAnswerWithoutConfigurationAppliesTheCachedOne) {
    CacheConfiguration();
    client().CallMain();
    // The cached version is sent along, so the backend can leave the configuration out when
    // nothing has changed.
    EXPECT_EQ(PendingMessage("Main"), "configVersion: 7");
    Answer("time: 1");
    EXPECT_EQ(Data::Config::Inst().GetCommonProp(Data::CommonProp::UpgradeSpeedUpPrice), 60);
}

TEST_F(AuthClientTest, ADamagedCacheCountsAsAbsent) {
    CacheConfiguration();
    // A number followed by other text isn't read as 7. Version 0 means that there is no usable
    // cache.
    preferences.SetText("ConfigVersion", "7x");
    EXPECT_EQ(ConfigCache::configVersion(), 0);
    preferences.SetText("ConfigVersion", "7");
    // The version is whole again, so the damaged file alone has to be enough for a 0.
    Engine::Files::Replace(folder.path / "Config.bytes", "\x0a\x04\x08");
    EXPECT_EQ(ConfigCache::configVersion(), 0);
}

TEST_F(AuthClientTest, NoVersionIsSavedForAFileThatCantBeWritten) {
    // A directory that isn't empty takes the file's name, so the file can't be put in its place.
    std::filesystem::create_directories(folder.path / "Config.bytes" / "in the way");
    CacheConfiguration();
    // A version stored without its file would promise the backend a configuration that this device
    // doesn't have.
    EXPECT_FALSE(preferences.Has("ConfigVersion"));
    EXPECT_NE(Data::Profile::Inst().value(), nullptr);
}

TEST_F(AuthClientTest, DevelopersDeleteTokensAndSeeWhichAreLeft) {
    const std::pair<void (RestClientCarrier::*)(), const char*> cases[] = {
        {&RestClientCarrier::ShowToken, "A RegToken is stored\nAn AuthToken is stored"},
        {&RestClientCarrier::DeleteRegTokenAndProfile,
         "Deleted RegToken\nNo RegToken\nAn AuthToken is stored"},
        {&RestClientCarrier::DeleteAuthTokenAndProfile,
         "Deleted AuthToken and Profile\nA RegToken is stored\nNo AuthToken"},
        {&RestClientCarrier::DeleteTokensAndProfile,
         "Deleted all Tokens and Profile\nNo RegToken\nNo AuthToken"},
    };
    for (const auto& [action, report] : cases) {
        // Both tokens are set anew for each case, since the actions before may have deleted them.
        client().credentials().authToken("a");
        client().credentials().regToken("r");
        (RestClientCarrier::FindOrCreate().*action)();
        EXPECT_THAT(log.texts(Engine::LogLevel::Info), HasSubstr(report));
    }
}

TEST_F(AuthClientTest, TheEnvironmentDecidesOnKeysOverrideAndPlainHttp) {
    RestSettings settings;
    settings.tokenOverride = "override";
    // With the default environment the override is ignored, and as no token is stored the result
    // is empty.
    EXPECT_EQ(Credentials(settings).authToken(), std::nullopt);
    settings.environment = Environment::Develop;
    Credentials(settings).authToken("t");
    // In this environment reading prefers the override, yet the token set before is still stored,
    // under a key of its own. The client below has no override and therefore finds it.
    EXPECT_EQ(Credentials(settings).authToken(), "override");
    EXPECT_EQ(preferences.GetText("player_token-develop"), "t");
    client().environment(Environment::Develop);
    EXPECT_EQ(client().credentials().authToken(), "t");

    Tools::RoutineScheduler scheduler;
    settings.developUrl = settings.localUrl = "http://backend.invalid";
    // Both addresses use plain HTTP, so only the environment decides: Develop refuses to construct
    // the client and Local accepts it.
    EXPECT_THROW(RestClient(settings, scheduler), std::runtime_error);
    settings.environment = Environment::Local;
    EXPECT_NO_THROW(RestClient(settings, scheduler));
}

} // namespace GameCore::Net::Rest
