/*
 * Escapes and takes apart URLs with libcurl. A malformed URL yields empty parts, so IsConfidential
 * answers false for it.
 */
#include "engine/net/Url.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <memory>

namespace Engine::Url {
namespace {

/// Empty when the URL is malformed.
std::string PartOf(const std::string& url, CURLUPart part) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    // Without flags libcurl guesses no scheme, so "host/path" counts as malformed.
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return {};
    if (curl_url_get(parsed.get(), part, &text, 0) != CURLUE_OK) return {};
    // The string is copied out before the temporary owner frees libcurl's text at the end of the
    // statement.
    return std::unique_ptr<char, decltype(&curl_free)>(text, curl_free).get();
}

bool IsLoopback(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET;
    // libcurl returns an IPv6 host with its brackets.
    return host == "localhost" || host == "[::1]";
}

} // namespace

std::string Escape(std::string_view text) {
    if (text.empty()) return {}; // curl takes a length of 0 for a null-terminated text
    char* const escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    return std::unique_ptr<char, decltype(&curl_free)>(escaped, curl_free).get();
}

bool IsConfidential(const std::string& url) {
    const std::string scheme = PartOf(url, CURLUPART_SCHEME);
    return scheme == "https" || (scheme == "http" && IsLoopback(PartOf(url, CURLUPART_HOST)));
}

} // namespace Engine::Url
