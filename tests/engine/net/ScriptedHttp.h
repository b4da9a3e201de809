#pragma once

#include "engine/net/Http.h"

#include <deque>
#include <memory>
#include <optional>
#include <utility>

namespace Engine {

/// A network that records its requests. Each stays pending until the test gives it a response.
class ScriptedHttp final : public Http {
public:
    struct Exchange {
        HttpRequest request;
        std::optional<HttpResponse> response{};
        bool open = true; ///< its transfer hasn't been destroyed

        void Answer(std::string body, int status = 200) {
            response = {.status = status, .body = std::move(body)};
        }
        void Refuse() { response = {.outcome = HttpResponse::Outcome::NetworkError, .error = "Refused"}; }
    };

    std::unique_ptr<HttpTransfer> Send(const HttpRequest& request) override {
        return std::make_unique<Transfer>(exchanges.emplace_back(Exchange{request}));
    }

    std::deque<Exchange> exchanges;

private:
    class Transfer final : public HttpTransfer {
    public:
        explicit Transfer(Exchange& sent) : HttpTransfer(sent.request), exchange(sent) {}
        ~Transfer() override { exchange.open = false; }

    private:
        std::optional<HttpResponse> Advance() override { return exchange.response; }

        Exchange& exchange;
    };
};

} // namespace Engine
