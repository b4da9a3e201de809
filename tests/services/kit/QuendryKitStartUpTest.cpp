/*
 * Takes the kit through its start-up against a local backend: country, choice of a domain,
 * install, sign-in and attribution, followed by the heartbeat that keeps the session. The tests
 * steer it through three inputs set before a launch, namely the settings, the stored preferences
 * and the script of the SDKs, and through faults given to single requests. Most then compare the
 * paths or bodies the backend was sent, so the order of requests is part of what is checked. Time
 * is virtual, which makes waits of minutes cheap but means that nothing proceeds without Pass or a
 * launch.
 */
#include "services/kit/QuendryKitStartUp.h"

#include "services/Phone.h"
#include "services/Services.h"
#include "services/analytics/TenjinWrapper.h"
#include "services/common/JsonRecords.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/device/AdvertisingIdHelper.h"
#include "services/kit/events/QuendryKitEvents.h"
#include "services/kit/requests/QuendryRestAPI.h"
#include "services/kit/session/AuthImpl.h"

namespace QuendryKit {
namespace {

using namespace GameCore;
using namespace testing;

// Preferences and settings belong to the fixture and outlast a launch, so launching twice in one
// test acts as a restart on the same device.
class KitStartUp : public Test, public Phone {
protected:
    /// Without the requests to the game's backend.
    Lines TakeKitPaths() {
        Lines paths = TakePaths();
        std::erase_if(paths, [](const std::string& path) { return path.starts_with("/api/v2"); });
        return paths;
    }

    // Call it before the launch that is to use it. The race takes place in the production
    // environment, and the local backend is set as the server to fall back on when no domain wins.
    void RaceBetween(std::vector<DomainSetConfigEntry> domains) {
        settings.kit.Server.environment = Environment::Production;
        settings.kit.Server.statServerConfig.ProductionStatServerUrl = backend.url();
        settings.kit.Server.statServerConfig.ProductionDefaultDomainSet = std::move(domains);
    }

    static std::string selectedDomain() { return KitContext::Current().domainSelection.SelectedDomain; }
};

// The install id and the token stored by the first launch are what spare the second one the
// install, the login and the new game.
TEST_F(KitStartUp, FirstLaunchInstallsAndRegistersAndTheSecondOnlyShowsItsToken) {
    LaunchWithKit();
    EXPECT_TRUE(QuendryKitStartUp::IsInitialized());
    EXPECT_THAT(
        TakeKitPaths(),
        ElementsAre(
            "/auth/country",
            "/auth/init",
            "/stats/install",
            "/auth/login",
            "/auth/new_game",
            "/auth/domains?userId=1&appId=1",
            "/api/v1/event/attribution",
            "/stats/send_attribution_data"));

    LaunchWithKit();
    EXPECT_THAT(
        BodiesOf("/auth/launch"),
        ElementsAre(
            R"({"version":"1.2.3","pluginVersion":"0.6.77","abGroup":"","playtimeTimeout":10.0,"uuid":"the-uuid"})"));
    // The earlier call took the first launch's paths away, so these are the second launch's alone.
    EXPECT_THAT(
        TakeKitPaths(),
        ElementsAre(
            "/auth/country",
            "/auth/init",
            "/auth/launch",
            "/auth/domains?userId=1&appId=1",
            "/api/v1/event/attribution"));
}

TEST_F(KitStartUp, TheInstallWaitsForAnExternalConsentAndNamesItsAbGroup) {
    // In this mode the game has to report the player's decision. Until then the install is held
    // back, though signing in goes ahead and the user id is known.
    settings.kit.Stat.ADIDContestMode = AdvertisingIdContestMode::EXTERNAL;
    LaunchWithKit();
    EXPECT_THAT(BodiesOf("/stats/install"), IsEmpty());
    EXPECT_EQ(QuendryKitStartUp::ExternalUserId(), "1");

    AbGroups& groups = QuendryKitStartUp::Instance()->abGroups;
    groups.SetGroup(AbGroupsRequestType::AuthLogin, "A");
    groups.Clear();
    EXPECT_EQ(groups.GetGroup(AbGroupsRequestType::AuthLogin), "");
    // Has to come before the status below, which releases the install: the group is read when that
    // request is built.
    groups.SetGroups({{AbGroupsRequestType::StatsInstall, "B"}});
    QuendryKitStartUp::ExternalAdvertisingIdSharingStatus(AdvertisingIdSharingStatus::Rejected);
    EXPECT_EQ(QuendryKitStartUp::ExternalAdvertisingIdSharingStatus(), AdvertisingIdSharingStatus::Rejected);
    Pass(5);
    EXPECT_THAT(
        BodiesOf("/stats/install"),
        ElementsAre(AllOf(HasSubstr(R"("abGroup":"B")"), HasSubstr(R"("advertising_id_shared":"False")"))));
}

TEST_F(KitStartUp, LoginAndNewGameNameTheDeviceAndANewUuid) {
    // With no stored uuid the kit has to make one. The pattern asks for a random UUID, with 4 as
    // its version digit and 8, 9, a or b as its variant digit.
    preferences.Delete("quendryKitUserUuid");
    // The player's language in the game wins over the device's own, which is English.
    preferences.SetText("language", "Russian");
    LaunchWithKit();
    const std::string uuid = PlayerPrefsStorage::UserUuid.value();
    EXPECT_THAT(uuid, MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));

