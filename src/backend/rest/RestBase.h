#pragma once

#include "backend/rest/ConnectionWatch.h"
#include "backend/rest/Credentials.h"
#include "backend/rest/RequestQueue.h"
#include "backend/rest/RestSettings.h"
#include "engine/net/Http.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

namespace google::protobuf {
class Message;
}

namespace GameCore::Net::Rest {

/// The part of the backend client that all calls share: the envelope, the queue and the default handlers.
class RestBase {
public:
    /// Throws a std::runtime_error for a base URL that tokens may not travel to.
    RestBase(RestSettings initial, Tools::RoutineScheduler& routines);
    virtual ~RestBase() = default;

    const RestSettings& settings() const { return currentSettings; }
    void SetUrl(std::string url) { currentSettings.url(std::move(url)); }
    /// Switches to another backend, with the tokens that are stored for it. Throws like the constructor.
    void environment(Environment v);
    Credentials& credentials() { return storedCredentials; }
    static bool IsOnWifi();

    /// Fetches the profile.
    Request CallUserInfo();

protected:
    using Message = google::protobuf::Message;

    /// A call whose answer goes into the profile, and whose inner errors go to `OnMainError`. The label
    /// names it in the log.
    ApiCall
    CreateGenericCall(std::string_view path, const std::string& label, CallKind kind = CallKind::Other);
    /// Lets the call report its result before anything else, and a failure of any kind as false.
    static void ReportResult(ApiCall& call, const std::function<void(bool)>& onResult);
    /// For a body that isn't a `StateMain`.
    ApiCall CreateGenericCallDontParse(std::string_view path, const std::string& label);

    /// Queues the call, in an envelope with the current token. A call that is sent again keeps its time.
    Request Send(ApiCall call, const Message& message);
    Request Send(ApiCall call);
    /// The backend takes only protobuf so far: these throw a std::logic_error.
    [[noreturn]] static void Send(const ApiCall& call, const std::string& text);
    [[noreturn]] static void Send(const ApiCall& call, const Engine::HttpForm& form);
    [[noreturn]] static void Send(const ApiCall& call, const Message& message, const Engine::HttpForm& form);

    /// Logs the answer's fields, except for the tokens.
    static void DebugProtobufResponse(const Message& message);
    static void OnCommonResponse(const StateMain& answer);

    void ShowError() const { watch.ShowError(); }
    /// For a refusal that leaves the client without a next step.
    void OfferRetry(std::function<void()> retry) { watch.OfferRetry(std::move(retry)); }

private:
    virtual void OnMainError(int code) = 0;
    virtual void OnTokenRejected(const ApiCall& call) = 0;
    /// After the backend's update.
    virtual void StartAgain() = 0;

    Engine::Routine SendNew(ApiCall call);
    void OnLost(CallKind kind);
    std::string MakeContainer(const ApiCall& call);
    std::uint64_t GetTimestamp();

    Tools::RoutineScheduler& scheduler;
    RestSettings currentSettings;
    Credentials storedCredentials{currentSettings};
    std::int64_t lastTicks = 0;
    RequestQueue queue{scheduler};
    ConnectionWatch watch{queue, scheduler};
    ConnectionCollector retries;
};

} // namespace GameCore::Net::Rest
