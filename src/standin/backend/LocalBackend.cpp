#include "standin/backend/LocalBackend.h"

#include "engine/core/Log.h"
#include "messages/Encoding.h"
#include "standin/backend/GameService.h"
#include "standin/backend/KitService.h"
#include "standin/backend/store/Database.h"

#include <httplib.h>

namespace Standin {

LocalBackend::LocalBackend(LocalBackendSettings settings)
    : gameService(std::make_unique<GameService>(std::move(settings))),
      kitService(std::make_unique<KitService>()), server(std::make_unique<httplib::Server>()) {
    const auto serve = std::bind_front(&LocalBackend::Handle, this);
    server->Get(".*", serve).Post(".*", serve);
    server->set_tcp_nodelay(true).set_payload_max_length(1 << 20);

    const int port = server->bind_to_any_port("127.0.0.1");
    if (port < 0) throw std::runtime_error("The local backend can't listen on the loopback address");
    baseUrl = "http://127.0.0.1:" + std::to_string(port);
    listener = std::jthread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield(); // stopping it any earlier would have no effect
}

LocalBackend::~LocalBackend() { server->stop(); }

void LocalBackend::Handle(const httplib::Request& request, httplib::Response& response) try {
    constexpr std::string_view gamePrefix = "/api/v2";
    const std::string_view path = request.path;
    if (path == "/api/domain/checkPost") {
        httplib::Params form; // the client declares its form as JSON, so the server hasn't parsed it
        httplib::detail::parse_query_text(request.body, form);
        if (const auto field = form.find("testField"); field != form.end())
            response.set_content(field->second, "text/plain");
    } else if (path == "/api/domain/list") {
        response.set_content("[]", "application/json"); // a stored address would be wrong at the next start
    } else if (KitService::Serves(path)) {
        const Engine::Json answer = kitService->Answer(path, request.get_header_value("token"), request.body);
        response.set_content(answer.dump(), "application/json");
    } else if (path.starts_with(gamePrefix) && request.method == "POST") {
        const Rest::StateMain answer = gameService->Answer(path.substr(gamePrefix.size()), request.body);
        response.set_content(Messages::Encode(answer), "application/x-protobuf");
    } else {
        response.status = 404;
    }
} catch (const WriteFailure&) {
    Engine::LogCurrentException("The local backend");
    response.status = 507; // the client asks again
} catch (...) {
    Engine::LogCurrentException("The local backend");
    response.status = 500;
}

} // namespace Standin
