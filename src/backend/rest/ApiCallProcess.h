#pragma once

#include "backend/rest/ApiCall.h"
#include "engine/core/Routine.h"
#include "engine/net/Http.h"

#include <memory>
#include <optional>
#include <string>

namespace GameCore::Net::Rest {

/// One request, shared by the queue and by whoever made it. It reports twice: to the handlers of its call
/// while it runs, and to `OnSuccessed` or `OnFailed` when it is disposed.
class ApiCallProcess : public std::enable_shared_from_this<ApiCallProcess> {
public:
    /// The message is a POST of bytes, text or a form to the call's URI.
    ApiCallProcess(ApiCall description, Engine::HttpRequest message);

    const ApiCall& call() const { return apiCall; }
    /// A response has arrived, and doesn't hold the queue.
    bool IsDone() const { return done; }
    /// The HTTP status of the last attempt; 0 without a response.
    int status() const { return lastStatus; }
    bool Disposed() const { return disposed; }

    void OnSuccessed(Callback<> callback) { apiCall.onSuccessed = std::move(callback); }
    void OnFailed(Callback<> callback) { apiCall.onFailed = std::move(callback); }

    /// One run, of up to three attempts. The runner keeps this object alive meanwhile.
    Engine::Routine Process();
    /// The seconds to wait before the next run; none when no resend is left.
    std::optional<float> ShouldResend() const;
    /// Lets the resend periods count from the start again.
    void Reset() { sendAttemptNumber = 0; }
    /// A new request with the same bytes, by which the backend recognises a repetition.
    std::shared_ptr<ApiCallProcess> Repetition() const;

    /// A request that hasn't been answered yet is never sent, or is aborted.
    void Dispose();

private:
    void HandleResponse(const Engine::HttpResponse& response);
    /// To a handler that sends the call again. Only the new request then reports its end.
    void PassOn(const std::function<void(const ApiCall& call)>& handler);
    void HandleFailure(const Engine::HttpResponse& response);

    ApiCall apiCall;
    Engine::HttpRequest request;
    std::size_t sendAttemptNumber = 0;
    bool repeatsSoon = false;
    int lastStatus = 0;
    bool done = false;
    bool successed = false;
    bool disposed = false;
};

using Request = std::shared_ptr<ApiCallProcess>;

} // namespace GameCore::Net::Rest