    // Both requests end with the same session members, and must name the very uuid that was
    // stored.
    const std::string session = R"("abGroup":"","playtimeTimeout":10.0,"uuid":")" + uuid + R"("})";
    EXPECT_THAT(
        BodiesOf("/auth/login"),
        ElementsAre(
            R"({"appleId":"","deviceId":"secret-device","facebookId":"","googleId":"","language":"Russian",)"
            R"("name":"","start":true,"v":"1.2.3","appUserId":"1","appId":"1",)" +
            session));
    EXPECT_THAT(
        BodiesOf("/auth/new_game"),
        ElementsAre(
            R"({"appId":"1","deviceId":"secret-device","language":"Russian","start":true,"v":"1.2.3",)"
            R"("pluginVersion":"0.6.77",)" +
            session));
}

TEST_F(KitStartUp, InstallDescribesTheDeviceAndItsReferrer) {
    script = [](Standin::Sdks& phone) {
        // Each part of the referrer meets another rule: google_id is sent as store_email in the
        // form of its MD5 hash, the space in the campaign becomes an underscore, and x is ignored.
        phone.installInfo.answer = {"?google_id=abc&utm_campaign=two words&x=1"};
    };
    LaunchWithKit();
    EXPECT_THAT(
        BodiesOf("/stats/install"),
        ElementsAre(
            R"({"appId":"1","advertising_id":"local-advertising","attribution_id":"AF-local-appsflyer","board":"",)"
            R"("brand":"","build":"","cores":"4","country":"ZZ","cpu":"0","deviceId":"secret-device","language":"",)"
            R"("localTime":"2024-01-01 00:00:01","manufacturer":"Maker","market":"google","model":"Model",)"
            R"("operatorCode":"","operatorName":"","os_version":"13","phoneNumber":"","product":"","ram":"2048",)"
            R"("serial":"","start":1,"store_email":"900150983CD24FB0D6963F7D28E17F72","systemLanguage":"English",)"
            R"("time":"","utm_campaign":"two_words","utm_content":"","utm_medium":"","utm_source":"","utm_term":"",)"
            R"("advertising_id_shared":"","version":"1.2.3","pluginVersion":"0.6.77","restore":"False","abGroup":"",)"
            R"("userId":"1"})"));
    EXPECT_THAT(BodiesOf("/send_attribution_data"), ElementsAre(HasSubstr(R"("af_status":"Organic")")));
}

TEST_F(KitStartUp, NoRequestNamesTheAdvertisingIdOfAPlayerWhoRefusesTracking) {
    // The SDK still knows the id here, so it is the kit that has to withhold it in each of the
    // four requests below.
    script = [](Standin::Sdks& phone) { phone.installInfo.advertising.isTrackingEnabled = false; };
    LaunchWithKit();
    for (const char* path : {"/stats/install", "/trackInstall", "/savePartner", "/event/attribution"})
        EXPECT_THAT(BodiesOf(path), ElementsAre(Not(HasSubstr("local-advertising")))) << path;
}

TEST_F(KitStartUp, RequestLogsHoldNoTokenDeviceIdOrReceipt) {
    LaunchWithKit();
    Events::QuendryKitEvents::TrackExternalPaymentEvent(
        {.bill = "secret-bill", .currency = "USD", .productId = "p", .sig = "secret-signature"});
    Pass(1);
    // Joins the game's request log and the engine's log, since a value could appear in either.
    std::string all = shell.requestLog;
    for (const auto& entry : log.entries()) all += entry.text;
    EXPECT_THAT(
        all,
        AllOf(
            HasSubstr("/auth/new_game response"),
            HasSubstr("/pay/google request"),
            HasSubstr("[token=***]")));
    // The device id, the bill and the signature all begin with the same word, so one search covers
    // the three. The positive checks above make sure that the requests were logged at all.
    EXPECT_THAT(
        all,
        Not(AnyOf(
            HasSubstr(PlayerPrefsStorage::Token.value()),
            HasSubstr("secret-"),
            HasSubstr("local-advertising"))));
}

TEST_F(KitStartUp, ChildModeInventsADeviceId) {
    // In this mode no advertising id is sent, and the device id is forty made-up hexadecimal
    // digits instead of the device's own.
    settings.kit.Stat.EnableChildMode = true;
    LaunchWithKit();
    EXPECT_THAT(PlayerPrefsStorage::DeviceId.value(), MatchesRegex("[0-9a-f]{40}"));
    EXPECT_THAT(BodiesOf("/stats/install"), ElementsAre(HasSubstr(R"("advertising_id":"",)")));
}

TEST_F(KitStartUp, RefusedInstallStoresNothingAndIsRepeatedAtTheNextLaunch) {
    // Three ways to refuse: an error code beside a user id, an answer without an id, and an HTTP
    // error. None may change the install id from -1, since that is what makes the next launch try
    // again.
    for (const Fault& refusal :
         {Fault::Reply(200, R"({"code":{"status":5},"userId":9})"),
          Fault::Reply(200, "{}"),
          Fault::Reply(400)}) {
        Break("/stats/install", refusal);
        LaunchWithKit();
        EXPECT_EQ(BodiesOf("/stats/install").size(), 1u);
        EXPECT_EQ(PlayerPrefsStorage::InstallId.value(), -1);
        EXPECT_TRUE(QuendryKitStartUp::IsInitialized());

        // Without an install nothing may reach this SDK, not even an event the game sends later.
        Statistics::TenjinWrapper::Instance()->SendEvent("dropped");
        EXPECT_THAT(Calls("Tenjin."), IsEmpty());
    }
}

TEST_F(KitStartUp, RefusedRestoreKeepsTheInstallId) {
    LaunchWithKit();
    http.script = [](const Engine::HttpRequest& request) {
        // The 404 for the heartbeat asks for a restore, and the restoring install is answered
        // without an id. The old id must survive that, or the next launch would install as new.
        return request.url.ends_with("/auth/live") ? Fault::Reply(404) : Fault::Reply(200, "{}");
    };
    Pass(10);
    EXPECT_THAT(BodiesOf("/stats/install"), SizeIs(2));
    EXPECT_EQ(PlayerPrefsStorage::InstallId.value(), 1);
}

TEST_F(KitStartUp, PauseBeforeTheFirstInstallRestoresNothing) {
    // The store never answers, so the install has to wait until the kit gives up on the referrer.
    script = [](Standin::Sdks& phone) { phone.installInfo.answer.reset(); };
    Break("/auth/live", Fault::Reply(404));
    LaunchWithKit(); // still waits for the referrer
    // Pausing sends a heartbeat, and its 404 would ask for a restore. As there is no install yet,
    // the only one sent must be the ordinary one, after the wait.
    stage->Pause();
    stage->Resume();
    Pass(33);
    EXPECT_TRUE(QuendryKitStartUp::IsInitialized());
    EXPECT_THAT(BodiesOf("/stats/install"), ElementsAre(HasSubstr(R"("restore":"False")")));
}

TEST_F(KitStartUp, LoginAndNewGameAlternateAfterARefusedTokenAndTheGameGoesOnWithoutTheKit) {
    // Makes the kit try this token first. After its refusal the kit goes to login and new game in
    // turn, and the latter is refused with an error code.
    PlayerPrefsStorage::Token.value("stale");
    Break("/auth/new_game", Fault::Reply(200, R"({"code":{"status":3}})"));
    Launch();
    const auto wait = Services::StartKit();
    // The wait ends between 9 and 11 seconds whether or not the kit is ready, so a game waiting on
    // it is held up for a limited time only.
    Pass(9);
    EXPECT_FALSE(wait->finished());
    Pass(2);
    EXPECT_TRUE(wait->finished());
    Pass(10);
    EXPECT_FALSE(QuendryKitStartUp::IsInitialized());
    Lines paths = TakePaths("/auth/");
    // Keeps the first seven. Were there fewer, the empty texts added here would fail the
    // comparison.
    paths.resize(7);
    EXPECT_THAT(
        paths,
        ElementsAre(_, _, "/auth/launch", "/auth/login", "/auth/new_game", "/auth/login", "/auth/new_game"));

    // The kit kept trying in the background, and so recovers by itself once the answers are good.
    http.script = {};
    Pass(16);
    EXPECT_TRUE(QuendryKitStartUp::IsInitialized());
}

TEST_F(KitStartUp, PausesLongerAndLongerWhileTheServerLacksTheKit) {
    Launch();
    std::vector<double> rounds;
    http.script = [&](const Engine::HttpRequest& request) {
        // Each round has one login, so its time marks the round.
        if (request.url.ends_with("/auth/login")) rounds.push_back(stage->clock().gameTime());
        return request.url.find("/auth/") == std::string::npos ? Fault() : Fault::Reply(404);
    };
    Services::StartKit();
    Pass(220, 0.25);

    // The pause doubles up to 32 seconds and then stays at 60. These eight add up to 183 seconds
    // and a ninth would end at 243, so the 220 seconds above hold nine rounds.
    const std::vector<double> pauses = {1, 2, 4, 8, 16, 32, 60, 60};
    ASSERT_EQ(rounds.size(), pauses.size() + 1);
    for (std::size_t i = 0; i < pauses.size(); ++i) EXPECT_NEAR(rounds[i + 1] - rounds[i], pauses[i], 1) << i;
}

TEST_F(KitStartUp, TokenWithALineBreakCountsAsRefused) {
    PlayerPrefsStorage::Token.value("stored\nbroken");
    http.script = [refused = false](const Engine::HttpRequest& request) mutable {
        // Only the first new-game request gets the broken token. The exchange returns false that
        // once and true ever after, and other paths do not reach it, because the first condition
        // already decides.
        if (!request.url.ends_with("/auth/new_game") || std::exchange(refused, true)) return Fault();
        return Fault::Reply(200, R"({"user":{"id":7,"token":"sent\r\nbroken"}})");
    };
    LaunchWithKit();
    EXPECT_TRUE(QuendryKitStartUp::IsInitialized());
    // The stored token cannot be put in a header, so it is discarded without a request. The one in
    // the first answer is discarded too, which costs a second new game.
    EXPECT_THAT(BodiesOf("/auth/launch"), IsEmpty());
    EXPECT_THAT(BodiesOf("/auth/new_game"), SizeIs(2));
    EXPECT_THAT(PlayerPrefsStorage::Token.value(), Not(HasSubstr("broken")));
}

TEST_F(KitStartUp, ResetTokenLogsInAnew) {
    LaunchWithKit();
    TakePaths();
    QuendryKitStartUp::Instance()->object()->Get<AuthImpl>()->ResetToken();
    Pass(10);
    // The filter matches live, launch and login. That launch is absent shows that the discarded
    // token is not tried again.
    EXPECT_THAT(TakePaths("/auth/l"), ElementsAre("/auth/live", "/auth/login"));
}

TEST_F(KitStartUp, ApplicationReachesTheRestApiOnceItIsThere) {
    Launch();
    EXPECT_FALSE(QuendryKitRestAPI::Instance());
    // The launch passes on the application's data before the kit exists. It is kept despite this
    // warning, as the version at the end of the test shows.
    EXPECT_THAT(log.texts(Engine::LogLevel::Warning), HasSubstr("but it was not initialized yet!"));
    Services::StartKit();
    Pass(5);
    ASSERT_TRUE(QuendryKitRestAPI::Instance());
    EXPECT_EQ(QuendryKitRestAPI::Instance()->appVersion(), "1.2.3");
}

TEST_F(KitStartUp, LateAdvertisingIdCountsOnlyWithoutAnErrorAndWithTheUsersLeave) {
    Launch();
    // Whether tracking is allowed, the error, and the id expected afterwards. The second and third
    // answers also show that an unusable one clears an id that was accepted before.
    const std::tuple<bool, std::string, std::string> answers[] = {
        {true, "", "late"}, {false, "", ""}, {true, "broken", ""}};
    for (const auto& [allowed, error, id] : answers) {
        AdvertisingIdHelper::AdvertisingIdentifierCallback("late", allowed, error);
        EXPECT_EQ(KitContext::Current().advertisingId, id);
    }
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Warning),
        HasSubstr("Failed to get AdvertisingId -- broken (tracking allowed by user: True)"));
    EXPECT_EQ(AdvertisingIdHelper::ADIDSharingStatus(), AdvertisingIdSharingStatus::DidNotAsk);
}

