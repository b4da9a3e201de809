/*
 * Sorts failures into those that suspend the queue and those that let it go on, and gives the
 * registered handlers the call that resumes it.
 */
#include "services/kit/requests/RequestHandlerBase.h"

#include "engine/core/Log.h"
#include "services/kit/requests/BaseRequest.h"

namespace QuendryKit::Network {

bool RequestHandlerBase::HandleErrors(const RestAPI::BaseRequest& request) const {
    const int status = request.Error().status;
    // An unauthorized answer is announced but doesn't suspend the queue: the request still
    // completes with its error.
    if (status == RestAPI::ErrorCode::Unauthorized) Notify(OnUnauthorized);
    if (status != RestAPI::ErrorCode::ServerUpdating) return true;

    if (OnServerUpdating.empty())
        Engine::LogWarning(
            "Server updating happened, but no handlers are registered for this case. Please add callback to "
            "RequestHandlerBase.OnServerUpdating");
    Notify(OnServerUpdating);
    return false;
}

bool RequestHandlerBase::HandleHttpErrors(const Engine::HttpResponse& response) {
    // For example, 404 gives false and 503 gives true, as does a status below 400 on a failed
    // transfer.
    return response.status < 400 || response.status > 499;
}

bool RequestHandlerBase::HandleTimeout(const RestAPI::BaseRequest& request) const {
    if (!request.IsMandatory) return true;

    if (OnConnectionProblem.empty())
        Engine::LogWarning(
            "Connection problem happened, NetSystem is suspended, but no handlers are registered for this "
            "case. Please add callback to RequestHandlerBase.OnConnectionProblem");
    Notify(OnConnectionProblem);
    return false;
}

void RequestHandlerBase::Notify(const Handlers& handlers) const {
    for (const auto& handler : handlers) handler(recheck);
}

} // namespace QuendryKit::Network
