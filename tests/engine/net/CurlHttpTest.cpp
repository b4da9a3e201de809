/*
 * Runs the libcurl client against real servers on the loopback interface. The fixture starts a
 * server whose handlers echo, redirect or hang, and Fetch sends a request through the current
 * client and polls until it is done. Time comes from a ManualTime, so a timeout happens only when
 * a test advances the clock.
 */
#include "engine/net/CurlHttp.h"

#include "engine/core/time/ManualTime.h"
#include "engine/net/LoopbackServer.h"
#include "engine/net/Url.h"

#include <future>
#include <gmock/gmock.h>
#include <openssl/x509.h>
#include <thread>

namespace Engine {
namespace {

/// Its certificate names the loopback address, but no authority has signed it.
std::unique_ptr<httplib::SSLServer> SelfSignedServer() {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_NAME* const name = X509_get_subject_name(certificate.get());
    const unsigned char host[] = "127.0.0.1";
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0);
    // Issuer and subject are the same and the key signs its own certificate, so no chain leads to
    // a known authority.
    X509_set_issuer_name(certificate.get(), name);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    // Valid from now on for 3600 seconds, so that expiry can't be the reason for a refusal.
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    return std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
}

struct CurlHttpTest : testing::Test {
    CurlHttpTest() {
        // Sends back target, type, length and body, joined by bars, so one comparison covers the
        // request as it arrived.
        server.Post("/echo.*", [](const httplib::Request& in, httplib::Response& out) {
            out.set_content(
                in.target + "|" + in.get_header_value("Content-Type") + "|" +
                    in.get_header_value("Content-Length") + "|" + in.body,
                "text/plain");
        });
        server.Get(
            "/moved", [](const auto&, httplib::Response& out) { out.set_redirect("http://127.0.0.1:1/"); });
        // Holds its request open until the fixture ends. The future is shared because the server
        // stores handlers as copyable functions.
        server.Get("/hang", [ended = end.get_future().share()](const auto&, auto&) { ended.wait(); });
        url = server.Start();
    }
    ~CurlHttpTest() override {
        // Releases a handler still waiting in "/hang", which would otherwise keep a server thread
        // blocked while the server shuts down.
        end.set_value();
        http.reset();
    }

    HttpResponse Fetch(const HttpRequest& request) {
        // Nothing arrives by itself: the transfer has to be polled until it reports its end.
        const auto transfer = Http::Current().Send(request);
        while (!transfer->Poll()) std::this_thread::yield();
        return transfer->response();
    }

    ManualTime time;
    std::promise<void> end;
    LoopbackServer server;
    std::string url;
    // Declared last, so it is made when clock and server are ready; optional, so the destructor
    // can end it before them.
    std::optional<CurlHttp> http{std::in_place};
};

} // namespace

TEST_F(CurlHttpTest, PostsBytesWithTheirLengthAndEscapesBlanks) {
    // The explicit length keeps the zero byte: 3 + 2,000,000 = 2,000,003. The result is checked
    // with EXPECT_TRUE, as EXPECT_EQ would print both huge texts on failure.
    const std::string bytes = std::string("a\0b", 3) + std::string(2'000'000, 'x');
    EXPECT_TRUE(
        Fetch(HttpRequest::Post(url + "/echo ", bytes, "a/b")).body == "/echo%20|a/b|2000003|" + bytes);
    EXPECT_EQ(Fetch(HttpRequest::Post(url + "/echo", "", "a/b")).body, "/echo|a/b|0|");
}

// A blank becomes %20 and not a plus sign, and an empty value keeps its equals sign. The encoded
// body has 13 characters.
TEST_F(CurlHttpTest, EncodesAForm) {
    EXPECT_EQ(
        Fetch(HttpRequest::PostForm(url + "/echo", {{"a", "1 &2"}, {"b", ""}})).body,
        "/echo|application/x-www-form-urlencoded|13|a=1%20%262&b=");
}

TEST_F(CurlHttpTest, AnyStatusIsAnAnswerAndRedirectsAreNotFollowed) {
    const HttpResponse missing = Fetch(HttpRequest::Get(url + "/missing"));
    EXPECT_EQ(missing.status, 404);
    EXPECT_TRUE(missing.answered());
    EXPECT_FALSE(missing.succeeded());
    // The redirect leads to a port where no answer is expected, so following it would end in a
    // network error instead of 302.
    EXPECT_EQ(Fetch(HttpRequest::Get(url + "/moved")).status, 302);
}

TEST_F(CurlHttpTest, FailsWithoutAServerAndForOtherProtocols) {
    // The second address names a file that exists on Unix systems, so it fails for its protocol
    // alone.
    for (const char* other : {"http://127.0.0.1:1/", "file:///dev/null"}) {
        const HttpResponse response = Fetch(HttpRequest::Get(other));
        EXPECT_EQ(response.outcome, HttpResponse::Outcome::NetworkError) << other;
        EXPECT_NE(response.error, "");
    }
}

TEST_F(CurlHttpTest, RejectsASelfSignedCertificate) {
    const auto impostor = SelfSignedServer();
    const int port = impostor->bind_to_any_port("127.0.0.1");
    // The thread joins at the end of the test, which works only because stop() makes the listening
    // call return first.
    const std::jthread serving([&] { impostor->listen_after_bind(); });
    const HttpResponse response = Fetch(HttpRequest::Get("https://127.0.0.1:" + std::to_string(port)));
    impostor->stop();
    EXPECT_EQ(response.outcome, HttpResponse::Outcome::NetworkError);
    EXPECT_THAT(response.error, testing::HasSubstr("peer certificate"));
}

TEST_F(CurlHttpTest, RejectsALineBreakInAHeader) {
    // Passed on as it is, the line break would end this header and start another one.
    EXPECT_THROW(Fetch(HttpRequest::Post(url, "", "a\r\nX: y")), std::invalid_argument);
}

TEST_F(CurlHttpTest, AHangingRequestBlocksNoOtherAndTimesOutByTheInjectedClock) {
    HttpRequest request = HttpRequest::Get(url + "/hang");
    request.timeoutSeconds = 10;
    const auto hanging = http->Send(request);
    EXPECT_TRUE(Fetch(HttpRequest::Post(url + "/echo", "x", "a/b")).succeeded());

    // Exactly ten seconds is still within the limit; only the extra hundredth passes it.
    time.Advance(10);
    EXPECT_FALSE(hanging->Poll());
    time.Advance(0.01);
    ASSERT_TRUE(hanging->Poll());
    EXPECT_EQ(hanging->response().outcome, HttpResponse::Outcome::TimedOut);
}

// The scheme and the exact host decide. A host that merely begins with a loopback address doesn't
// count, nor does "localhost" before an @, where it is a user name.
TEST(Url, OnlyHttpsAndLoopbackAreConfidential) {
    for (const char* url : {"https://a.invalid", "http://127.0.0.1:80", "http://localhost", "http://[::1]:8"})
        EXPECT_TRUE(Url::IsConfidential(url)) << url;
    for (const char* url :
         {"http://a.invalid",
          "http://127.0.0.1.a.invalid",
          "http://localhost@a.invalid",
          "ftp://localhost",
          "localhost",
          ""})
        EXPECT_FALSE(Url::IsConfidential(url)) << url;
}

} // namespace Engine
