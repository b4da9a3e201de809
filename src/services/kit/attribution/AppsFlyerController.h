#pragma once

#include "engine/core/Routine.h"
#include "services/kit/QuendryKitConfig.h"

namespace QuendryKit::AF::AppsFlyerController {

/// Starts the SDK, and waits up to three minutes for its conversion data, which go into the `KitContext`.
/// Throws a std::invalid_argument without an app key.
Engine::Routine Init(const AppsFlyerConfig& config, const std::string& customerId);
Engine::Routine WaitCallbackOrTimeout(int seconds);

} // namespace QuendryKit::AF::AppsFlyerController
