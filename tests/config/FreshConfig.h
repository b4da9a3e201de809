#pragma once

#include "config/Config.h"

namespace GameCore::Data {

/// Gives a test an empty game configuration to fill, and leaves none to the next test.
class FreshConfig {
public:
    FreshConfig() { Empty(); }
    ~FreshConfig() { Empty(); }
    FreshConfig(const FreshConfig&) = delete;
    FreshConfig& operator=(const FreshConfig&) = delete;

private:
    static void Empty() {
        Config::Instance() = Config();
        Config::BotsOff = false;
        Config::OfflineUserId = 0;
    }
};

} // namespace GameCore::Data
