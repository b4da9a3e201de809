#pragma once

#include "services/kit/requests/StatsRecords.h"

#include <string>

namespace QuendryKit::CookStatsDataHelper {

/// Describes the device, and what is known by now of where its player came from.
RestAPI::StatsRequestData CookStatsData(const std::string& referrer);

} // namespace QuendryKit::CookStatsDataHelper
