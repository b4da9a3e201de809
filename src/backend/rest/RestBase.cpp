#include "backend/rest/RestBase.h"

#include "backend/common/DateTicks.h"
#include "backend/common/Guarded.h"
#include "backend/common/Log.h"
#include "backend/ports/IConnectionDialogs.h"
#include "backend/profile/Profile.h"
#include "engine/net/Device.h"
#include "messages/Encoding.h"
#include "messages/MessageText.h"
#include "messages/clientProtocol.pb.h"

#include <algorithm>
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

} // namespace

RestBase::RestBase(RestSettings initial, Tools::RoutineScheduler& routines)
    : scheduler(routines), currentSettings(std::move(initial)) {
    SetUrl(currentSettings.url());
}

ApiCall RestBase::CreateGenericCall(std::string_view path, const std::string& label) {
    ApiCall call;
    call.uri = currentSettings.apiUrl().append(path);
    call.timeout = CallTimeoutSeconds;
    call.onGenericResponse = [this, label](int status) {
        Log::Write("{0} resp code = {1}", label, status);
        if (status == ApiCall::ServerUpdateStatus) OnServerUpdate();
    };
    call.onResponse = OnCommonResponse;
    call.onInnerError = [this, label](int code, const std::string& message) {
        Log::WriteError("{0} innerErrror: {1}, {2}", label, code, message);
        OnMainError(code);
    };
    call.onError = [label](const std::string& message) { Log::WriteError("{0} error: {1}", label, message); };
    return call;
}

ApiCall RestBase::CreateGenericCall(
    std::string_view path, const std::string& label, std::function<void(bool)> onResult) {
    ApiCall call = CreateGenericCall(path, label);
    call.onResponse = [onResult](const StateMain& answer) {
        Guarded("A result callback", [&] { onResult(true); });
        OnCommonResponse(answer);
    };
    call.onInnerError = FailingFirst(onResult, call.onInnerError);
    call.onError = FailingFirst(onResult, call.onError);
    call.onBadResponse = [onResult] { onResult(false); };
    return call;
}

Request RestBase::Send(ApiCall call, const Message& message) {
    return SendData(std::move(call), Messages::Encode(message));
}

Request RestBase::SendData(ApiCall call, std::string data) {
    if (currentSettings.debug) IConnectionDialogs::Current().ShowDebug("apiCall: " + call.uri);
    const auto request = std::make_shared<ApiCallProcess>(std::move(call), MakeContainer(std::move(data)));
    queue.Send(request);
    return request;
}

std::string RestBase::MakeContainer(std::string data) {
    RequestContainer container;
    container.set_token(storedCredentials.authToken().value_or(""));
    container.set_version(currentSettings.version);
    container.set_build(currentSettings.build);
    container.set_timestamp(GetTimestamp());
    container.set_data(std::move(data));
    container.set_wifi(Engine::Device::Current().reachability() == Engine::Reachability::LocalAreaNetwork);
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
