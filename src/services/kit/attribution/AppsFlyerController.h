#pragma once

#include "engine/core/Routine.h"
#include "services/kit/QuendryKitConfig.h"

namespace QuendryKit::AF::AppsFlyerController {

/// Starts the SDK, and waits up to three minutes for its conversion data, which go into the `KitContext`.
Engine::Routine Init(AppsFlyerConfig config, std::string customerId);

} // namespace QuendryKit::AF::AppsFlyerController
