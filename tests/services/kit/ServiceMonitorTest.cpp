#include "engine/core/Random.h"
#include "engine/net/LoopbackServer.h"
#include "services/Phone.h"
#include "services/common/JsonRecords.h"
#include "services/kit/KitContext.h"
#include "services/kit/QuendryKitStartUp.h"
#include "services/kit/monitoring/Probe.h"
#include "services/kit/monitoring/StreamMessageAggregator.h"

#include <netinet/in.h>
#include <unistd.h>

namespace QuendryKit::Infrastructure::ServiceMonitoring {
namespace {

using namespace GameCore;
using namespace testing;
using TcpWrappers::StreamMessageAggregator;

TEST(Framing, SurvivesRandomSplits) {
    Engine::Random random(1);
    Lines messages;
    std::string stream;
    for (int i = 0; i < 300; ++i)
        stream += StreamMessageAggregator::Pack(
            messages.emplace_back(i % 3 * random.Next(200), static_cast<char>(i)));

    StreamMessageAggregator aggregator;
    Lines received;
    for (std::size_t at = 0; at < stream.size();) {
        const std::string read = stream.substr(at, random.Next(random.Next(2) == 0 ? 5 : 900));
        aggregator.Offer(read);
        at += read.size();
        while (const auto message = aggregator.Next()) received.push_back(*message);
    }
    EXPECT_EQ(received, messages);
}

TEST(Framing, HostileLengthsBreakTheStream) {
    for (const char* prefix : {"\xFF\xFF\xFF\xFE", "\x7F\xFF\xFF\xFF", "\x00\x01\x00\x01"}) {
        StreamMessageAggregator aggregator;
        aggregator.Offer({prefix, 4});
        EXPECT_THROW(aggregator.Next(), std::runtime_error);
    }
    StreamMessageAggregator aggregator;
    aggregator.Offer(StreamMessageAggregator::Pack(std::string(64 * 1024, 'x')));
    EXPECT_THAT(aggregator.Next(), Optional(SizeIs(64 * 1024)));
}

/// Listens on a free loopback port until it is destroyed.
class TcpListener {
public:
    TcpListener() {
        sockaddr_in address{
            .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(listening, reinterpret_cast<sockaddr*>(&address), size), 0);
        listen(listening, 1);
        getsockname(listening, reinterpret_cast<sockaddr*>(&address), &size);
        endpoint = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    }
    ~TcpListener() { close(listening); }

    /// Accepts the probe, and answers its frame byte by byte. Returns that frame.
    std::string Serve(Probe& probe, const std::string& reply) const {
        probe.Poll();
        const int peer = accept(listening, nullptr, nullptr);
        probe.Poll();
        std::string frame(20, '\0');
        recv(peer, frame.data(), frame.size(), MSG_WAITALL);
        for (const char byte : reply) {
            probe.Poll();
            send(peer, &byte, 1, MSG_NOSIGNAL);
        }
        close(peer);
        return frame;
    }

    std::string endpoint;

private:
    int listening = socket(AF_INET, SOCK_STREAM, 0);
};

class Probes : public Test {
protected:
    static Events::ServiceMonitoringReport Finish(Probe& probe) {
        while (!probe.Poll()) std::this_thread::yield();
        return probe.report();
    }
    static Events::ServiceMonitoringReport Check(const std::string& address, AddressType type) {
        Probe probe({address, type}, 5);
        return Finish(probe);
    }

