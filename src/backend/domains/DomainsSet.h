#pragma once

#include "backend/rest/RestSettings.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace GameCore::Net::Rest {

struct Domain {
    std::string mainDomain; ///< a base URL
    int priority = 0;       ///< higher ones are tried first
};

/// The candidate domains of one environment, in named groups.
struct DomainsSet {
    Environment serverType;
    std::vector<std::pair<std::string, std::vector<Domain>>> domains;
};

std::string ToJsonText(const std::vector<DomainsSet>& sets);
/// None for a damaged text.
std::optional<std::vector<DomainsSet>> ParseDomainsSets(std::string_view text);
/// The backend's list, an array of base URLs. Empty for a damaged text.
std::vector<Domain> ParseDomainList(std::string_view text);

} // namespace GameCore::Net::Rest
