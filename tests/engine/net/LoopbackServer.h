#pragma once

#include <httplib.h>
#include <string>
#include <thread>

namespace Engine {

/// An HTTP server on a free loopback port. Its destructor waits for open connections.
class LoopbackServer : public httplib::Server {
public:
    ~LoopbackServer() override { stop(); }

    /// Serves the routes added so far, and returns the base URL.
    std::string Start() {
        set_tcp_nodelay(true);
        const int port = bind_to_any_port("127.0.0.1");
        serving = std::jthread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield();
        return "http://127.0.0.1:" + std::to_string(port);
    }

private:
    std::jthread serving;
};

} // namespace Engine
