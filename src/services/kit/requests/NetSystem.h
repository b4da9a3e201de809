#pragma once

#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "services/kit/requests/RequestHandlerBase.h"

#include <deque>
#include <memory>
#include <string>

namespace QuendryKit::Network {

using RestAPI::BaseRequest;

struct RequestErrorData {
    const BaseRequest& Request;
    const Engine::HttpResponse& Response;
};

/// The kit's request queue: one request at a time, in order, each sent at most three times.
class NetSystem final : public Engine::Component {
public:
    explicit NetSystem(std::string serverUrl);

    /// Refuses a request whose tag is queued already.
    void AddRequest(std::shared_ptr<BaseRequest> request);
    /// Sends at once, beside the queue and without its error handling.
    void SingleRequest(std::shared_ptr<BaseRequest> request);

    void SetBaseUrl(std::string url) { baseUrl = std::move(url); }
    void SetAuthToken(std::string token) { authToken = std::move(token); }
    void SetSessionUuid(std::string uuid) { sessionUuid = std::move(uuid); }
    const std::string& SessionUuid() const { return sessionUuid; }

    /// False while the queue is suspended.
    bool IsProcessing() const { return isProcessing; }
    void IsProcessing(bool v) { isProcessing = v; }
    void ContinueProcessing() { IsProcessing(true); }

    RequestHandlerBase requestHandler;
    Engine::Event<const BaseRequest&> onRequestSent;
    Engine::Event<const BaseRequest&> onRequestSuccess;
    Engine::Event<const RequestErrorData&> onRequestError;  ///< for every failed send
    Engine::Event<const RequestErrorData&> onRequestFailed; ///< for the last of three

private:
    void onStart() override;
    Engine::Routine ProcessQueue();
    Engine::Routine SendHead();
    Engine::Routine SendIndependently(std::shared_ptr<BaseRequest> request);

    Engine::HttpRequest Prepare(const BaseRequest& request, std::string_view logPrefix) const;
    std::unique_ptr<Engine::HttpTransfer> StartTransfer(const BaseRequest& request);
    void OnAnswer(BaseRequest& request, const std::string& body);
    void OnError(const RequestErrorData& error);
    void OnLastError(const RequestErrorData& error);
    void HandleResponse(const BaseRequest& request);
    void CompleteHead();

    std::string baseUrl;
    std::string authToken;
    std::string sessionUuid;
    std::deque<std::shared_ptr<BaseRequest>> requestsQueue; ///< a request stays in it until it is complete
    bool isProcessing = true;
};

} // namespace QuendryKit::Network
