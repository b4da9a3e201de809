/*
 * Sends HTTP requests from routines that advance frame by frame. One endless routine sends the
 * head of the queue until it is answered, refused or out of sends; a request that bypasses the
 * queue gets a routine of its own. Both paths build the request in Prepare and keep the answer
 * through StoreAnswer, but only the queued one raises the events and consults requestHandler.
 * While isProcessing is false, an unfinished head stays in place, and ContinueProcessing has it
 * sent again with a fresh count of sends.
 */
#include "services/kit/requests/NetSystem.h"

#include "engine/core/text/Format.h"
#include "engine/scene/RoutineRunner.h"
#include "services/common/Secrets.h"
#include "services/kit/requests/BaseRequest.h"

namespace QuendryKit::Network {
namespace {

using Engine::Format;
using GameCore::Secrets::MaskBody;

constexpr int MaxSends = 3;
constexpr float RetryPauseSeconds = 1;
constexpr float TimeoutSeconds = 5;
constexpr float PaymentTimeoutSeconds = 15;
constexpr float IndependentTimeoutSeconds = 3;
constexpr std::string_view IndependentPrefix = "[Independed] ";

// Reports a network error in place of a transfer that couldn't start, so that callers poll it like
// any other. It copies the cause, because the text of a caught exception goes away with the
// exception.
class FailedTransfer final : public Engine::HttpTransfer {
public:
    FailedTransfer(const Engine::HttpRequest& request, std::string_view cause)
        : HttpTransfer(request), error(cause) {}

private:
    std::optional<Engine::HttpResponse> Advance() override {
        return Engine::HttpResponse{.outcome = Engine::HttpResponse::Outcome::NetworkError, .error = error};
    }

