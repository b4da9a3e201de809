/*
 * Queues form requests and sends them to the backend in order. Callers fill a `RequestClass` and
 * pass it to `AddRequest`; the routine launched by `onStart` takes the front request, waits for
 * its transfer and hands the response to the answer or the failure function. A request stays at
 * the front of the queue while it is in flight, so it still blocks others with its tag.
 */
#include "services/uploads/NetSystem.h"

#include "backend/common/Guarded.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Contains.h"
#include "engine/core/text/Format.h"
#include "engine/scene/RoutineRunner.h"
#include "services/IGameShell.h"
#include "services/common/JsonRecords.h"
#include "services/common/Secrets.h"
#include "services/common/Texts.h"

namespace GameCore::Net {
namespace {

// Counts the first send too, so a failing request is repeated twice.
constexpr int MaxFormSends = 3;
constexpr float FormTimeoutSeconds = 3;
constexpr float PaymentFormTimeoutSeconds = 15;

void LogRequest(std::string_view format, const auto&... arguments) {
    IGameShell::Current().LogRequest(Engine::Format(format, arguments...));
}

std::string FullUrl(const RequestClass& request) {
    return Rest::RestClient::Inst().settings().url() + request.GetUrlWithGetParams();
}

void AddOnce(Engine::HttpForm& parameters, const std::string& name, const std::string& value) {
    if (!Engine::Contains(parameters, name, &Engine::HttpForm::value_type::first))
        parameters.emplace_back(name, value);
}

std::unique_ptr<Engine::HttpTransfer> SendForm(const RequestClass& request) {
    const std::string url = FullUrl(request);
    // Also chooses the method below: each parameter adds at least its brackets, so this is empty
    // just when there are no post parameters.
    std::string fields;
    for (const auto& [name, value] : request.postParams)
        fields += Engine::Format("[{0}={1}] ", name, Secrets::MaskField(name, value));
    LogRequest("URL = {0} = Post params [{1}]", request.url, fields);
    LogRequest("SEND URL = {0}", url);

    auto http = fields.empty() ? Engine::HttpRequest::Get(url)
                               : Engine::HttpRequest::PostForm(url, request.postParams);
    // Looks through the full URL, GET parameters included, from its second character on. A path
    // such as `/api/pay` gets 15 seconds instead of 3.
    const bool isPayment = url.find("pay", 1) != std::string::npos;
    http.timeoutSeconds = isPayment ? PaymentFormTimeoutSeconds : FormTimeoutSeconds;
    return Engine::Http::Current().Send(http);
}

void OnFormAnswer(const RequestClass& request, const std::string& body) {
    const std::string masked = Secrets::MaskBody(body);
    LogRequest("REQUEST = {0}, RESPONSE = {1} = True", request.url, masked);
    const Engine::Json answer = JsonRecords::ParseObject(body);
    if (answer.is_null()) return LogRequest("JSON = NULL");
    // A body that is no JSON object or carries an error runs neither the action nor the handlers.
    // The transfer still counts as succeeded, so the request isn't repeated.
    if (NetSystem::CheckError(answer)) return;
    if (request.action) Guarded("The action of a form request", [&] { request.action(masked); });
    for (const auto& handler : request.onFinish) Guarded("A handler of a form request's end", handler);
}

void OnFormFailure(const RequestClass& request, const Engine::HttpResponse& response) {
    if (response.outcome != Engine::HttpResponse::Outcome::TimedOut)
        return LogRequest("WWW ERROR = {0}", response.error);
    Engine::LogError("Request TimeOut [" + FullUrl(request) + "]");
    LogRequest("WWW ERROR = isDone = False = 0");
}

} // namespace

void RequestClass::AddToken() {
    // The token is read while the request is built, so one that changes while the request waits in
    // the queue isn't picked up.
    if (const std::string token = NetSystem::token(); !token.empty()) AddParamsPost("token", token);
}

void RequestClass::AddParamsGet(const std::string& name, const std::string& value) {
    AddOnce(getParams, name, value);
}

void RequestClass::AddParamsPost(const std::string& name, const std::string& value) {
    AddOnce(postParams, name, value);
}

void RequestClass::AddParamsPost(const Engine::HttpForm& form) {
    for (const auto& [name, value] : form) AddParamsPost(name, value);
}

std::string RequestClass::GetUrlWithGetParams() const {
    std::string full = url;
    for (const auto& [name, value] : getParams) full = Texts::AddGetParam(full, name, value);
    return full;
}

std::string NetSystem::token() { return Rest::RestClient::Inst().credentials().authToken().value_or(""); }

void NetSystem::AddRequest(RequestClass request) {
    // A duplicate is dropped whole: its action and handlers never run, and the caller isn't told.
    if (!request.tag.empty() && Engine::Contains(listRequests, request.tag, &RequestClass::tag)) {
        Engine::LogError("Дублирование запроса");
        return LogRequest("ДУБЛИРОВАНИЕ ЗАПРОСА. ЗАПРОС НЕ ДОБАВЛЕН");
    }
    LogRequest("NET SYSTEM = ЗАПРОС ДОБАВЛЕН В ОЧЕРЕДЬ = {0}", request.url);
    listRequests.push_back(std::move(request));
}

bool NetSystem::CheckError(const Engine::Json& answer) {
    // The member's presence alone decides; its value only goes into the log.
    if (!answer.contains("error")) return false;
    Engine::LogError("Server send error: " + JsonRecords::MemberText(answer, "error"));
    return true;
}

void NetSystem::onStart() { Engine::Start(this, ProcessQueue()); }

Engine::Routine NetSystem::ProcessQueue() {
    for (int sends = 0;;) {
        while (listRequests.empty()) co_yield Engine::Seconds{0.5f};
        // The reference stays valid across the waits, because `push_back` on a deque doesn't move
        // its elements and only this routine removes them.
        const RequestClass& request = listRequests.front();
        const auto transfer = SendForm(request);
        while (!transfer->Poll()) co_yield Engine::Seconds{0.1f};

        const Engine::HttpResponse& response = transfer->response();
        response.succeeded() ? OnFormAnswer(request, response.body) : OnFormFailure(request, response);
        // Three failures take `sends` through 1, 2 and 3, and the third drops the request. A
        // success drops it at once, and the reset clears what earlier failures have counted.
        if (response.succeeded() || ++sends == MaxFormSends) {
            // Must come after the answer has been handled, since `request` refers to this element.
            // A handler that queues the same tag is therefore still refused.
            listRequests.pop_front();
            sends = 0;
        }
        co_yield Engine::Seconds{0.05f};
    }
}

} // namespace GameCore::Net