TEST(KitConfig, NamesItsTargetEnvironment) {
    ServerConfig server;
    EXPECT_EQ(server.TargetEnvironment(), "test");
    server.environment = Environment::Production;
    EXPECT_EQ(server.TargetEnvironment(), "prod");
}

TEST_F(KitStartUp, KitWithoutAServerOrAValidConfigurationNeverStarts) {
    // An invalid configuration stops the kit after the country request, which does not depend on
    // it.
    settings.kit.Server.statServerConfig.AppId = -1;
    LaunchWithKit();
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Error), HasSubstr("App ID is not provided in Stat Server config"));
    EXPECT_THAT(TakePaths(), ElementsAre("/auth/country"));

    settings.kit.Server.Mode = ServerMode::None;
    Launch();
    // No time passes between the start and this check: with no server the wait is over at once.
    EXPECT_TRUE(Services::StartKit()->finished());
}

TEST_F(KitStartUp, HeartbeatFollowsItsTimetable) {
    LaunchWithKit();
    std::vector<std::pair<double, double>> beats; // when, and the announced wait
    http.script = [&](const Engine::HttpRequest& request) {
        // Fault() lets the request through, so the heartbeats are only observed and get their
        // usual answers.
        if (request.url.ends_with("/auth/live"))
            beats.emplace_back(
                stage->clock().gameTime(), JsonRecords::ParseObject(*request.body)["playtimeTimeout"]);
        return Fault();
    };
    Pass(560, 0.25);

    // Twelve waits of 10 seconds, three of 20, then two each of 30, 40, 50 and 60, or 540 seconds
    // in all. The first beat comes within 10 seconds, so 560 are enough for the 24 beats needed to
    // measure 23 waits.
    const std::vector<double> periods = {10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10,
                                         20, 20, 20, 30, 30, 40, 40, 50, 50, 60, 60};
    ASSERT_GT(beats.size(), periods.size());
    for (std::size_t i = 0; i < periods.size(); ++i) {
        // A beat announces the wait that follows it, so its number is compared with the distance
        // to the next beat, not to the one before.
        EXPECT_EQ(beats[i].second, periods[i]);
        EXPECT_NEAR(beats[i + 1].first - beats[i].first, periods[i], 0.3) << i;
    }
}

