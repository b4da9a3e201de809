#pragma once

#include "engine/net/Http.h"

#include <functional>
#include <limits>
#include <thread>
#include <vector>

namespace Engine {

/// Passes requests on to a real network, with the faults that a test scripts. `Send` waits for the real
/// response, so manual time stands still while a request is under way, unless a fault delays it.
class FaultyHttp final : public Http {
public:
    struct Fault {
        bool reachesServer = true;
        std::function<void(HttpResponse&)> alter{};
        float delaySeconds = 0;

        static Fault Refuse() { return {false, Disconnect}; }
        /// The connection breaks after the request has taken effect.
        static Fault CutOff() { return {true, Disconnect}; }
        static Fault Delay(float seconds) { return {true, {}, seconds}; }
        static Fault Hang() { return Delay(std::numeric_limits<float>::infinity()); }
        static Fault Reply(int status, std::string body = "") {
            return {false, [=](HttpResponse& response) { response = {.status = status, .body = body}; }};
        }
        /// A gateway gives up after the request has taken effect.
        static Fault LoseAnswer(int status) {
            return {true, [=](HttpResponse& response) { response = {.status = status}; }};
        }
    };

    explicit FaultyHttp(Http& network) : real(network) {}

    std::unique_ptr<HttpTransfer> Send(const HttpRequest& request) override {
        requests.push_back(request);
        const Fault fault = script ? script(request) : Fault{};
        HttpResponse response = fault.reachesServer ? Exchange(request) : HttpResponse{};
        if (fault.alter) fault.alter(response);
        return std::make_unique<Transfer>(request, std::move(response), fault.delaySeconds);
    }

    /// Decides each request's fault.
    std::function<Fault(const HttpRequest&)> script;
    std::vector<HttpRequest> requests;

private:
    class Transfer final : public HttpTransfer {
    public:
        Transfer(const HttpRequest& request, HttpResponse held, float delay)
            : HttpTransfer(request), answer(std::move(held)), delaySeconds(delay) {}

    private:
        std::optional<HttpResponse> Advance() override {
            const bool isDue = static_cast<float>(age.elapsedMilliseconds()) >= delaySeconds * 1000;
            return isDue ? std::optional(answer) : std::nullopt;
        }

        const HttpResponse answer;
        const float delaySeconds;
        const Stopwatch age = Stopwatch::StartNew();
    };

    static void Disconnect(HttpResponse& response) {
        response = {.outcome = HttpResponse::Outcome::NetworkError, .error = "Disconnected"};
    }

    HttpResponse Exchange(const HttpRequest& request) const {
        const auto transfer = real.Send(request);
        while (!transfer->Poll()) std::this_thread::yield();
        return transfer->response();
    }

    Http& real;
};

} // namespace Engine
