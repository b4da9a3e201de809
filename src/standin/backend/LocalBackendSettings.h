#pragma once

#include "engine/core/time/TimeSource.h"

#include <filesystem>
#include <functional>

namespace GameCore::Net::Rest {
class GameConfig;
}

namespace Standin {

struct LocalBackendSettings {
    std::filesystem::path database{}; ///< empty keeps the accounts in memory
    bool createsAdministrators = false;
    /// Copied when the backend starts. Null loads the resource `config/game`.
    const GameCore::Net::Rest::GameConfig* config = nullptr;
    /// Seconds since 1970. It is called on the server's threads.
    std::function<std::int64_t()> clock = [] {
        return std::chrono::floor<std::chrono::seconds>(Engine::UtcNow()).time_since_epoch().count();
    };
};

} // namespace Standin
