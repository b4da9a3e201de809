#pragma once

#include "engine/core/Routine.h"

#include <string>

namespace QuendryKit::InstallReferrerHelper {

/// Asks the store once per run, and waits for its answer.
Engine::Routine WaitForReferralString(float timeoutSeconds);
/// Empty after an error or a time-out. Throws a std::logic_error before the first wait.
std::string GetReferrerString();

} // namespace QuendryKit::InstallReferrerHelper
