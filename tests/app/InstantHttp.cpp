/*
 * Waits for the real transport inside `Send` and hands back a transfer that already holds its
 * answer. Protobuf requests are also noted by path for the test to collect.
 */
#include "app/InstantHttp.h"

#include <chrono>
#include <thread>
#include <utility>

namespace GameCore {
namespace {

class FinishedTransfer final : public Engine::HttpTransfer {
public:
    FinishedTransfer(const Engine::HttpRequest& request, Engine::HttpResponse given)
        : HttpTransfer(request), answer(std::move(given)) {}

private:
    std::optional<Engine::HttpResponse> Advance() override { return answer; }

    Engine::HttpResponse answer;
};

// Returns a copy of the response, because the transfer is a temporary of the caller and dies with
// its statement.
Engine::HttpResponse Await(Engine::HttpTransfer& transfer) {
    while (!transfer.Poll()) std::this_thread::sleep_for(std::chrono::microseconds(100));
    return transfer.response();
}

} // namespace

std::unique_ptr<Engine::HttpTransfer> InstantHttp::Send(const Engine::HttpRequest& request) {
    constexpr std::string_view Prefix = "/api/v2";
    const auto type = request.headers.find("Content-Type");
    if (type != request.headers.end() && type->second == "application/x-protobuf") {
        // A URL that ends in /api/v2/main is noted as "/main", even if `reaches` then refuses it.
        gamePaths.push_back(request.url.substr(request.url.find(Prefix) + Prefix.size()));
    }
    const Engine::HttpResponse failure{.outcome = Engine::HttpResponse::Outcome::NetworkError, .error = "Unreachable"};
    return std::make_unique<FinishedTransfer>(request, reaches(request.url) ? Await(*transport.Send(request)) : failure);
}

// Leaves an empty list behind, so a path is reported once.
std::vector<std::string> InstantHttp::TakeGamePaths() { return std::exchange(gamePaths, {}); }

} // namespace GameCore
