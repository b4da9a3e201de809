#pragma once

#include "backend/common/MonoSingleton.h"
#include "engine/core/Routine.h"

#include <optional>
#include <string>

namespace GameCore::Statistics {

/// Holds Tenjin events back while the kit is starting. If the kit hasn't started Tenjin, they are logged and
/// dropped.
class TenjinWrapper final : public MonoSingleton<TenjinWrapper> {
public:
    /// Puts "tj_" before the name.
    void SendEvent(const std::string& name);
    /// Leaves the name as it is.
    void SendEvent(std::string name, std::string value);

private:
    static Engine::Routine SendWhenReady(std::string name, std::optional<std::string> value);
};

} // namespace GameCore::Statistics
