/*
 * Builds requests, each builder on top of the simpler one, and turns the progress of a transfer
 * into one final result. Poll lets the derived class advance and adds the timeout itself.
 */
#include "engine/net/Http.h"

#include "engine/net/Url.h"

namespace Engine {

HttpRequest HttpRequest::Get(std::string url) {
    HttpRequest request;
    request.url = std::move(url);
    return request;
}

HttpRequest HttpRequest::Post(std::string url, std::string body, std::string contentType) {
    HttpRequest request = Get(std::move(url));
    request.body = std::move(body);
    request.headers["Content-Type"] = std::move(contentType);
    return request;
}

HttpRequest HttpRequest::PostForm(std::string url, const HttpForm& form) {
    std::string body;
    for (const auto& [name, value] : form) {
        if (!body.empty()) body += '&';
        // Escaping both sides keeps separators inside a value apart from real ones: "q" with "a&b"
        // becomes "q=a%26b".
        body += Url::Escape(name) + '=' + Url::Escape(value);
    }
    return Post(std::move(url), std::move(body), FormContentType);
}

bool HttpRequest::FitsInHeader(std::string_view text) {
    return text.find_first_of("\r\n") == std::string_view::npos;
}

bool HttpTransfer::Poll() {
    if (!result) result = Advance();
    // Checked after Advance, so a response that arrives in the poll after the deadline still wins.
    if (!result && timedOut()) result = {.outcome = HttpResponse::Outcome::TimedOut, .error = "Timeout"};
    return result.has_value();
}

bool HttpTransfer::timedOut() const {
    // A timeout of 1.5 seconds expires at 1501 ms; without one, a transfer may take forever.
    return timeoutSeconds && *timeoutSeconds * 1000 < static_cast<float>(watch.elapsedMilliseconds());
}

} // namespace Engine
