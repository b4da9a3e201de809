/*
 * Runs the kit's request queue on a scripted transport and a manual clock, so that retries and
 * suspension can be counted without a network. A request is added to the queue, the stage is
 * stepped frame by frame, and each send appears as an exchange that the test answers. An outcome
 * either completes a request or suspends the queue, which then holds everything back until
 * ContinueProcessing is called.
 */
#include "services/kit/requests/NetSystem.h"

#include "engine/core/time/ManualTime.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/ScriptedHttp.h"
#include "engine/scene/Stage.h"
#include "services/kit/requests/BaseRequest.h"

#include <gmock/gmock.h>

namespace QuendryKit::Network {
namespace {

using RestAPI::Importance;

// One queue with its own clock, transport and stage. The queue is declared last because its
// initializer needs the stage, and the component is to find the others in place.
struct ScriptedQueue {
    std::shared_ptr<BaseRequest>
    Add(std::string url, std::string tag = "", Importance importance = Importance::Mandatory) {
        const auto request = std::make_shared<BaseRequest>(RestAPI::RequestHttpContext{url, tag}, importance);
        queue->AddRequest(request);
        return request;
    }

    /// Gives every send of the next ten seconds that response.
    void AnswerAll(const Engine::HttpResponse& response) {
        // A hundred frames of a tenth of a second. The answer goes to the newest exchange after
        // each step, so a send is answered before the next frame begins and earlier exchanges keep
        // what they received.
        for (int frame = 0; frame < 100; ++frame) {
            time.Advance(0.1);
            stage.Step();
            if (!http.exchanges.empty()) http.exchanges.back().response = response;
        }
    }

