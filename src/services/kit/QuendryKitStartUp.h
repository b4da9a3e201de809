#pragma once

#include "engine/scene/RoutineRunner.h"
#include "engine/scene/SceneObject.h"
#include "services/kit/monitoring/ServiceMonitor.h"
#include "services/kit/session/AbGroups.h"

#include <memory>
#include <string>

namespace QuendryKit {

namespace RestAPI {
class QuendryRestAPI;
}
class InstallTracker;
enum class AdvertisingIdSharingStatus;

struct StartUpOptions {
    bool autoInitializeOnStart = true;
    bool autoStartServiceMonitoring = true;
    float waitReferralStringTimeout = 30;
    std::string applicationVersion{}; ///< takes precedence over the configured one and the platform's
};

/// Brings up the kit: chooses its server, tracks the install, starts the attribution SDKs, authorises the
/// player, and then keeps the session alive and monitors services. It needs a `KitContext` and an object of
/// its own, which it destroys if there is another start-up or no server.
class QuendryKitStartUp final : public Engine::Component {
public:
    explicit QuendryKitStartUp(StartUpOptions given = {}) : options(std::move(given)) {}

    /// Returns an empty handle while there is no start-up object.
    static Engine::Handle<QuendryKitStartUp> Instance();
    /// True once the player is authorised. Attribution and monitoring follow in the background.
    static bool IsInitialized();
    /// Whether there is a kit that isn't initialised yet.
    static bool IsStarting() { return Instance() && !IsInitialized(); }

    static const std::string& ExternalUserId();
    static void ExternalUserId(std::string v);
    static AdvertisingIdSharingStatus ExternalAdvertisingIdSharingStatus();
    static void ExternalAdvertisingIdSharingStatus(AdvertisingIdSharingStatus v);

    /// Only logs an error if `autoInitializeOnStart` is set.
    void StartInitialization();

    AbGroups abGroups;
    Infrastructure::ServiceMonitoring::ServiceMonitor serviceMonitor;

private:
    void onCreate() override;
    void onStart() override;
    void onResume() override;

    Engine::Routine Initialize();
    Engine::Routine Connect();
    Engine::Routine ReadAdvertisingId();
    Engine::Routine TakeServerLists();
    Engine::Routine SendAttribution();
    Engine::Routine InitAppsFlyer();
    Engine::Routine InitTenjin();
    Engine::Routine DelayedServiceMonitoringAutoStart();

    std::string SelectApplicationVersion() const;
    void InitNetwork(std::string serverUrl, std::string applicationVersion);
    void StartAttributionSdks();
    void StartSession();

    const StartUpOptions options;
    std::shared_ptr<RestAPI::QuendryRestAPI> api;
    Engine::Handle<InstallTracker> install;
    std::shared_ptr<Engine::RunningRoutine> appsFlyerStart;
    std::shared_ptr<Engine::RunningRoutine> tenjinStart;
};

} // namespace QuendryKit
