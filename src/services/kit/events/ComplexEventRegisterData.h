#pragma once

#include <optional>
#include <string>
#include <vector>

namespace QuendryKit::Events {

// What an event leaves unset is sent as null.
using Text = std::optional<std::string>;
using Texts = std::optional<std::vector<std::string>>;

struct ComplexEventRegisterData {
    std::string Description;
    Texts Tags{};
    Text AbGroup{};
};

} // namespace QuendryKit::Events
