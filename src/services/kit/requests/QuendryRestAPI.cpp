/*
 * Maps each backend operation to a path, a tag and, where there is one, a body, and puts the
 * resulting request in NetSystem's queue. The request comes back at once, still unanswered, for
 * the caller to wait on or ignore. The tag decides what may wait side by side, since the queue
 * refuses one that it already holds. The importance decides whether three failed sends suspend the
 * queue or just drop the request.
 */
#include "services/kit/requests/QuendryRestAPI.h"

#include "engine/core/text/Format.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/requests/NetSystem.h"

namespace QuendryKit::RestAPI {

using GameCore::JsonRecords::Compact;
using GameCore::JsonRecords::Encode;
using Request = QuendryRestAPI::Request;

QuendryRestAPI::QuendryRestAPI(Engine::Handle<Network::NetSystem> queue, std::string applicationVersion)
    : net(std::move(queue)), version(std::move(applicationVersion)) {}

Network::NetSystem& QuendryRestAPI::netSystem() const { return *net; }

void QuendryRestAPI::SetToken(std::string token) { net->SetAuthToken(std::move(token)); }

Request QuendryRestAPI::GetCountry() {
    return SendRequest({"/auth/country", "country"}, Importance::Optional);
}

Request QuendryRestAPI::Init(AuthInitData data) {
    return SendRequest({"/auth/init", "init", Encode(std::move(data))}, Importance::Optional);
}

Request QuendryRestAPI::Launch(AuthLaunchData data) {
    return SendRequest({"/auth/launch", "launch", Encode(std::move(data))});
}

Request QuendryRestAPI::Login(LoginData data) {
    return SendRequest({"/auth/login", "login", Encode(std::move(data))});
}

Request QuendryRestAPI::StartNewGame(NewGameData data) {
    return SendRequest({"/auth/new_game", "new_game", Encode(std::move(data))});
}

Request QuendryRestAPI::NotifySessionInProgress(AuthLiveData data) {
    // The fixed tag lets at most one heartbeat wait in the queue: another is refused until the
    // first completes.
    return SendRequest({"/auth/live", HeartbeatTag, Encode(std::move(data))}, Importance::Optional);
}

Request QuendryRestAPI::GetAvailableDomains(std::int64_t userId, int appId) {
    return SendRequest({Engine::Format("/auth/domains?userId={0}&appId={1}", userId, appId), "domains"});
}

Request QuendryRestAPI::Install(StatsInstallData data) {
    return SendRequest({"/stats/install", "install", Encode(std::move(data))});
}

Request QuendryRestAPI::SendAttribution(StatsAttributionData data) {
    return SendRequest({"/stats/send_attribution_data", "send_attribution_data", Encode(std::move(data))});
}

Request QuendryRestAPI::TrackEvent(const EventSink& sink, const Engine::Json& body) {
    // The running number keeps the tags apart, so that events can wait side by side: with the
    // prefix "ev" the first two are "ev0" and "ev1".
    return SendRequest({sink.path, sink.tagPrefix + std::to_string(eventCounts[sink.path]++), Compact(body)});
}

Request QuendryRestAPI::TrackExternalPaymentEvent(const Engine::Json& body) {
    // The empty tag switches off the duplicate check, so several of these can wait together. The
    // "pay" in the path also gets them NetSystem's 15 second timeout.
    return SendRequest({"/external/pay/google", "", Compact(body)});
}

Request QuendryRestAPI::SendRequest(RequestHttpContext context, Importance importance) {
    const auto request = std::make_shared<BaseRequest>(std::move(context), importance);
    net->AddRequest(request);
    return request;
}

} // namespace QuendryKit::RestAPI

namespace QuendryKit {

std::shared_ptr<RestAPI::QuendryRestAPI> QuendryKitRestAPI::Instance() {
    const auto& api = KitContext::Current().restApi;
    if (!api) Logger::LogWarning("Trying to access QuendryKit RestAPI but it was not initialized yet!");
    return api;
}

void QuendryKitRestAPI::Instance(std::shared_ptr<RestAPI::QuendryRestAPI> api) {
    auto& current = KitContext::Current().restApi;
    if (current) Logger::LogWarning("QuendryKit RestAPI instance has already been initialized!");
    // Replaces the former instance even after the warning; holders of the old pointer keep using
    // the old object.
    current = std::move(api);
}

} // namespace QuendryKit
