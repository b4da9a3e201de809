#include "backend/rest/RestClient.h"

#include "backend/ScriptedClient.h"
#include "engine/core/Random.h"
#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"
#include "messages/serverProtocol.pb.h"

namespace GameCore::Net::Rest {
namespace {

/// Opens what the operations of the client are made of.
struct OpenClient : AuthClient {
    using AuthClient::AuthClient;
    using RestBase::CreateGenericCallDontParse;
    using RestBase::Send;
};

struct RestClientTest : ScriptedClient {
    void SendResult() {
        std::vector<Server::Game::Result::MatchResult> results(2);
        results[0].set_gold(3);
        results[0].set_userid(9);
        results[0].add_stats()->set_key(4);
        client().CallNewbieMatchResult(results, Listener<bool>("result"));
    }
};

} // namespace

TEST_F(RestClientTest, WrapsEachCallInAnEnvelopeWithATimestampOfItsOwn) {
    client().credentials().authToken("secret");
    time.SetUtc(Engine::UtcTime(std::chrono::seconds(1)));
    for (int call = 0; call < 2; ++call) client().CallCollectAllItems(Data::Role::Maniac);

    for (const std::uint64_t later : {0, 1}) {
        const Engine::HttpRequest& request = Pending().request;
        EXPECT_EQ(request.url, "https://localhost/api/v2/user/workbench/collectAllItem ");
        EXPECT_EQ(request.headers.at("Content-Type"), "application/x-protobuf");
        const auto envelope = Messages::Parse<RequestContainer>(*request.body);
        EXPECT_EQ(envelope.token(), "secret");
        EXPECT_EQ(envelope.build(), 1);
        EXPECT_TRUE(envelope.wifi());
        EXPECT_EQ(envelope.timestamp(), (std::uint64_t{1} << 62) + 621'355'968'010'000'000 + later);
        EXPECT_EQ(PendingMessage("User.Workshop.CollectAllItems"), "role: true");
        Answer();
    }
}

TEST_F(RestClientTest, SendsOnlyProtobufButMayGetAnyBody) {
    Tools::RoutineScheduler scheduler;
    OpenClient open({}, scheduler);
    ApiCall call = open.CreateGenericCallDontParse("/raw", "Raw");
    EXPECT_THROW(open.Send(call, "text"), std::logic_error);
    EXPECT_THROW(open.Send(call, Engine::HttpForm{}), std::logic_error);
    EXPECT_THROW(open.Send(call, StateMain(), {}), std::logic_error);

    call.onTextResponse[200] = Listener<const std::string&>("got");
    open.Send(call);
    scheduler.Update(0.1f);
    http.exchanges.back().Answer("\xff");
    scheduler.Update(0.1f);
    EXPECT_EQ(heard, Lines{"got \xff"});
}

TEST_F(RestClientTest, KeepsItsInstanceUntilThatIsCleared) {
    const RestClient& first = client();
    const auto added = stage.root()->Add<RestClientCarrier>();
    EXPECT_EQ(&client(), &first);
    RestClient::ClearInst();
    EXPECT_EQ(&client(), &added->client());
}

TEST_F(RestClientTest, MatchCallsSendOnlyThisPlayersPart) {
    SyncUser("id: 5000000000");
    client().CallNewbieStartMatch(2, {{1, 3}, {5'000'000'000, 101}}, Listener<bool, std::int64_t>("start"));
    EXPECT_EQ(PendingMessage("Game.StartMatch"), "mapId: 2 charId: 101");
    Answer("matchId: 77 user { id: 1 }");
    EXPECT_EQ(heard, Lines{"start True 77"});
    EXPECT_EQ(profile().UserId().value(), 5'000'000'000);

    SendResult();
    EXPECT_EQ(PendingMessage("Game.Result"), "result { gold: 3 stats { key: 4 } }");
}

TEST_F(RestClientTest, CallbacksRunBeforeOrAfterTheSyncByKind) {
    Sync("");
    profile().OnSyncStream().Listen([this] { heard.push_back("sync"); }).AddTo(connections);
    client().CallCollectDailyQuestReward(1, Listener<bool>("quest"));
    client().CallExchangeSilver(1, Listener("exchange"));
    client().CallCheckPaymentAvailable("p", Google, Listener<bool>("check"));
    for (int call = 0; call < 3; ++call) Answer();
    EXPECT_EQ(heard, (Lines{"quest True", "sync", "sync", "exchange", "check True"}));
}

TEST_F(RestClientTest, TheLatestCallersCallbackWinsAndNoneOutlivesItsOwner) {
    client().CallGameReserveSlot(1, Listener("first"));
    client().CallGameReserveSlot(1, Listener("second"));
    {
        ConnectionCollector dialog;
        client().CallExchangeSilver(1, {dialog, [this] { heard.push_back("closed dialog"); }});
    }
    for (int call = 0; call < 3; ++call) Answer();
    EXPECT_EQ(heard, Lines{"second"});
}

TEST_F(RestClientTest, InnerCodesBecomeDialogsUnlessTheCallerHandlesThem) {
    for (const char* code : {"402", "600", "601", "602"}) {
        client().CallUserInfo();
        Answer(std::string("user {} error: ") + code);
    }
    client().CallSaveName("Ann", Listener<int, const std::string&>("name"));
    Answer("error: 402 descript: 'taken'");
    EXPECT_EQ(ports.Take(), (Lines{"quit", "new version at Google Play", "new version at Google Play"}));
    EXPECT_EQ(heard, Lines{"name 402 taken"});
    EXPECT_EQ(Data::Profile::Inst().value(), nullptr);
}

TEST_F(RestClientTest, ABadResponseIsOneFailure) {
    for (const auto& [body, status] : {std::pair{"", 500}, {"\xff", 200}, {"", 404}}) {
        heard.clear();
        client().CallCollectStoryQuestReward(1, Listener<bool>("quest"));
        client().CallSaveName("Ann", Listener<int, const std::string&>("name"));
        for (int call = 0; call < 2; ++call) Respond(body, status);
        EXPECT_EQ(heard, (Lines{"quest False", "name -1 "})) << status;
        const std::string error = "A bad response with status " + std::to_string(status);
        EXPECT_THAT(log.texts(Engine::LogLevel::Error), testing::HasSubstr(error));
    }
    EXPECT_EQ(ports.Take(), Lines{});
}

TEST_F(RestClientTest, AMatchResultOutlastsAShortFault) {
    for (const int lastStatus : {200, 500}) {
        SendResult();
        for (const int status : {500, 404, 200}) {
            Respond("", status);
            Run(1);
        }
        EXPECT_EQ(heard, Lines{});
        lastStatus == 200 ? Answer() : Respond("", lastStatus);
        EXPECT_EQ(std::exchange(heard, {}), Lines{lastStatus == 200 ? "result True" : "result False"});
    }
    EXPECT_EQ(PendingPath(), "/user/info") << "the backend may have counted the match";
}

TEST_F(RestClientTest, AfterAServerUpdateTheClientStartsAgain) {
    client().CallMain();
    Answer("time: 1");
    client().CallCollectStoryQuestReward(1, Listener<bool>("quest"));
    Respond("", 502);
    EXPECT_EQ(heard, Lines{"quest False"});
    EXPECT_EQ(ports.Take(), Lines{"server update"});
    ports.button();
    EXPECT_EQ(PendingMessage("Main"), "start: true");
}

TEST_F(RestClientTest, AServerUpdateIsAnnouncedOnceUntilItsButtonIsPressed) {
    for (int round = 0; round < 2; ++round) {
        client().CallPaymentProcess({});
        client().CallCollectPremiumReward();
        for (int call = 0; call < 2; ++call) Respond("", 502);
        const std::string premium = *http.exchanges.back().request.body;
        Run(3);
        EXPECT_EQ(ports.Take(), Lines{"server update"});

        ports.button();
        EXPECT_EQ(Pending().request.body, premium);
        Answer();
        for (const char* path : {"/payment", "/main"}) {
            EXPECT_EQ(PendingPath(), path);
            Answer("payResult { success: true }");
        }
        EXPECT_EQ(PendingPath(), "");
        ports.Take();
    }
}

TEST_F(RestClientTest, AServerUpdateIsAnnouncedWhenTheMatchIsOver) {
    ports.matchIsRunning = true;
    client().CallNewbieUseItem({});
    Respond("<html>", 502);
    ports.matchIsRunning = false;
    Run(2.5);
    EXPECT_EQ(ports.Take(), Lines{});
    Respond("<html>", 502);
    EXPECT_EQ(ports.Take(), Lines{"server update"});
}

TEST_F(RestClientTest, TheDialogsButtonRepeatsAFailedMatchResultAheadOfTheQueue) {
    constexpr int LostConnection = 0;
    const std::pair<int, const char*> cases[] = {
        {LostConnection, "no connection"},
        {502, "server update"},
        {503, "no connection"},
        {504, "no connection"},
        {507, "full disk"},
    };
    for (const auto& [status, dialog] : cases) {
        SCOPED_TRACE(status);
        heard.clear();
        SendResult();
        client().CallUserInfo();
        const std::string body = *Pending().request.body;
        if (status == LostConnection) {
            LoseConnection();
        } else {
            Respond("<html>", status);
            Run(2.7);
        }
        EXPECT_EQ(ports.Take(), Lines{dialog});
        EXPECT_EQ(PendingPath(), "");

        ports.button();
        ports.button();
        EXPECT_EQ(Pending().request.body, body);
        Answer();
        EXPECT_EQ(PendingPath(), "/user/info");
        Answer();
        EXPECT_EQ(PendingPath(), "");
        EXPECT_EQ(heard, (Lines{"result False", "result True"}));
    }
}

TEST_F(RestClientTest, TheStandbyScreenCoversSlowRequestsOutsideAMatch) {
    ports.gameIsLoaded = true;
    for (const double seconds : {2.0, 2.0, 3.0}) {
        EXPECT_EQ(ports.Take(), Lines{});
        client().CallUserInfo();
        Run(seconds);
        Answer();
    }
    EXPECT_EQ(ports.Take(), Lines{"standby"});
    EXPECT_TRUE(ports.standbyClosed->value());

    client().CallCollectPremiumReward();
    for (int attempt = 0; attempt < 4; ++attempt) {
        Respond("", 404);
        Run(1);
    }
    Answer();
    EXPECT_EQ(ports.Take(), Lines{}) << "the game repeats it by itself";

    ports.matchIsRunning = true;
    client().CallUserInfo();
    LoseConnection();
    EXPECT_EQ(ports.Take(), Lines{"no connection"});
}

TEST_F(RestClientTest, AnUnconfirmedPaymentIsSentFourTimesAndThenReported) {
    client().CallPaymentProcess({});
    EXPECT_THAT(PendingMessage("Payment"), testing::HasSubstr(R"(pluginVersion: "0.6.77")"));
    for (int send = 0; send < 4; ++send) {
        EXPECT_EQ(PendingPath(), "/payment");
        Answer("payResult { productId: 'a' }");
        Run(1);
    }
    EXPECT_EQ(ports.Take(), Lines{"error"});
    EXPECT_EQ(PendingPath(), "/user/info");
}

TEST_F(RestClientTest, AConfirmedPaymentIsConsumedAndReportedEvenWithoutAShop) {
    client().CallConsumePaymentProcess("1");
    Answer("payResult { success: true processed: true productId: 'a.yoo' }");
    EXPECT_EQ(ports.Take(), (Lines{"menu_buy_item", "show a", "consumeProduct = a", "report a"}));

    ports.shopExists = false;
    client().CallPaymentProcess({});
    Answer("payResult { success: true productId: 'b' }");
    EXPECT_EQ(
        ports.Take(),
        (Lines{
            "complete purchase",
            "menu_buy_item",
            "consumeProduct = b",
            "consume b",
            "finish b",
            "report b"}));
}

TEST_F(RestClientTest, AThrowingListenerEndsNeitherTheSyncNorTheQueue) {
    Sync("");
    profile().Gold().OnChanged([] { throw std::runtime_error("broken view"); }).AddTo(connections);
    client().CallExchangeSilver(1, Listener("exchange"));
    client().CallUserInfo();
    Answer("user { balance { gold: 1 } characters { key: 1 value {} } }");
    EXPECT_THAT(log.texts(Engine::LogLevel::Error), testing::HasSubstr("broken view"));
    EXPECT_TRUE(profile().Characters().Contains(1));
    EXPECT_EQ(heard, Lines{"exchange"});
    EXPECT_EQ(PendingPath(), "/user/info");
}

TEST_F(RestClientTest, SurvivesDamagedAnswers) {
    const std::string whole = Encoded(R"(time: 9223372036854775807 user {
        premiumTimeRemaining: -2147483648 itemsSurvivor { key: 13 value { id: 1 count: 2147483647 } }
        characters { key: 1 value { skillLevel: 2147483647 } } storyQuests { id: 3 } dailyBonuses { id: 1 }
        survivorWorkbenches { key: 1 value { itemId: 7 startTime: -9223372036854775808 } } })");
    Engine::Random random(1);
    for (std::size_t length = 0; length <= whole.size(); ++length) {
        std::string changed = whole;
        changed[random.Next(static_cast<int>(whole.size()))] = static_cast<char>(random.Next(256));
        for (const std::string& body : {changed, whole.substr(0, length)}) {
            client().CallUserInfo();
            Respond(body, 200);
        }
    }
    Run(2);
    EXPECT_FALSE(profile().PremiumActive().value());
    EXPECT_FALSE(profile().Characters().Get(1).SkillCanBeUpgraded().value());
}

} // namespace GameCore::Net::Rest
