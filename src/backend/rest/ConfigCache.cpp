#include "backend/rest/ConfigCache.h"

#include "backend/common/Guarded.h"
#include "backend/common/StoredInteger.h"
#include "config/Config.h"
#include "engine/core/Files.h"
#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"

#include <optional>

namespace GameCore::Net::Rest::ConfigCache {
namespace {

constexpr std::string_view ConfigVersionKey = "ConfigVersion";

std::filesystem::path ConfigFile() { return Engine::Files::persistentFolder() / "Config.bytes"; }

std::optional<GameConfig> LoadConfigFromDisk() {
    std::optional<GameConfig> config;
    Guarded("Reading the cached configuration", [&] {
        const std::string bytes = Engine::Files::Read(ConfigFile()).value_or("");
        if (!bytes.empty()) config = Messages::Parse<GameConfig>(bytes);
    });
    return config;
}

/// The version is saved last, so that it never stands for a file that wasn't written.
void SaveConfigOnDisk(const GameConfig& config, std::int64_t version) {
    Engine::Files::Replace(ConfigFile(), Messages::Encode(config));
    Engine::Preferences::Current().SetText(ConfigVersionKey, std::to_string(version));
    Engine::Preferences::Current().Save();
}

} // namespace

std::int64_t configVersion() {
    return LoadConfigFromDisk() ? StoredInteger<std::int64_t>(ConfigVersionKey).value_or(0) : 0;
}

void Apply(const StateMain& answer) {
    if (Data::Config::Inst().loaded()) return;
    if (answer.has_config()) {
        Data::Config::OnSync(&answer.config()); // first: one that it rejects must not be cached
        Guarded(
            "Caching the configuration", [&] { SaveConfigOnDisk(answer.config(), answer.configversion()); });
    } else if (const std::optional<GameConfig> cached = LoadConfigFromDisk()) {
        Data::Config::OnSync(&*cached);
    }
}

} // namespace GameCore::Net::Rest::ConfigCache
