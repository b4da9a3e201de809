#pragma once

#include <string>
#include <utility>
#include <vector>

namespace QuendryKit::Infrastructure::DomainSelection {

/// The base URLs of the kit's backend, by country code.
struct DomainSet {
    using Group = std::pair<std::string, std::vector<std::string>>;

    std::vector<Group> Domains;

    bool operator==(const DomainSet&) const = default;
};

} // namespace QuendryKit::Infrastructure::DomainSelection