    Engine::ManualTime time;
    KitContext kit{QuendryKitConfig()};
};

TEST_F(Probes, TcpEchoJudgesTheReply) {
    const std::string echo = StreamMessageAggregator::Pack(kit.config.serviceMonitoringConfig.EchoMagic);
    const std::pair<std::string, Events::Text> replies[] = {
        {echo, std::nullopt},
        {StreamMessageAggregator::Pack("0123456789abcdeX"), "invalid magic received"},
        {StreamMessageAggregator::Pack(""), "invalid magic received"},
        {"\xFF\xFF\xFF\xFE", "Invalid message length -2"},
    };
    for (const auto& [reply, error] : replies) {
        const TcpListener server;
        Probe probe({server.endpoint, AddressType::IpPort}, 5);
        EXPECT_EQ(server.Serve(probe, reply), echo);
        EXPECT_EQ(Finish(probe).error, error);
    }
}

TEST_F(Probes, TcpEchoReportsSilenceRefusalAndMalformedAddresses) {
    const TcpListener server;
    Probe probe({server.endpoint, AddressType::IpPort}, 5);
    server.Serve(probe, "");
    time.Advance(6);
    EXPECT_EQ(
        JsonRecords::Encode(Finish(probe)),
        R"({"name":")" + server.endpoint + R"(","error":"Timeout reached","type":"check","ping":6000})");

    const std::string closed = TcpListener().endpoint;
    EXPECT_EQ(Check(closed, AddressType::IpPort).error, "ECONNREFUSED");
    for (const char* address : {"127.0.0.1", "127.0.0.1:x", "127.0.0.1:70000", "host:1"})
        EXPECT_THAT(Check(address, AddressType::IpPort).error, Optional(StartsWith("Invalid"))) << address;
}

TEST_F(Probes, PingAnswersWhereTheSystemAllowsIt) {
    const int icmp = socket(AF_INET, SOCK_DGRAM, IPPROTO_ICMP);
    close(icmp);
    for (const auto& report :
         {Check("localhost", AddressType::HostName), Check("127.0.0.1", AddressType::Ip)}) {
        EXPECT_EQ(report.type, "ping");
        EXPECT_EQ(report.error.has_value(), icmp < 0);
        EXPECT_EQ(report.ping, icmp < 0 ? -1 : 0);
    }
    EXPECT_THAT(Check("", AddressType::HostName).error, Optional(StartsWith("Unable to resolve hostname ")));
}

TEST_F(Probes, EndpointReportsItsStatusAndOnlyATestResultOfModestSize) {
    const std::string result = R"({"result":1,"timeSpent":2})";
    Engine::LoopbackServer server;
    server.Get(".*", [&](const httplib::Request& request, httplib::Response& response) {
        response.status = request.path == "/missing" ? 404 : 200;
        response.body = request.path == "/other" ? "{}" : result;
        if (request.path == "/huge") response.body.insert(0, 100'000, ' ');
    });
    const std::string url = server.Start();
    const Engine::CurlHttp curl;

    EXPECT_EQ(Check(url + "/test", AddressType::Endpoint).response, result);
    for (const char* path : {"/other", "/huge", "/api/cards"}) {
        const auto report = Check(url + path, AddressType::Endpoint);
        EXPECT_EQ(
            std::tie(report.code, report.error, report.response), std::tuple(200, std::nullopt, std::nullopt))
            << path;
    }
    const auto missing = Check(url + "/missing", AddressType::Endpoint);
    EXPECT_EQ(std::tie(missing.code, missing.error), std::tuple(404, "HTTP status 404"));
    EXPECT_TRUE(Check("file:///etc/passwd", AddressType::Endpoint).error);
}

class Monitoring : public Test, public Phone {};

TEST_F(Monitoring, ProbesTheBackendsListInBatchesUntilTheUserDisablesIt) {
    const std::string answer =
        R"({"config":{"enabled":true,"period":100,"queryCooldown":1,"queryLimit":2,"queryTimeout":5,)"
        R"("apps":[{"endpoints":["https://s/1","https://s/2","https://s/3"]},{"endpoints":["https://s/4"],"ips":["https://s/1"]}]}})";
    http.script = [&](const Engine::HttpRequest& request) {
        const bool isScripted =
            request.url.starts_with("https://s/") || request.url.find("/domains") != std::string::npos;
        return isScripted ? Fault::Reply(200, answer) : Fault();
    };
    LaunchWithKit();
    stage->clock().scale(0); // monitoring runs on real time
    Pass(290, 1);
    EXPECT_THAT(BodiesOf("/monitoring"), IsEmpty());
    Pass(130, 1);
    EXPECT_THAT(
        BodiesOf("/monitoring"),
        AllOf(SizeIs(2), Each(HasSubstr(R"("error":null,"type":"check","ping":0,"code":200}]}}})"))));
    for (const char* service : {"s/1", "s/2", "s/3", "s/4"})
        EXPECT_THAT(BodiesOf(service), SizeIs(1)) << service;

    QuendryKitStartUp::Instance()->serviceMonitor.SetDisabledByUser(true);
    Pass(300, 1);
    EXPECT_THAT(BodiesOf("/monitoring"), SizeIs(2));
}

TEST_F(Monitoring, StaysOffWhenTheBackendDisablesIt) {
    LaunchWithKit();
    ServiceMonitor& monitor = QuendryKitStartUp::Instance()->serviceMonitor;
    monitor.Run();
    EXPECT_FALSE(monitor.IsRunning());
    EXPECT_THAT(log.texts(Engine::LogLevel::Error), HasSubstr("but is disabled by server."));
}

} // namespace
} // namespace QuendryKit::Infrastructure::ServiceMonitoring
