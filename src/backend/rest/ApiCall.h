#pragma once

#include "backend/common/Callback.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace GameCore::Net::Rest {

class StateMain;
class TapGuard;

/// Where a request goes, and who hears of its outcome. Each run ends in an answer, an inner error, a bad
/// response or an error. Any handler may be absent.
struct ApiCall {
    static constexpr const char* ProtobufHeader = "application/x-protobuf";
    static constexpr int ServerUpdateStatus = 502;
    static constexpr int FullDiskStatus = 507;
    static constexpr float RepetitionSeconds = 1;

    std::string uri;
    std::string data;                    ///< the encoded message
    std::string token;                   ///< that of the player when it was sent
    std::uint64_t timestamp = 0;         ///< of its first request, by which the backend knows a repetition
    float timeout = 5;                   ///< seconds for each attempt
    bool sequenced = true;               ///< otherwise it runs beside the queue
    std::vector<float> resendingPeriods; ///< seconds before a new run, by the number of sends so far
    bool dontParse = false;              ///< the body isn't a `StateMain`
    bool isRenewal = false;              ///< belongs to a new sign-in, and passes the queued requests
    /// Start-up waits for the answer. A bad response then holds the queue like a lost connection, so that the
    /// player is offered a retry.
    bool isEssential = false;
    /// Bad statuses that hold the queue too: the backend may have handled the request, and a new one would
    /// pay twice. A call that nobody could make again adds the server update.
    std::set<int> holdingStatuses{503, 504, FullDiskStatus};
    /// How often the same bytes are sent again, a second apart, before any other bad response counts. A
    /// server update counts at once.
    int repetitions = 0;
    std::shared_ptr<const TapGuard> tapGuard; ///< until the request has ended

    /// When the request is queued, and again when it is repeated.
    std::function<void()> onQueued;
    /// With the HTTP status of every response that counts, before the handlers below.
    std::function<void(int status)> onGenericResponse;

    /// By HTTP status, for inner code 0. Status 200 brings the answer; any other is also a bad response.
    std::map<int, std::function<void(const StateMain&)>> onResponse;
    /// The same with the body's text, also when that doesn't parse.
    std::map<int, std::function<void(const std::string& text)>> onTextResponse;
    /// The backend rejects the token. It replaces the handlers below, since it may send the call again.
    std::function<void(const ApiCall& call)> onTokenRejected;
    /// The backend has failed, and would answer the same bytes in the same way. As long as repetitions are
    /// left, this replaces the handlers below.
    std::function<void(const ApiCall& call)> onInternalError;
    /// Another inner code, whatever the status. The code's own handler runs second.
    std::function<void(int code, const std::string& message)> onGenericInnerError;
    std::map<int, std::function<void(int code, const std::string& message)>> onInnerError;
    /// A body that is empty or doesn't parse, or another status than 200, without an inner code.
    std::function<void(int status)> onBadResponse;
    /// No response to any attempt, or one that holds the queue.
    std::function<void(const std::string& message)> onError;

    // One of these runs when the request is disposed, unless a handler above has sent the call again.
    Callback<> onSuccessed;
    Callback<> onFailed;
};

} // namespace GameCore::Net::Rest