TEST_F(KitStartUp, PauseSendsAHeartbeatAtOnce) {
    LaunchWithKit();
    stage->Pause();
    // No time is passed after the pause, so the request has to leave within it. The announced wait
    // of zero sets it apart from the timed ones.
    EXPECT_THAT(BodiesOf("/auth/live"), ElementsAre(R"({"abGroup":"","playtimeTimeout":0.0})"));
}

TEST_F(KitStartUp, HeartbeatAnswersRestoreTheInstallAndRenewTheToken) {
    LaunchWithKit();
    // A 404 means that the backend does not know the install. The kit sends it again, marked as a
    // restore, and stores the new id.
    Break("/auth/live", Fault::Reply(404));
    Pass(10);
    EXPECT_THAT(BodiesOf("/stats/install"), ElementsAre(_, HasSubstr(R"("restore":"True")")));
    EXPECT_EQ(PlayerPrefsStorage::InstallId.value(), 2);

    TakePaths();
    // Code 401 inside a successful answer concerns the token only, so a launch follows and no
    // install.
    Break("/auth/live", Fault::Reply(200, R"({"code":{"status":401}})"));
    Pass(10);
    EXPECT_THAT(TakePaths(), ElementsAre("/auth/live", "/auth/launch"));
}

TEST_F(KitStartUp, SuspendedQueueResumesAfterHalfAMinute) {
    // Three failed tries of a mandatory request suspend the queue. The fault is lifted right after
    // the launch, yet nothing may be sent until the half minute is over: no fourth login at 28
    // seconds, and a ready kit three seconds later.
    Break("/auth/login", Fault::Refuse());
    LaunchWithKit();
    http.script = {};
    Pass(28);
    EXPECT_EQ(BodiesOf("/auth/login").size(), 3u);
    Pass(3);
    EXPECT_TRUE(QuendryKitStartUp::IsInitialized());
}

