#pragma once

#include "engine/core/Json.h"
#include "services/kit/monitoring/Config.h"

namespace QuendryKit::Infrastructure::ServiceMonitoring::Storage {

/// The configuration that the backend sent last, or else the built-in one.
Config CurrentConfig();
void SaveConfig(Config config);
/// Saves the configuration in the backend's answer, if it has one. Throws if that is malformed.
void UpdateConfig(const Engine::Json& answer);

} // namespace QuendryKit::Infrastructure::ServiceMonitoring::Storage
