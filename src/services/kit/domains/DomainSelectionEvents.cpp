/*
 * Looks up the domain set of the configured environment, with logging switched off even if this is
 * the lookup that first reads it.
 */
#include "services/kit/domains/DomainSelectionEvents.h"

#include "services/kit/domains/DomainSetStorage.h"

namespace QuendryKit::Infrastructure::DomainSelection {

DomainSet DomainSelectionEvents::CurrentDomainSet() {
    const ServerConfig& server = QuendryKitConfig::Get().Server;
    return DomainSetStorage::GetKnownDomainSet(server.environment, server.statServerConfig, false);
}

} // namespace QuendryKit::Infrastructure::DomainSelection
