#pragma once

#include <functional>
#include <vector>

namespace Engine {
struct HttpResponse;
}
namespace QuendryKit::RestAPI {
class BaseRequest;
}

namespace QuendryKit::Network {

/// Resumes the suspended queue. Its receiver calls it later, never inside the notification.
using RecheckRequest = std::function<void()>;

/// Decides what a failure means for the queue.
class RequestHandlerBase {
public:
    using Handlers = std::vector<std::function<void(const RecheckRequest&)>>;

    explicit RequestHandlerBase(RecheckRequest resume) : recheck(std::move(resume)) {}

    Handlers OnServerUpdating;
    Handlers OnConnectionProblem;
    Handlers OnUnauthorized;

    /// Handles a successful transfer. Returns false to suspend the queue.
    bool HandleErrors(const RestAPI::BaseRequest& request) const;
    /// Handles a failed transfer. Returns true to send it again.
    static bool HandleHttpErrors(const Engine::HttpResponse& response);
    /// Handles the last failed send. Returns false to suspend the queue.
    bool HandleTimeout(const RestAPI::BaseRequest& request) const;

private:
    void Notify(const Handlers& handlers) const;

    RecheckRequest recheck;
};

} // namespace QuendryKit::Network
