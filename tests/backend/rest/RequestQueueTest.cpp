#include "backend/rest/RequestQueue.h"

#include "backend/ScriptedClient.h"

namespace GameCore::Net::Rest {
namespace {

struct RequestQueueTest : ScriptedClient {
    RequestQueueTest() {
        queue.OnSeqProcStart.Listen([this](StartProcTypes type) { starts.push_back(type); })
            .AddTo(connections);
        queue.OnSeqProcError.Listen([this] { heard.push_back("held"); }).AddTo(connections);
    }

    Request Send(const std::string& name, ApiCall call = {}) {
        call.uri = name;
        call.onError = Listener<const std::string&>(name);
        const auto request = std::make_shared<ApiCallProcess>(
            call, Engine::HttpRequest::Post(name, "", ApiCall::ProtobufHeader));
        request->OnSuccessed(Listener(name + " succeeded"));
        request->OnFailed(Listener(name + " failed"));
        queue.Send(request);
        return request;
    }

    void Pass(float seconds) {
        for (int frame = 0; frame < static_cast<int>(seconds * 8); ++frame) {
            time.Advance(0.125);
            scheduler.Update(0.125f);
        }
    }

    void RefuseRun() {
        for (int attempt = 0; attempt < 3; ++attempt) {
            Pass(0.25f);
            http.exchanges.back().Refuse();
        }
        Pass(0.25f);
    }

    std::string Sent() const {
        std::string names;
        for (const auto& exchange : http.exchanges) names += exchange.request.url;
        return names;
    }

    Tools::RoutineScheduler scheduler;
    RequestQueue queue{scheduler};
    std::vector<StartProcTypes> starts;
};

} // namespace

TEST_F(RequestQueueTest, RunsOneAtATimeAndSkipsDisposedRequests) {
    Send("a");
    Send("b")->Dispose();
    Send("c");
    Pass(1);
    EXPECT_EQ(Sent(), "a");
    http.exchanges.back().Answer(Encoded("time: 1"));
    Pass(1);
    EXPECT_EQ(Sent(), "ac");
    EXPECT_EQ(heard, (Lines{"b failed", "a succeeded"}));
    EXPECT_EQ(starts.size(), 2u);
}

TEST_F(RequestQueueTest, HoldsLaterRequestsAfterThreeTimeOutsUntilItIsDecided) {
    Send("a");
    Send("b");
    Pass(14);
    EXPECT_EQ(heard, Lines{});
    Pass(60);
    EXPECT_EQ(Sent(), "aaa");
    EXPECT_EQ(heard, (Lines{"a Timeout", "held"}));

    queue.Restart();
    RefuseRun();
    queue.Abort();
    Pass(1);
    EXPECT_EQ(Sent(), "aaaaaab");
    EXPECT_EQ(heard, (Lines{"a Timeout", "held", "a Refused", "held", "a failed"}));
    EXPECT_EQ(
        starts, (std::vector{StartProcTypes::Initial, StartProcTypes::Restart, StartProcTypes::Initial}));
}

TEST_F(RequestQueueTest, ResendsAfterThePeriodForItsNumberOfSends) {
    ApiCall call;
    call.resendingPeriods = {1, 2, 4};
    Send("a", call);
    RefuseRun();
    Pass(3.5f);
    EXPECT_EQ(Sent(), "aaa");
    Pass(0.5f);
    RefuseRun();
    EXPECT_EQ(starts, (std::vector{StartProcTypes::Initial, StartProcTypes::Resend}));
    EXPECT_EQ(heard.back(), "held");
}

TEST_F(RequestQueueTest, RunsTheHandlersForTheStatusAndTheInnerCode) {
    ApiCall call;
    for (const int status : {200, 404}) {
        const std::string text = std::to_string(status);
        call.onResponse[status] = [this, text](const StateMain&) { heard.push_back("data " + text); };
        call.onTextResponse[status] = [this](const std::string& body) { heard.push_back(body); };
    }
    call.onGenericInnerError = Listener<int, const std::string&>("error");
    call.onInnerError[5] = Listener<int, const std::string&>("own error");

    const std::string answer = Encoded("descript: 'x'");
    const std::string error = Encoded("error: 5 descript: 'x'");
    const struct {
        std::string body;
        int status;
        bool dontParse;
        Lines heard;
    } cases[] = {
        {answer, 200, false, {"data 200", answer, "a succeeded"}},
        {answer, 404, false, {"data 404", answer, "error -1 ", "a failed"}},
        {"\xff", 200, false, {"\xff", "error -1 ", "a failed"}},
        {"", 200, false, {"", "error -1 ", "a failed"}},
        {answer, 500, false, {"error -1 ", "a failed"}},
        {error, 404, false, {"error 5 x", "own error 5 x", "a failed"}},
        {Encoded("error: 6"), 200, false, {"error 6 ", "a failed"}},
        {error, 200, true, {error, "a succeeded"}},
    };
    for (const auto& expected : cases) {
        heard.clear();
        call.dontParse = expected.dontParse;
        Send("a", call);
        Pass(1);
        http.exchanges.back().Answer(expected.body, expected.status);
        Pass(1);
        EXPECT_EQ(heard, expected.heard);
    }
}

TEST_F(RequestQueueTest, SendsTextAndForms) {
    using Engine::HttpRequest;
    for (const HttpRequest& message :
         {HttpRequest::Post("a", "x", "text/plain"), HttpRequest::PostForm("a", {{"x", "1 2"}})}) {
        queue.Send(std::make_shared<ApiCallProcess>(ApiCall{}, message));
        Pass(1);
        EXPECT_EQ(http.exchanges.back().request.body, message.body);
        EXPECT_EQ(http.exchanges.back().request.headers, message.headers);
        http.exchanges.back().Answer("");
    }
    EXPECT_EQ(http.exchanges.size(), 2u);
}

TEST_F(RequestQueueTest, DisposingARunningRequestAbortsItSilently) {
    const Request request = Send("a");
    Pass(1);
    request->Dispose();
    Pass(20);
    EXPECT_EQ(Sent(), "a");
    EXPECT_FALSE(http.exchanges.back().open);
    EXPECT_EQ(heard, Lines{"a failed"});
}

TEST_F(RequestQueueTest, AParallelRequestPassesTheQueueAndFailsByItself) {
    ApiCall parallel;
    parallel.sequenced = false;
    Send("a");
    Pass(1);
    Send("p", parallel);
    RefuseRun();
    EXPECT_EQ(Sent(), "appp");
    EXPECT_EQ(heard, (Lines{"p Refused", "p failed"}));
}

} // namespace GameCore::Net::Rest
