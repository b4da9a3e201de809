#pragma once

#include "engine/net/Http.h"

#include <functional>
#include <string>
#include <vector>

namespace GameCore {

/// Completes every request before `Send` returns, so that no frame and no manual time passes meanwhile.
class InstantHttp final : public Engine::Http {
public:
    explicit InstantHttp(Engine::Http& real) : transport(real) {}

    std::unique_ptr<Engine::HttpTransfer> Send(const Engine::HttpRequest& request) override;

    /// Returns the paths of the game's requests since the last call, such as "/main".
    std::vector<std::string> TakeGamePaths();

    /// Called before each request; false makes it a network error.
    std::function<bool(const std::string& url)> reaches = [](const std::string&) { return true; };

private:
    Engine::Http& transport;
    std::vector<std::string> gamePaths;
};

} // namespace GameCore
