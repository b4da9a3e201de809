#pragma once

#include "engine/scene/RoutineRunner.h"
#include "services/kit/monitoring/Config.h"

#include <memory>
#include <optional>

namespace QuendryKit::Infrastructure::ServiceMonitoring {

/// Probes a few services at a time, and reports to the kit's backend whether this device can reach them.
class ServiceMonitor {
public:
    /// The routine will run on `owner`.
    void Init(Engine::Handle<Engine::Component> owner, Config settings);

    bool IsInitialized() const { return config.has_value(); }
    bool IsRunning() const { return routine != nullptr; }
    static bool IsDisabledByUser();
    bool IsDisabledByServer() const { return config && !config->IsEnabledByServer; }
    bool IsAllowed() const { return !IsDisabledByUser() && !IsDisabledByServer(); }
    bool IsReadyToRun() const { return IsInitialized() && !IsRunning() && IsAllowed(); }

    /// Logs an error unless it is ready to run.
    void Run();
    /// Abandons the current probe and the report of its batch.
    void Stop();
    /// Stores the choice. Disabling stops the monitor, but enabling doesn't start it.
    void SetDisabledByUser(bool disabled);

private:
    std::string_view Obstacle() const;

    std::optional<Config> config;
    Engine::Handle<Engine::Component> runner;
    std::shared_ptr<Engine::RunningRoutine> routine;
};

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