    std::string error;
};

/// A request that can't be sent is a failed transfer, so that it doesn't end the queue's routine.
std::unique_ptr<Engine::HttpTransfer> Send(const Engine::HttpRequest& request) try {
    return Engine::Http::Current().Send(request);
} catch (const std::exception& failure) {
    return std::make_unique<FailedTransfer>(request, failure.what());
}

void StoreAnswer(BaseRequest& request, const std::string& body, std::string_view logPrefix) {
    const std::string& url = request.Request.url;
    Engine::LogInfo(Format("{0}<color=#FFCC00>{1} response:</color> {2}", logPrefix, url, MaskBody(body)));
    request.SetResponse(body);
    if (body.empty())
        Engine::LogInfo(Format("<color=#FFCC00>{0} response is empty</color>", url));
    else if (request.GetResponseObject().is_null())
        Engine::LogError("NetSystem can not parse JSON");
}

} // namespace

// Handlers may keep the resume call for later. It holds a handle instead of a bare pointer, so it
// does nothing once this component is gone.
NetSystem::NetSystem(std::string serverUrl)
    : requestHandler([self = Engine::Handle<NetSystem>(this)] {
          if (self) self->ContinueProcessing();
      }),
      baseUrl(std::move(serverUrl)) {}

void NetSystem::AddRequest(std::shared_ptr<BaseRequest> request) {
    const RestAPI::RequestHttpContext& added = request->Request;
    for (const auto& queued : requestsQueue) {
        // An empty tag exempts a request from the check. The head counts as queued even while it
        // is being sent, since it leaves the queue on completion.
        if (added.tag.empty() || queued->Request.tag != added.tag) continue;
        return Engine::LogError(Format(
            "Дублирование запроса по тэгу {0}, новый запрос {1}, старый запрос {2}. Новый запрос не будет "
            "добавлен в очередь.",
            added.tag,
            added.url,
            queued->Request.url));
    }
    requestsQueue.push_back(std::move(request));
}

void NetSystem::SingleRequest(std::shared_ptr<BaseRequest> request) {
    Engine::Start(this, SendIndependently(std::move(request)));
}

void NetSystem::onStart() { Engine::Start(this, ProcessQueue()); }

Engine::Routine NetSystem::ProcessQueue() {
    for (;;) {
        while (!isProcessing || requestsQueue.empty()) co_yield Engine::NextFrame{};
        co_yield Engine::Start(this, SendHead());
    }
}

Engine::Routine NetSystem::SendHead() {
    // Shares ownership, because CompleteHead removes the request from the queue while this routine
    // still refers to it.
    const auto request = requestsQueue.front();
    for (int sends = 1; sends <= MaxSends; ++sends) {
        const auto transfer = StartTransfer(*request);
        while (!transfer->Poll()) co_yield Engine::NextFrame{};
        const Engine::HttpResponse& response = transfer->response();
        if (response.succeeded()) co_return OnAnswer(*request, response.body);

        OnError({*request, response});
        // A status from 400 to 499 completes the request without another send and without
        // onRequestFailed: a 404 ends here, a 503 goes on.
        if (!RequestHandlerBase::HandleHttpErrors(response)) co_return CompleteHead();
        co_yield Engine::Seconds{RetryPauseSeconds};
        // The pause also follows the third send, so with the 5 second timeout a silent server
        // brings onRequestFailed after about 3 * (5 + 1) = 18 seconds.
        if (sends == MaxSends) OnLastError({*request, response});
        co_yield Engine::NextFrame{};
    }
}

Engine::Routine NetSystem::SendIndependently(std::shared_ptr<BaseRequest> request) {
    for (int sends = 1; sends <= MaxSends; ++sends) {
        // Built anew for each send, so a token set in the meantime is used.
        Engine::HttpRequest http = Prepare(*request, IndependentPrefix);
        http.timeoutSeconds = IndependentTimeoutSeconds;
        const auto transfer = Send(http);
        while (!transfer->Poll()) co_yield Engine::NextFrame{};

        const Engine::HttpResponse& response = transfer->response();
        if (response.succeeded()) {
            StoreAnswer(*request, response.body, IndependentPrefix);
            HandleResponse(*request);
            co_return request->Complete();
        }
        Engine::LogError(Format("<color=red>{0} error:</color> {1}", request->Request.url, response.error));
        co_yield Engine::NextFrame{};
    }
}

Engine::HttpRequest NetSystem::Prepare(const BaseRequest& request, std::string_view logPrefix) const {
    const RestAPI::RequestHttpContext& context = request.Request;
    const std::string body = MaskBody(context.postData.value_or(""));
    Engine::LogInfo(Format("{0}<color=yellow>{1} request:</color> {2}", logPrefix, context.url, body));
    Engine::HttpRequest http = context.GetRequest(baseUrl);
    if (!authToken.empty()) http.headers["token"] = authToken;
    return http;
}

std::unique_ptr<Engine::HttpTransfer> NetSystem::StartTransfer(const BaseRequest& request) {
    Engine::HttpRequest http = Prepare(request, "");
    if (!sessionUuid.empty()) http.headers["X-Session-Uuid"] = sessionUuid;
    // The search starts at index 1 and finds "pay" anywhere after that: "/external/pay/google"
    // matches at index 10 and gets 15 seconds instead of 5.
    const bool isPayment = request.Request.url.find("pay", 1) != std::string::npos;
    http.timeoutSeconds = isPayment ? PaymentTimeoutSeconds : TimeoutSeconds;
    auto transfer = Send(http);
    onRequestSent.Raise(request);
    return transfer;
}

void NetSystem::OnAnswer(BaseRequest& request, const std::string& body) {
    StoreAnswer(request, body, "");
    // Raised before the answer's error code is looked at, so receivers also get answers that
    // report an error.
    onRequestSuccess.Raise(request);
    if (request.GetResponseObject().is_object()) {
        // The assignment would undo a resume made by a handler inside HandleErrors, so handlers
        // must call it later. On false the head stays queued, uncompleted, to be sent again.
        isProcessing = requestHandler.HandleErrors(request);
        if (!isProcessing) return;
    }
    HandleResponse(request);
    CompleteHead();
}

void NetSystem::OnError(const RequestErrorData& error) {
    Engine::LogError(Format(
        "<color=red>{0} error:</color> {1}. Result: {2}",
        error.Request.Request.url,
        error.Response.error,
        error.Response.answered() ? "ProtocolError" : "ConnectionError"));
    onRequestError.Raise(error);
}

void NetSystem::OnLastError(const RequestErrorData& error) {
    onRequestFailed.Raise(error);
    // An optional request gives true and is dropped; a mandatory one gives false and stays at the
    // head until the queue is resumed.
    isProcessing = requestHandler.HandleTimeout(error.Request);
    if (isProcessing) CompleteHead();
}

void NetSystem::HandleResponse(const BaseRequest& request) {
    const auto uuid = Engine::TextOf(request.GetResponseObject("sessionUuid"));
    // Without a text that fits in a header, the former uuid stays in use.
    if (uuid && Engine::HttpRequest::FitsInHeader(*uuid)) SetSessionUuid(*uuid);
}

void NetSystem::CompleteHead() {
    requestsQueue.front()->Complete();
    requestsQueue.pop_front();
}

} // namespace QuendryKit::Network
