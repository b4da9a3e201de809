#include "standin/backend/KitService.h"

#include "engine/core/RandomHex.h"

#include <algorithm>
#include <array>

namespace Standin {
namespace {

using Engine::Json;

Json KitAnswer(int status, const char* message) {
    return {{"code", {{"message", message}, {"status", status}}}};
}

Json KitSuccess(const Json& members = Json::object()) {
    Json answer = KitAnswer(0, "");
    answer.update(members);
    return answer;
}

std::string DeviceIdIn(std::string_view body) {
    return Engine::TextOf(Engine::Member(Engine::ParseJson(body, "The request"), "deviceId")).value_or("");
}

} // namespace

bool KitService::Serves(std::string_view path) {
    constexpr std::array prefixes{"/auth/", "/stats/", "/api/v1/event/", "/external/pay/"};
    return std::ranges::any_of(prefixes, [path](const char* prefix) { return path.starts_with(prefix); }) ||
        path == "/event" || path == "/api/v2/auth/trackInstall" || path == "/api/v2/auth/savePartner";
}

Json KitService::Answer(std::string_view path, const std::string& token, std::string_view body) {
    const std::lock_guard lock(sync);
    if (path == "/auth/country") return KitSuccess({{"country", "ZZ"}});
    if (path == "/auth/login") return Login(DeviceIdIn(body));
    if (path == "/auth/new_game") return NewGame(DeviceIdIn(body));
    if (path == "/auth/launch" || path == "/auth/live") return CheckToken(token);
    if (path == "/stats/install") return KitSuccess({{"userId", ++installs}});
    // No domains, since a stored address would be wrong at the next start, and nothing to monitor.
    if (path == "/auth/domains") return KitSuccess({{"config", {{"enabled", false}}}});
    return KitSuccess();
}

Json KitService::Login(const std::string& deviceId) const {
    const auto user = users.find(deviceId);
    if (user == users.end()) return KitAnswer(1, "Unknown device");
    return KitSuccess({{"user", {{"id", user->second.id}, {"token", user->second.token}}}});
}

Json KitService::NewGame(const std::string& deviceId) {
    users.try_emplace(deviceId, static_cast<int>(users.size()) + 1, Engine::RandomHexDigits(32));
    return Login(deviceId);
}

Json KitService::CheckToken(const std::string& token) const {
    const bool known =
        std::ranges::any_of(users, [&](const auto& user) { return user.second.token == token; });
    return known ? KitSuccess() : KitAnswer(401, "Unknown token");
}

} // namespace Standin
