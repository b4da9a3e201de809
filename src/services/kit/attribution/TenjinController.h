#pragma once

#include "services/sdk/ITenjin.h"

#include <functional>

namespace QuendryKit::Tenjin::TenjinController {

/// Throws a std::logic_error without a key.
void Init(const std::string& customerId, const std::string& sdkKey);
/// Null until `Init` has succeeded.
Sdk::ITenjin* TenjinInstance();

/// Does nothing before `Init`.
void TenjinConnect();
/// The map always has an "analytics_installation_id". Before `Init` this only logs an error.
void GetAttributionInfo(std::function<void(const Sdk::ITenjin::AttributionInfo&)> onInfo);

} // namespace QuendryKit::Tenjin::TenjinController
