#include "backend/rest/RestBase.h"

#include "backend/common/DateTicks.h"
#include "backend/common/Guarded.h"
#include "backend/common/Log.h"
#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"
#include "backend/profile/Profile.h"
#include "backend/rest/InnerCode.h"
#include "backend/rest/TapGuard.h"
#include "engine/net/Device.h"
#include "messages/Encoding.h"
#include "messages/MessageText.h"
#include "messages/clientProtocol.pb.h"
#include "tools/RoutineScheduler.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace GameCore::Net::Rest {
namespace {

constexpr float CallTimeoutSeconds = 10;
constexpr std::uint64_t UtcMark = std::uint64_t{1} << 62;

/// A handler that reports a failure before it does what `handler` does.
template <class Handler>
Handler FailingFirst(const std::function<void(bool)>& onResult, Handler handler) {
    return [onResult, handler](const auto&... arguments) {
        onResult(false);
        handler(arguments...);
    };
}

[[noreturn]] void RefuseBody() { throw std::logic_error("Пока что только протобаф"); }

} // namespace

RestBase::RestBase(RestSettings initial, Tools::RoutineScheduler& routines)
    : scheduler(routines), currentSettings(std::move(initial)) {
    SetUrl(currentSettings.url());
}

void RestBase::environment(Environment v) {
    RestSettings changed = currentSettings;
    changed.environment = v;
    changed.url(changed.url());
    currentSettings = std::move(changed);
    storedCredentials = Credentials(currentSettings);
}

bool RestBase::IsOnWifi() {
    return Engine::Device::Current().reachability() == Engine::Reachability::LocalAreaNetwork;
}

Request RestBase::CallUserInfo() { return Send(CreateGenericCall("/user/info", "User")); }

ApiCall RestBase::CreateGenericCall(std::string_view path, const std::string& label, CallKind kind) {
    ApiCall call;
    call.kind = kind;
    if (IsAwaited(kind)) call.tapGuard = std::make_shared<TapGuard>();
    call.uri = currentSettings.apiUrl().append(path);
    call.timeout = CallTimeoutSeconds;
    call.onGenericResponse = [this, label](int status) {
        Log::Write("{0} resp code = {1}", label, status);
        if (status == ApiCall::ServerUpdateStatus) watch.ShowServerUpdate([this] { StartAgain(); });
    };
    call.onResponse[200] = OnCommonResponse;
    call.onTokenRejected = [this](const ApiCall& rejected) { OnTokenRejected(rejected); };
    call.onSendNew = [this](const ApiCall& failed) {
        scheduler.StartCoroutine(SendNew(failed))->AddTo(retries);
    };
    call.onLost = [this, kind] { OnLost(kind); };
    call.onGenericInnerError = [this, label](int code, const std::string& message) {
        if (code == InnerCode::BadResponse) return; // it has been logged with its status
        Log::WriteError("{0} innerErrror: {1}, {2}", label, code, message);
        OnMainError(code);
    };
    call.onError = [label](const std::string& message) { Log::WriteError("{0} error: {1}", label, message); };
    return call;
}

void RestBase::ReportResult(ApiCall& call, const std::function<void(bool)>& onResult) {
    call.onResponse[200] = [onResult](const StateMain& answer) {
        Guarded("A result callback", [&] { onResult(true); });
        OnCommonResponse(answer);
    };
    call.onGenericInnerError = FailingFirst(onResult, call.onGenericInnerError);
    call.onError = FailingFirst(onResult, call.onError);
}

ApiCall RestBase::CreateGenericCallDontParse(std::string_view path, const std::string& label) {
    ApiCall call = CreateGenericCall(path, label);
    call.dontParse = true;
    return call;
}

Request RestBase::Send(ApiCall call, const Message& message) {
    call.data = Messages::Encode(message);
    return Send(std::move(call));
}

void RestBase::Send(const ApiCall&, const std::string&) { RefuseBody(); }
void RestBase::Send(const ApiCall&, const Engine::HttpForm&) { RefuseBody(); }
void RestBase::Send(const ApiCall&, const Message&, const Engine::HttpForm&) { RefuseBody(); }

Request RestBase::Send(ApiCall call) {
    if (currentSettings.debug) IConnectionDialogs::Current().ShowDebug("apiCall: " + call.uri);
    call.token = storedCredentials.authToken().value_or("");
    if (call.timestamp == 0) call.timestamp = GetTimestamp();
    auto message = Engine::HttpRequest::Post(call.uri, MakeContainer(call), ApiCall::ProtobufHeader);
    const auto request = std::make_shared<ApiCallProcess>(std::move(call), std::move(message));
    queue.Send(request);
    return request;
}

Engine::Routine RestBase::SendNew(ApiCall call) {
    co_yield scheduler.WaitSeconds(ApiCall::RetrySeconds);
    call.timestamp = 0;
    Send(std::move(call));
}

void RestBase::OnLost(CallKind kind) {
    if (IsAwaited(kind) && !IAppState::Current().MatchIsRunning()) watch.ShowError();
    CallUserInfo(); // the backend may have handled the request
}

std::string RestBase::MakeContainer(const ApiCall& call) {
    RequestContainer container;
    container.set_token(call.token);
    container.set_version(currentSettings.version);
    container.set_build(currentSettings.build);
    container.set_timestamp(call.timestamp);
    container.set_data(call.data);
    container.set_wifi(IsOnWifi());
    return Messages::Encode(container);
}

std::uint64_t RestBase::GetTimestamp() {
    // Never the same twice: the backend would take the second of two equal calls for a repetition.
    lastTicks = std::max(DateTicks::UtcNow(), lastTicks + 1);
    return static_cast<std::uint64_t>(lastTicks) | UtcMark;
}

void RestBase::DebugProtobufResponse(const Message& message) {
    if (!Log::is_write) return;
    const google::protobuf::Descriptor& type = *message.GetDescriptor();
    std::string dump = "Got " + type.name();
    for (int i = 0; i < type.field_count(); ++i) {
        const google::protobuf::FieldDescriptor& field = *type.field(i);
        if (field.name() == "token" || field.name() == "regToken") continue;
        dump += Engine::Format(
            "\nField {0} ({1}): {2}", field.number(), field.name(), Messages::ToText(message, field));
    }
    Log::Write(dump);
}

void RestBase::OnCommonResponse(const StateMain& answer) {
    DebugProtobufResponse(answer);
    Data::Profile::OnSync(answer);
}

} // namespace GameCore::Net::Rest
