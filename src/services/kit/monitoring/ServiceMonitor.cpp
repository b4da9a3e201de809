#include "services/kit/monitoring/ServiceMonitor.h"

#include "engine/scene/SceneObject.h"
#include "services/common/Deadline.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/events/QuendryKitEvents.h"
#include "services/kit/monitoring/Probe.h"
#include "services/kit/monitoring/RandomEnumerator.h"

namespace QuendryKit::Infrastructure::ServiceMonitoring {
namespace {

Engine::Routine RunBatches(Config config) {
    Tools::RandomEnumerator services(config.Services, true);
    for (;;) {
        std::vector<Events::ServiceMonitoringReport> reports;
        Logger::Log("[ServiceMonitoring] Going to check batch {0} services...", config.MaxServicesInOneCheck);
        for (int i = 0; i < config.MaxServicesInOneCheck; ++i) {
            services.MoveNext();
            const AddressData& service = services.Current();
            Logger::Log("[ServiceMonitoring] Checking service {0}", service);
            Probe probe(service, config.MaxTimePerServiceSec);
            while (!probe.Poll()) co_yield Engine::NextFrame{};
            reports.push_back(probe.report());

            Logger::Log(
                "[ServiceMonitoring] Waiting {0} secs between services...", config.PauseBetweenServicesSec);
            co_yield GameCore::RealSeconds(config.PauseBetweenServicesSec);
        }

        while (!Events::QuendryKitEvents::IsInitialized()) co_yield Engine::NextFrame{};
        Logger::Log("[ServiceMonitoring] Sending service check report...");
        Events::QuendryKitEvents::TrackServiceMonitoring(reports);
        Logger::Log("[ServiceMonitoring] Waiting {0} secs between batches...", config.CheckIntervalSec);
        co_yield GameCore::RealSeconds(config.CheckIntervalSec);
    }
}

} // namespace

void ServiceMonitor::Init(Engine::Handle<Engine::Component> owner, Config settings) {
    runner = std::move(owner);
    config = std::move(settings);
}

bool ServiceMonitor::IsDisabledByUser() {
    return PlayerPrefsStorage::IsServiceMonitoringDisabledByUser.value();
}

void ServiceMonitor::Run() {
    if (!IsReadyToRun()) return Logger::LogError("Trying to start ServiceMonitoring but {0}", Obstacle());
    routine = Engine::Start(runner, RunBatches(*config));
}

void ServiceMonitor::Stop() { Engine::Stop(std::exchange(routine, nullptr)); }

void ServiceMonitor::SetDisabledByUser(bool disabled) {
    PlayerPrefsStorage::IsServiceMonitoringDisabledByUser.value(disabled);
    if (disabled) Stop();
}

std::string_view ServiceMonitor::Obstacle() const {
    if (!IsInitialized()) return "it is not initialized yet. Check ServiceMonitor.IsInitialized first.";
    if (IsRunning()) return "it is already running. Check ServiceMonitor.IsRunning first.";
    if (IsDisabledByServer()) return "is disabled by server. Check ServiceMonitor.IsAllowed first.";
    return "is disabled by user. Check ServiceMonitor.IsAllowed first.";
}

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
