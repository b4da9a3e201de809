#include "backend/rest/ApiCallProcess.h"

#include "backend/common/Guarded.h"
#include "backend/common/Log.h"
#include "backend/rest/InnerCode.h"
#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"

#include <stdexcept>
#include <utility>

namespace GameCore::Net::Rest {
namespace {

constexpr int AttemptsPerRun = 3;

/// What a handler throws must not end the queue.
template <class Handler, class... Arguments>
void RunHandler(const Handler& handler, const Arguments&... arguments) {
    if (handler) Guarded("A handler of a backend call", [&] { handler(arguments...); });
}

template <class Handler, class... Arguments>
void RunHandler(const std::map<int, Handler>& handlers, int code, const Arguments&... arguments) {
    if (const auto found = handlers.find(code); found != handlers.end())
        RunHandler(found->second, arguments...);
}

/// Nothing for a body that counts as no answer, like that of an unconfirmed payment.
std::optional<StateMain> ParseAnswer(const ApiCall& call, const std::string& body) {
    if (call.dontParse || body.empty()) return std::nullopt; // every answer has at least the time
    try {
        auto state = Messages::Parse<StateMain>(body);
        const bool isConfirmed = !IsPayment(call.kind) || state.error() != 0 || state.payresult().success();
        return isConfirmed ? std::optional(std::move(state)) : std::nullopt;
    } catch (const std::runtime_error& error) {
        Log::WriteError(error.what());
        return std::nullopt;
    }
}

std::unique_ptr<Engine::HttpTransfer> StartAttempt(const Engine::HttpRequest& request) {
    Log::Write(
        "Send: content-type = {0}, uri: {1}, data length = {2}",
        request.headers.at("Content-Type"),
        request.url,
        request.body->size());
    return Engine::Http::Current().Send(request);
}

} // namespace

ApiCallProcess::ApiCallProcess(ApiCall description, Engine::HttpRequest message)
    : apiCall(std::move(description)), request(std::move(message)) {
    request.timeoutSeconds = apiCall.timeout;
}

Engine::Routine ApiCallProcess::Process() {
    repeatsSoon = false;
    for (int attempt = 1; !disposed; ++attempt) {
        const auto transfer = StartAttempt(request);
        ++sendAttemptNumber;
        while (!disposed && !transfer->Poll()) co_yield Engine::NextFrame{};
        if (disposed) co_return;
        lastStatus = transfer->response().status;
        if (transfer->response().answered()) co_return HandleResponse(transfer->response());
        if (attempt == AttemptsPerRun) co_return HandleFailure(transfer->response());
        Log::Write("UWR Resend");
    }
}

void ApiCallProcess::HandleResponse(const Engine::HttpResponse& response) {
    Log::Write("UWR Done");
    const std::optional<StateMain> state = ParseAnswer(apiCall, response.body);
    const bool isRefusal = state && state->error() != 0;
    const bool isAnswer = response.status == 200 && (state || apiCall.dontParse);
    const int innerCode = isRefusal ? state->error() : isAnswer ? InnerCode::Success : InnerCode::BadResponse;
    const Remedy remedy = RemedyFor(apiCall.kind, innerCode, response.status);
    if (remedy == Remedy::Hold)
        return RunHandler(apiCall.onError, Engine::Format("A bad response with status {0}", response.status));
    if (innerCode == InnerCode::BadResponse)
        Log::WriteError("A bad response with status {0} to {1}", response.status, apiCall.uri);
    const bool isRetried = remedy != Remedy::None && apiCall.retriesLeft-- > 0;
    repeatsSoon = isRetried && remedy == Remedy::Repeat;
    if (repeatsSoon) return;

    done = true;
    RunHandler(apiCall.onGenericResponse, response.status);
    Log::Write("InnerCode: {0}", innerCode);
    if (innerCode == InnerCode::TokenRejected && apiCall.onTokenRejected)
        return PassOn(apiCall.onTokenRejected);
    if (isRetried) return PassOn(apiCall.onSendNew);

    successed = innerCode == InnerCode::Success;
    if (!isRefusal) {
        if (state) RunHandler(apiCall.onResponse, response.status, *state);
        RunHandler(apiCall.onTextResponse, response.status, response.body);
    }
    if (!successed) {
        const std::string message = isRefusal ? state->descript() : "";
        RunHandler(apiCall.onGenericInnerError, innerCode, message);
        RunHandler(apiCall.onInnerError, innerCode, innerCode, message);
    }
    if (remedy != Remedy::None) RunHandler(apiCall.onLost);
}

void ApiCallProcess::PassOn(const std::function<void(const ApiCall& call)>& handler) {
    RunHandler(handler, apiCall);
    apiCall.onSuccessed = apiCall.onFailed = {};
}

void ApiCallProcess::HandleFailure(const Engine::HttpResponse& response) {
    Log::Write(response.outcome == Engine::HttpResponse::Outcome::TimedOut ? "UWR Timeout" : "UWR Error");
    RunHandler(apiCall.onError, response.error);
}

std::optional<float> ApiCallProcess::ShouldResend() const {
    if (repeatsSoon) return ApiCall::RetrySeconds;
    if (sendAttemptNumber < 1 || sendAttemptNumber > apiCall.resendingPeriods.size()) return std::nullopt;
    return apiCall.resendingPeriods[sendAttemptNumber - 1];
}

Request ApiCallProcess::Repetition() const { return std::make_shared<ApiCallProcess>(apiCall, request); }

void ApiCallProcess::Dispose() {
    if (std::exchange(disposed, true)) return;
    const Request alive = shared_from_this(); // the callback may release the last other reference
    RunHandler(successed ? apiCall.onSuccessed : apiCall.onFailed);
    apiCall.tapGuard = nullptr;
}

} // namespace GameCore::Net::Rest
