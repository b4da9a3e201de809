#pragma once

#include "engine/core/Json.h"

#include <map>
#include <mutex>
#include <string>
#include <string_view>

namespace Standin {

/// Stands in for the service kit's backend, and takes the game's attribution forms. It keeps its users in
/// memory and drops all statistics. Any thread may call it.
class KitService {
public:
    static bool Serves(std::string_view path);

    /// `token` is the request's header. Throws for a malformed body.
    Engine::Json Answer(std::string_view path, const std::string& token, std::string_view body);

private:
    struct User {
        int id;
        std::string token;
    };

    Engine::Json Login(const std::string& deviceId) const;
    Engine::Json NewGame(const std::string& deviceId);
    Engine::Json CheckToken(const std::string& token) const;

    std::mutex sync;
    std::map<std::string, User> users; ///< by device
    int installs = 0;
};

} // namespace Standin