    Engine::LogCapture log;
    Engine::ManualTime time;
    Engine::ScriptedHttp http;
    Engine::Stage stage;
    Engine::Handle<NetSystem> queue = stage.root()->Create("Kit")->Add<NetSystem>("https://kit");
};

const Engine::HttpResponse Fine{.status = 200, .body = "{}"};

TEST(KitQueue, RetriesCompletesOrSuspendsByTheOutcome) {
    const Engine::HttpResponse refused{.outcome = Engine::HttpResponse::Outcome::NetworkError};
    // The number of sends and the completion expected for each answer. Bad bodies and a 404
    // complete at once, code 402 suspends after a single send, and a 500 or a refused connection
    // is tried three times. Importance decides what follows a refused connection: an optional
    // request is given up as finished, a mandatory one suspends the queue.
    const struct {
        Engine::HttpResponse response;
        Importance importance;
        std::size_t sends;
        bool completes;
    } cases[] = {
        {Fine, Importance::Mandatory, 1, true},
        {{.status = 200, .body = ""}, Importance::Mandatory, 1, true},
        {{.status = 200, .body = "<html>"}, Importance::Mandatory, 1, true},
        {{.status = 200, .body = R"({"code":{"status":401}})"}, Importance::Mandatory, 1, true},
        {{.status = 200, .body = R"({"code":{"status":402}})"}, Importance::Optional, 1, false},
        {{.status = 404}, Importance::Mandatory, 1, true},
        {{.status = 500}, Importance::Mandatory, 3, false},
        {refused, Importance::Optional, 3, true},
        {refused, Importance::Mandatory, 3, false},
    };
    for (const auto& [response, importance, sends, completes] : cases) {
        SCOPED_TRACE(std::to_string(response.status) + response.body);
        ScriptedQueue kit;
        const auto request = kit.Add("/a", "", importance);
        kit.AnswerAll(response);
        EXPECT_EQ(kit.http.exchanges.size(), sends);
        EXPECT_EQ(request->finished(), completes);
        EXPECT_EQ(kit.queue->IsProcessing(), completes);

        kit.queue->ContinueProcessing();
        kit.AnswerAll(Fine);
        EXPECT_TRUE(request->finished());
        // A suspended request is kept and sent once more after the resumption, so a 500 makes 3 +
        // 1 = 4 sends, while a completed one is not repeated.
        EXPECT_EQ(kit.http.exchanges.size(), completes ? sends : sends + 1);
    }
}

TEST(KitQueue, RefusesATagThatIsQueued) {
    ScriptedQueue kit;
    // The second request shares its tag with one still queued and is never sent. The last two have
    // empty tags, which do not count as equal.
    const auto requests = {kit.Add("/a", "live"), kit.Add("/b", "live"), kit.Add("/c"), kit.Add("/d")};
    kit.AnswerAll(Fine);
    std::vector<bool> finished;
    for (const auto& request : requests) finished.push_back(request->finished());
    EXPECT_THAT(finished, testing::ElementsAre(true, false, true, true));
}

TEST(KitQueue, OnlyQueuedRequestsCarryTheSessionAndPaymentsGetMoreTime) {
    ScriptedQueue kit;
    kit.queue->SetBaseUrl("https://other");
    kit.queue->SetAuthToken("t");
    kit.Add("/auth/launch");
    kit.Add("/external/pay/google");
    // The answer to the first request brings the session, so the second already carries it.
    kit.AnswerAll({.status = 200, .body = R"({"sessionUuid":"s"})"});
    kit.queue->SingleRequest(std::make_shared<BaseRequest>(RestAPI::RequestHttpContext{"/single", ""}));
    kit.AnswerAll({.status = 404});

    using Headers = std::map<std::string, std::string>;
    const auto& sent = kit.http.exchanges;
    // Two queued sends, then three tries of the single request, which repeats a 404 although the
    // queue does not. The last of them has the token but no session.
    ASSERT_EQ(sent.size(), 5u);
    EXPECT_EQ(sent[0].request.url, "https://other/auth/launch");
    EXPECT_EQ(sent[0].request.timeoutSeconds, 5);
    EXPECT_EQ(sent[1].request.timeoutSeconds, 15);
    EXPECT_EQ(sent[1].request.headers, (Headers{{"token", "t"}, {"X-Session-Uuid", "s"}}));
    EXPECT_EQ(sent[4].request.headers, (Headers{{"token", "t"}}));
}

TEST(KitQueue, ARequestTakesAnotherBodyAndLeadsToTheMembersOfItsAnswer) {
    ScriptedQueue kit;
    const auto request = kit.Add("/a");
    request->SetJsonData(R"({"b":1})");
    kit.AnswerAll({.status = 200, .body = R"({"user":{"name":"Ann"}})"});
    EXPECT_EQ(kit.http.exchanges[0].request.body, R"({"b":1})");
    EXPECT_EQ(request->GetResponseObject("user", "name"), "Ann");
    EXPECT_EQ(request->GetResponseObject("user").size(), 1u);
    // A path that is missing from the answer yields null, so callers need not test each step.
    EXPECT_TRUE(request->GetResponseObject("code", "status").is_null());
}

TEST(KitQueue, SendsNothingWhileItIsSuspended) {
    ScriptedQueue kit;
    // With an argument this sets the state instead of reading it.
    kit.queue->IsProcessing(false);
    kit.queue->SetSessionUuid("given");
    kit.Add("/a");
    kit.AnswerAll(Fine);
    EXPECT_TRUE(kit.http.exchanges.empty());

    kit.queue->ContinueProcessing();
    kit.AnswerAll(Fine);
    ASSERT_EQ(kit.http.exchanges.size(), 1u);
    EXPECT_EQ(kit.http.exchanges[0].request.headers.at("X-Session-Uuid"), kit.queue->SessionUuid());
}

TEST(KitQueue, SendThatThrowsIsAFailedTransfer) {
    ScriptedQueue kit;
    // Created after the scripted transport, it takes that one's place for the sends below.
    const Engine::CurlHttp curl; // refuses to send a line break in a header
    kit.queue->SetAuthToken("a\nb");
    int failures = 0;
    kit.queue->onRequestError.Add([&](const RequestErrorData&) { ++failures; });
    // Being optional, the request finishes after its failed tries; a mandatory one would suspend
    // the queue and stay unfinished.
    const auto request = kit.Add("/a", "", Importance::Optional);
    kit.queue->SingleRequest(std::make_shared<BaseRequest>(RestAPI::RequestHttpContext{"/single", ""}));
    kit.AnswerAll(Fine);
    EXPECT_TRUE(request->finished());
    EXPECT_EQ(failures, 3);
}

TEST(KitQueue, IgnoresASessionThatCannotTravel) {
    ScriptedQueue kit;
    kit.Add("/a");
    // The JSON escape becomes a real line break, which a header cannot hold. The session is
    // dropped, and as no token is set either, the next request has no headers at all.
    kit.AnswerAll({.status = 200, .body = R"({"sessionUuid":"a\nb"})"});
    kit.Add("/b");
    kit.AnswerAll(Fine);
    EXPECT_THAT(kit.http.exchanges.back().request.headers, testing::IsEmpty());
}

} // namespace
} // namespace QuendryKit::Network
