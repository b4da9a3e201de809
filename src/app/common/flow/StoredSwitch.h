#pragma once

#include "engine/core/Preferences.h"

#include <string_view>

namespace GameCore {

/// A switch in the preferences. Only the stored value 1 is on.
struct StoredSwitch {
    std::string_view key;
    bool byDefault = false;

    bool value() const { return Engine::Preferences::Current().GetInt(key).value_or(byDefault) == 1; }
    void value(bool v) const { Engine::Preferences::Current().SetInt(key, v); }
};

} // namespace GameCore