TEST_F(KitStartUp, AttributionWaitsThreeMinutesForConversionDataButTheGameDoesNot) {
    script = [](Standin::Sdks& phone) {
        phone.appsFlyer.conversion = Standin::AppsFlyer::Conversion::NeverAnswers;
    };
    LaunchWithKit();
    EXPECT_TRUE(QuendryKitStartUp::IsInitialized());
    // Still short of three minutes. The 12 seconds passed further down cross that line, and both
    // requests then leave without any conversion data.
    Pass(170, 0.5);
    EXPECT_THAT(BodiesOf("/send_attribution_data"), IsEmpty());
    EXPECT_THAT(BodiesOf("/savePartner"), IsEmpty());
    Pass(12, 0.5);
    EXPECT_THAT(BodiesOf("/send_attribution_data"), SizeIs(1));
    EXPECT_THAT(BodiesOf("/savePartner"), ElementsAre(Not(HasSubstr("af_"))));
}

TEST_F(KitStartUp, AttributionOfALaunchByALinkIsLogged) {
    using Conversion = Standin::AppsFlyer::Conversion;
    settings.kit.LogLevel = LoggerMode::Verbose;
    // One launch for each outcome: success logs the data of the link, failure logs its reason as
    // an error.
    for (const Conversion outcome : {Conversion::Succeeds, Conversion::Fails}) {
        script = [outcome](Standin::Sdks& phone) { phone.appsFlyer.appOpen = outcome; };
        LaunchWithKit();
    }
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Info),
        HasSubstr(R"([QuendryKit] AppsFlyerController: onAppOpenAttribution  = {"link":"local"})"));
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Error),
        HasSubstr("[QuendryKit] AppsFlyerController: onAppOpenAttributionFailure = No link data"));
}

