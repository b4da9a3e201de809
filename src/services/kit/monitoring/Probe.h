#pragma once

#include "engine/core/Routine.h"
#include "services/common/Deadline.h"
#include "services/kit/events/EventRecords.h"
#include "services/kit/monitoring/Config.h"

namespace QuendryKit::Infrastructure::ServiceMonitoring {

/// Checks one service: pings a host or an address, fetches an endpoint, or has a port echo a constant. It
/// never blocks, and every failure ends up in its report. Destroying it closes what it has opened.
class Probe {
public:
    Probe(const AddressData& service, int maxSeconds);
    Probe(const Probe&) = delete;
    Probe& operator=(const Probe&) = delete;

    /// Returns true once the report is complete.
    bool Poll();
    const Events::ServiceMonitoringReport& report() const { return result; }

private:
    Engine::Routine RoutineFor(AddressType type);
    Engine::Routine PingHost();
    Engine::Routine PingIpAddress(std::string address);
    Engine::Routine PingEndpoint();
    Engine::Routine PingTcpIpPort();

    const bool isPing;
    const int timeLimit;
    GameCore::Deadline limit;
    Events::ServiceMonitoringReport result;
    Engine::Routine work;
};

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
