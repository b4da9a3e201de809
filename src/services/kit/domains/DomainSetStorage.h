#pragma once

#include "engine/core/Json.h"
#include "services/kit/QuendryKitConfig.h"
#include "services/kit/domains/DomainSet.h"

namespace QuendryKit::Infrastructure::DomainSelection::DomainSetStorage {

/// The set that the backend sent last, or else the built-in one. Only the first call of a run reads and logs
/// it.
DomainSet GetKnownDomainSet(Environment environment, const StatServerConfig& config, bool withLog = true);
/// Only `Develop` and `Production` have one.
DomainSet GetBuiltInDomainSet(Environment environment, const StatServerConfig& config);
/// The next launch uses it.
void SaveKnownDomains(Environment environment, const DomainSet& set);
/// Saves the set in the backend's answer, if it has one, without the domains that tokens may not travel to.
void UpdateDomainSets(Environment environment, const Engine::Json& answer);

} // namespace QuendryKit::Infrastructure::DomainSelection::DomainSetStorage