TEST(KitLogger, RefusesAnUnknownMode) {
    KitContext kit{{}};
    // A mode outside the known ones has to throw even for an error message, so that a wrong
    // setting cannot silence the log.
    kit.logMode = LoggerMode{2};
    EXPECT_THROW(Logger::LogError("lost"), std::logic_error);
}

TEST_F(KitStartUp, RaceIsWonByTheFirstAnswerAndTiesByTheOrder) {
    const std::map<std::string, Fault> faults = {
        {"https://dead", Fault::Refuse()},
        {"https://slow", {false, Fault::Reply(200).alter, 3}},
        {"https://first", Fault::Reply(200)},
        {"https://second", Fault::Reply(200)},
    };
    http.script = [&](const Engine::HttpRequest& request) {
        // Cuts the URL down to its domain, so one fault serves every request sent there. Domains
        // not listed above, the local backend among them, answer as usual.
        const auto fault = faults.find(request.url.substr(0, request.url.find("/auth")));
        return fault == faults.end() ? Fault() : fault->second;
    };
    // In turn: two domains answer at once and the earlier entry wins; the slow one wins when
    // nobody else answers; with no answer at all, or with nothing but a Global entry, the
    // backend's own URL is chosen.
    const std::pair<std::vector<DomainSetConfigEntry>, std::string> races[] = {
        {{{"A", "https://dead"}, {"B", "https://slow"}, {"B", "https://first"}, {"C", "https://second"}},
         "https://first"},
        {{{"A", "https://dead"}, {"B", "https://slow"}}, "https://slow"},
        {{{"A", "https://dead"}, {"B", "https://dead"}}, backend.url()},
        {{{"Global", "https://slow"}}, backend.url()},
    };
    for (const auto& [domains, winner] : races) {
        RaceBetween(domains);
        Launch();
        Services::StartKit();
        while (selectedDomain().empty()) Pass(0.1);
        EXPECT_EQ(selectedDomain(), winner);
    }
}

TEST_F(KitStartUp, NextRaceUsesTheBackendsDomainsExceptUnencryptedOnes) {
    // Starts without default domains, so whatever the second launch asks can come only from the
    // set stored by the first.
    RaceBetween({});
    Break(
        "/auth/domains",
        Fault::Reply(200, R"({"domains":{"RU":["http://plain","https://mirror"],"X":["https://mirror"]}})"));
    LaunchWithKit();
    EXPECT_EQ(
        preferences.GetText("QuendryKit_ServerDomains_Production"),
        R"({"Domains":{"RU":["https://mirror"],"X":["https://mirror"]}})");

    // RU stays in front, as the backend sent it; the order matters because it settles ties in a
    // race.
    EXPECT_EQ(
        Infrastructure::DomainSelection::DomainSelectionEvents::CurrentDomainSet().Domains.front().first,
        "RU");

    Break("mirror", Fault::Refuse());
    LaunchWithKit();
    // The mirror is listed under both RU and X but is asked just once. Its refusal is harmless
    // here, as the request alone proves that the stored set was used.
    EXPECT_THAT(BodiesOf("https://mirror/auth/domains"), SizeIs(1));
}

} // namespace
} // namespace QuendryKit
