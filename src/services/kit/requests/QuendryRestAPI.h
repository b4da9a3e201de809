#pragma once

#include "engine/core/Handle.h"
#include "services/kit/requests/AuthRecords.h"
#include "services/kit/requests/BaseRequest.h"
#include "services/kit/requests/StatsRecords.h"

#include <map>
#include <memory>
#include <string>

namespace QuendryKit::Network {
class NetSystem;
}

namespace QuendryKit::RestAPI {

/// A path that takes events. The tags of its requests are the prefix and a running number.
struct EventSink {
    const char* path;
    const char* tagPrefix;
};

/// The operations of the kit's backend. Each queues its request and returns it at once.
class QuendryRestAPI {
public:
    using Request = std::shared_ptr<BaseRequest>;

    static constexpr const char* HeartbeatTag = "live";

    QuendryRestAPI(Engine::Handle<Network::NetSystem> queue, std::string applicationVersion);

    Network::NetSystem& netSystem() const;
    const std::string& appVersion() const { return version; }
    void SetToken(std::string token);

    Request GetCountry();
    Request Init(AuthInitData data);
    Request Launch(AuthLaunchData data);
    Request Login(LoginData data);
    Request StartNewGame(NewGameData data);
    Request NotifySessionInProgress(AuthLiveData data);
    Request GetAvailableDomains(std::int64_t userId, int appId);

    Request Install(StatsInstallData data);
    Request SendAttribution(StatsAttributionData data);

    Request TrackEvent(const EventSink& sink, const Engine::Json& body);
    Request TrackExternalPaymentEvent(const Engine::Json& body);

private:
    Request SendRequest(RequestHttpContext context, Importance importance = Importance::Mandatory);

    Engine::Handle<Network::NetSystem> net;
    std::string version;
    std::map<std::string, int> eventCounts; ///< by path
};

} // namespace QuendryKit::RestAPI

namespace QuendryKit::QuendryKitRestAPI {

/// Null before the start-up has connected, which is logged.
std::shared_ptr<RestAPI::QuendryRestAPI> Instance();
/// Logs a warning if it replaces another.
void Instance(std::shared_ptr<RestAPI::QuendryRestAPI> api);

} // namespace QuendryKit::QuendryKitRestAPI
