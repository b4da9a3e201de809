#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <string>
#include <variant>
#include <vector>

namespace Sdk {

struct EventParameter {
    std::string name;
    std::variant<std::string, double> value;
};

/// An analytics SDK.
class IFirebase : public Engine::Ambient<IFirebase> {
public:
    static constexpr const char* Available = "Available";

    /// The callback gets `Available`, or the name of what stands in the way.
    virtual void CheckAndFixDependencies(GameCore::Callback<const std::string&> onStatus) = 0;
    virtual void LogEvent(const std::string& name, const std::vector<EventParameter>& parameters) = 0;
};

} // namespace Sdk
