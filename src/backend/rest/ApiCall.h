#pragma once

#include "backend/common/Callback.h"
#include "backend/rest/CallKind.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace GameCore::Net::Rest {

class StateMain;
class TapGuard;

/// Where a request goes, and who hears of its outcome. Each run ends in an answer, an inner error or an
/// error. Any handler may be absent.
struct ApiCall {
    static constexpr const char* ProtobufHeader = "application/x-protobuf";
    static constexpr int ServerUpdateStatus = 502;
    static constexpr int FullDiskStatus = 507;
    static constexpr float RetrySeconds = 1;

    std::string uri;
    std::string data;                    ///< the encoded message
    std::string token;                   ///< that of the player when it was sent
    std::uint64_t timestamp = 0;         ///< of its first request, by which the backend knows a repetition
    float timeout = 5;                   ///< seconds for each attempt
    bool sequenced = true;               ///< otherwise it runs beside the queue
    std::vector<float> resendingPeriods; ///< seconds before a new run, by the number of sends so far
    bool dontParse = false;              ///< the body isn't a `StateMain`
    bool isRenewal = false;              ///< belongs to a new sign-in, and passes the queued requests
    CallKind kind = CallKind::Other;
    int retriesLeft = 3;                      ///< of those that the kind's remedies make
    std::shared_ptr<const TapGuard> tapGuard; ///< until the request has ended

    /// When the request is queued, and again when it is repeated.
    std::function<void()> onQueued;
    /// With the HTTP status of every response that counts, before the handlers below.
    std::function<void(int status)> onGenericResponse;

    /// By HTTP status, for inner code 0. Status 200 brings the answer.
    std::map<int, std::function<void(const StateMain&)>> onResponse;
    /// The same with the body's text, also when that doesn't parse.
    std::map<int, std::function<void(const std::string& text)>> onTextResponse;
    /// The backend rejects the token. It replaces the handlers below, since it may send the call again.
    std::function<void(const ApiCall& call)> onTokenRejected;
    /// The remedy is a new request, which replaces the handlers below.
    std::function<void(const ApiCall& call)> onSendNew;
    /// Another inner code, whatever the status, or `InnerCode::BadResponse`: the body is empty or doesn't
    /// parse, or the status isn't 200. The code's own handler runs second.
    std::function<void(int code, const std::string& message)> onGenericInnerError;
    std::map<int, std::function<void(int code, const std::string& message)>> onInnerError;
    /// The last retry has failed too.
    std::function<void()> onLost;
    /// No response to any attempt, or one that holds the queue.
    std::function<void(const std::string& message)> onError;

    // One of these runs when the request is disposed, unless a handler above has sent the call again.
    Callback<> onSuccessed;
    Callback<> onFailed;
};

} // namespace GameCore::Net::Rest
