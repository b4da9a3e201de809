#pragma once

#include "engine/core/Ambient.h"
#include "engine/core/time/Stopwatch.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

using HttpForm = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    static constexpr const char* FormContentType = "application/x-www-form-urlencoded";

    static HttpRequest Get(std::string url);
    static HttpRequest Post(std::string url, std::string body, std::string contentType);
    static HttpRequest PostForm(std::string url, const HttpForm& form);
    /// A line break would start another header. `Http::Send` throws for one.
    static bool FitsInHeader(std::string_view text);

    std::string url;
    std::optional<std::string> body; ///< a request with a body is a POST
    std::map<std::string, std::string> headers;
    std::optional<float> timeoutSeconds;     ///< real time, on the TimeSource in force
    std::optional<std::size_t> maxBodyBytes; ///< a longer response is cut off there, which is no failure
};

struct HttpResponse {
    enum class Outcome { Answered, NetworkError, TimedOut };

    Outcome outcome = Outcome::Answered;
    int status = 0;
    std::string body{};
    std::string error{}; ///< empty if it succeeded

    bool answered() const { return outcome == Outcome::Answered; }
    bool succeeded() const { return answered() && status < 400; }
};

/// A request on its way, which its owner polls once per frame. Destroying it aborts the request.
///
///     const auto transfer = Http::Current().Send(HttpRequest::Get(url));
///     while (!transfer->Poll()) co_yield NextFrame{};
///     Show(transfer->response().body);
class HttpTransfer {
public:
    virtual ~HttpTransfer() = default;

    /// Never blocks. Returns true once there is a response, which may be a failure.
    bool Poll();
    /// Throws until `Poll` has returned true.
    const HttpResponse& response() const { return result.value(); }

protected:
    explicit HttpTransfer(const HttpRequest& request) : timeoutSeconds(request.timeoutSeconds) {}

private:
    /// Sends and receives what it can without waiting.
    virtual std::optional<HttpResponse> Advance() = 0;
    bool timedOut() const;

    std::optional<float> timeoutSeconds;
    Stopwatch watch = Stopwatch::StartNew();
    std::optional<HttpResponse> result;
};

/// Sends HTTP requests, any number at once: `CurlHttp` in the product.
class Http : public Ambient<Http> {
public:
    virtual std::unique_ptr<HttpTransfer> Send(const HttpRequest& request) = 0;
};

} // namespace Engine
