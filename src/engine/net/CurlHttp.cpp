/*
 * Runs HTTP requests through libcurl without blocking. Each request gets an easy handle of its
 * own, and all of them hang on one shared multi handle. Advancing one transfer moves all of them,
 * and each finished result is stored with the transfer it belongs to. Since they share that
 * handle, the transfers must not be used from several threads at once.
 */
#include "engine/net/CurlHttp.h"

#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"

#include <algorithm>
#include <curl/curl.h>
#include <stdexcept>

namespace Engine {
namespace {

class CurlTransfer final : public HttpTransfer {
public:
    CurlTransfer(std::shared_ptr<CURLM> shared, const HttpRequest& request)
        : HttpTransfer(request), multi(std::move(shared)),
          maxBodyBytes(request.maxBodyBytes.value_or(std::string::npos)) {
        SetDestination(request.url);
        SetHeaders(request);
        if (request.body) SetBody(*request.body);
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &Receive);
        // Comes last, once the options are set. If a header throws before this, the easy handle is
        // freed without ever having joined the multi handle.
        curl_multi_add_handle(multi.get(), easy.get());
    }
    // Runs before the members are destroyed, so the easy handle leaves the multi handle before its
    // own cleanup.
    ~CurlTransfer() override { curl_multi_remove_handle(multi.get(), easy.get()); }

private:
    static std::size_t Receive(char* bytes, std::size_t, std::size_t count, void* receiver) {
        CurlTransfer& transfer = *static_cast<CurlTransfer*>(receiver);
        // The body never outgrows the limit, so the subtraction can't wrap. With a limit of 10 and
        // 8 bytes held, a chunk of 5 yields 2.
        const std::size_t taken = std::min(count, transfer.maxBodyBytes - transfer.received.size());
        transfer.received.append(bytes, taken);
        return taken; // fewer than offered ends the transfer with CURLE_WRITE_ERROR
    }

    template <class Value>
    void Set(CURLoption option, Value value) {
        // A variadic function, which doesn't convert to the type that an option expects: numbers
        // must already be passed as long or curl_off_t.
        curl_easy_setopt(easy.get(), option, value);
    }

    void SetDestination(const std::string& url) {
        Set(CURLOPT_URL, ReplaceAll(url, " ", "%20").c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_NOPROXY, "localhost,127.0.0.0/8,::1");
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L); // an abort doesn't wait for a name lookup
    }

    void SetHeaders(const HttpRequest& request) {
        AddHeader("Expect:"); // sends a large body without asking first
        for (const auto& [name, value] : request.headers) AddHeader(name + ": " + value);
        Set(CURLOPT_HTTPHEADER, headers.get());
    }

    void AddHeader(const std::string& line) {
        if (!HttpRequest::FitsInHeader(line))
            throw std::invalid_argument("An HTTP header contains a line break");
        headers.reset(curl_slist_append(headers.release(), line.c_str()));
    }

    void SetBody(const std::string& body) {
        // Must precede the copy, which takes this many bytes. Without a size libcurl would stop at
        // the first zero byte.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
        Set(CURLOPT_COPYPOSTFIELDS, body.data());
    }

    std::optional<HttpResponse> Advance() override {
        AdvanceAll();
        if (!code) return std::nullopt;
        // A write error still counts as an answer, because Receive provokes it when it cuts off a
        // long body.
        if (*code != CURLE_OK && *code != CURLE_WRITE_ERROR)
            return HttpResponse{
                .outcome = HttpResponse::Outcome::NetworkError, .error = curl_easy_strerror(*code)};
        long status = 0;
        curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
        // The body can be moved out because Poll keeps the result and doesn't call Advance again.
        HttpResponse answer{.status = static_cast<int>(status), .body = std::move(received)};
        if (!answer.succeeded()) answer.error = Format("HTTP status {0}", answer.status);
        return answer;
    }

    void AdvanceAll() {
        int count = 0;
        curl_multi_perform(multi.get(), &count);
        // A message may concern any transfer on the shared handle and is delivered only once. So
        // its code goes to the owner, found through the private pointer, which picks it up in its
        // own next Advance.
        while (const CURLMsg* message = curl_multi_info_read(multi.get(), &count)) {
            void* finished = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &finished);
            static_cast<CurlTransfer*>(finished)->code = message->data.result;
        }
    }

    // Declared first and so released last: its deleter may shut libcurl down, which must wait
    // until the easy handle is gone.
    std::shared_ptr<CURLM> multi;
    // libcurl keeps a pointer to this list instead of a copy, so it is declared before the easy
    // handle and outlives it.
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, curl_slist_free_all};
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy{curl_easy_init(), curl_easy_cleanup};
    std::size_t maxBodyBytes;
    std::string received;
    std::optional<CURLcode> code;
};

} // namespace

CurlHttp::CurlHttp() {
    if (curl_global_init(CURL_GLOBAL_DEFAULT) != CURLE_OK) throw std::runtime_error("libcurl can't start");
    multi = std::shared_ptr<CURLM>(curl_multi_init(), [](CURLM* handle) {
        curl_multi_cleanup(handle);
        curl_global_cleanup();
    });
}

std::unique_ptr<HttpTransfer> CurlHttp::Send(const HttpRequest& request) {
    return std::make_unique<CurlTransfer>(multi, request);
}

} // namespace Engine
