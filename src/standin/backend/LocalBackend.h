#pragma once

#include "standin/backend/LocalBackendSettings.h"

#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
struct Request;
struct Response;
} // namespace httplib

namespace Standin {

class GameService;
class KitService;

/// Stands in for the game's backend: an HTTP server in this process, on a free port of the loopback address.
class LocalBackend {
public:
    /// Accepts requests when it returns.
    explicit LocalBackend(LocalBackendSettings settings = {});
    /// Waits for open connections, so close the client's first.
    ~LocalBackend();

    /// Such as "http://127.0.0.1:40123".
    const std::string& url() const { return baseUrl; }
    GameService& game() { return *gameService; }

private:
    void Handle(const httplib::Request& request, httplib::Response& response);

    const std::unique_ptr<GameService> gameService;
    const std::unique_ptr<KitService> kitService;
    const std::unique_ptr<httplib::Server> server;
    std::string baseUrl;
    std::jthread listener;
};

} // namespace Standin
