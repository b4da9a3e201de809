#pragma once

#include <cstdint>

namespace GameCore::Net::Rest {
class StateMain;
}

/// The last game configuration that the backend sent, in the file "Config.bytes".
namespace GameCore::Net::Rest::ConfigCache {

/// 0 unless both the file and its version can be read.
std::int64_t configVersion();

/// Fills `Config`, unless it is loaded: from the answer, which is then cached, or else from the cache.
void Apply(const StateMain& answer);

} // namespace GameCore::Net::Rest::ConfigCache
