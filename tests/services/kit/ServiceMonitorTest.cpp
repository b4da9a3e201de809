/*
 * Tests service monitoring from the bytes up: message framing, the buffers beneath it, single
 * probes, and finally the monitor inside a launched application. The probe tests talk to real
 * sockets on the loopback interface, but move the time by hand, and drive a probe by calling Poll
 * until it returns true and its report can be read. The monitor tests replace the HTTP answers
 * with a script and count the request bodies sent to each address.
 */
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
using namespace TcpWrappers;

// Builds the expected wire form of a payload. The extra zero byte lets an empty payload through,
// as InputBuffer refuses an empty array; the limit, payload.size(), keeps that byte out of the
// frame.
std::string Frame(const std::string& payload) {
    SignedBytes array(payload.begin(), payload.end());
    array.push_back(0); // an array is never empty
    const InputBuffer input(array, 0, static_cast<int>(payload.size()));
    const SignedBytes frame = StreamMessageAggregator::Pack(input).TrimmedBuffer();
    return {frame.begin(), frame.end()};
}

void Offer(StreamMessageAggregator& aggregator, std::string_view read) {
    aggregator.Offer(InputBuffer({read.begin(), read.end()}));
}

// Returns nullopt while no whole message has arrived, which differs from an empty string, the
// result for a message without payload.
std::optional<std::string> Next(StreamMessageAggregator& aggregator) {
    std::optional<InputBuffer> message = aggregator.Next();
    if (!message) return std::nullopt;
    const SignedBytes bytes = message->Read(message->RemainingCount());
    return std::string(bytes.begin(), bytes.end());
}

TEST(Framing, SurvivesRandomSplits) {
    Engine::Random random(1);
    Lines messages;
    std::string stream;
    // Every third message is empty, because i % 3 is 0, so frames that consist of a length alone
    // are covered too.
    for (int i = 0; i < 300; ++i)
        stream += Frame(messages.emplace_back(i % 3 * random.Next(200), static_cast<char>(i)));

    StreamMessageAggregator aggregator;
    Lines received;
    for (std::size_t at = 0; at < stream.size();) {
        // Short reads cut through length prefixes, and long ones can hold several frames at once.
        // That is why the messages are drained in a loop after each read.
        const std::string read = stream.substr(at, random.Next(1, random.Next(2) == 0 ? 5 : 900));
        Offer(aggregator, read);
        at += read.size();
        while (const auto message = Next(aggregator)) received.push_back(*message);
    }
    EXPECT_EQ(received, messages);
}

TEST(Framing, HostileLengthsBreakTheStream) {
    // As big-endian integers these are -2, 2147483647 and 65537. The last is one more than the 64
    // * 1024 bytes accepted below, so the two cases pin the limit from both sides.
    for (const char* prefix : {"\xFF\xFF\xFF\xFE", "\x7F\xFF\xFF\xFF", "\x00\x01\x00\x01"}) {
        StreamMessageAggregator aggregator;
        // The explicit length is needed because the third prefix begins with a zero byte. Four
        // bytes are all that arrives, so the length must be refused without waiting for a payload.
        Offer(aggregator, {prefix, 4});
        EXPECT_THROW(aggregator.Next(), std::runtime_error);
    }
    StreamMessageAggregator aggregator;
    Offer(aggregator, Frame(std::string(64 * 1024, 'x')));
    EXPECT_THAT(Next(aggregator), Optional(SizeIs(64 * 1024)));
}

/// The message of the error that the call raises.
std::string ErrorOf(const std::function<void()>& call) {
    // Only invalid_argument is caught; another exception type leaves this function and fails the
    // test. The text "none" matches no expected message, so a call that doesn't throw fails as
    // well.
    try {
        call();
    } catch (const std::invalid_argument& error) {
        return error.what();
    }
    return "none";
}

TEST(Buffers, WriteAndReadBigEndianIntegers) {
    // A capacity of one byte forces the buffer to grow during the writes. WriteByte keeps the low
    // eight bits, so 0x1FF becomes 0xFF, and the last call takes two bytes from index 1, which are
    // 2 and 3.
    OutputBuffer out(1);
    out.WriteInt(16).WriteInt(-2).WriteByte(0x1FF).Write({1, 2, 3}, 1, 2);
    EXPECT_EQ(
        BinaryUtils::ToUnsignedBytes(out.TrimmedBuffer()),
        (UnsignedBytes{0, 0, 0, 16, 0xFF, 0xFF, 0xFF, 0xFE, 0xFF, 2, 3}));

    // The third argument is a limit, not a count: reading starts at 4, behind the first integer,
    // and ends at 11. The reads below take 4 + 1 + 0 + 2 = 7 bytes and so end exactly there.
    InputBuffer in(out.GetBuffer(), 4, out.GetOffset());
    EXPECT_EQ(in.ReadInt(), -2);
    EXPECT_EQ(in.ReadByte(), -1);
    EXPECT_EQ(in.Read(0), SignedBytes());
    EXPECT_EQ(in.Read(2), (SignedBytes{2, 3}));
    EXPECT_FALSE(in.IsReadable());

    OutputBuffer grown;
    grown.Write(SignedBytes(33));
    EXPECT_GE(grown.GetBuffer().size(), 64u);
}

TEST(Buffers, RefuseWhatLeavesTheArray) {
    // Offset 1 and limit 5 in an array of 6 leave four readable bytes, so Read(5) is one too many
    // although SetLimit(7) fails only for exceeding the array.
    InputBuffer in(SignedBytes(6), 1, 5);
    const std::string unreadable = "Reached end of buffer. Required to read: ";
    // The calls share one buffer, so a refused call must leave it unchanged: the later messages
    // still name offset 1 and limit 5, and four bytes remain at the end.
    const std::pair<std::function<void()>, std::string> faults[] = {
        {[] { InputBuffer(SignedBytes{}); }, "offset=0, buffer len=0"},
        {[] { OutputBuffer(0); }, "offset=0, buffer len=0"},
        {[] { InputBuffer(SignedBytes(2), 2, 2); }, "offset=2, buffer len=2"},
        {[&] { in.SetLimit(7); }, "new limit: 7, buf len: 6, offset: 1"},
        {[&] { in.SetLimit(0); }, "new limit: 0, buf len: 6, offset: 1"},
        {[&] { in.SetOffset(6); }, "new offset: 6, buf len: 6"},
        {[&] { in.Skip(-2); }, "new offset: -1, buf len: 6"},
        {[&] { in.Read(5); }, unreadable + "5, buffer offset: 1, limit: 5"},
        {[&] { in.Read(-1); }, unreadable + "-1, buffer offset: 1, limit: 5"},
        {[&] {
             OutputBuffer().Write({1, 2}, 1, 2);
         },
         "offset=1, count=2, buffer len=2"},
    };
    for (const auto& [call, message] : faults) EXPECT_EQ(ErrorOf(call), message);
    EXPECT_EQ(in.RemainingCount(), 4);
    // An integer at index 1 needs the bytes 1 to 4, but the last index is 3.
    EXPECT_THROW(BinaryUtils::ReadInt(SignedBytes(4), 1), std::out_of_range);
}

/// Listens on a free loopback port until it is destroyed.
class TcpListener {
public:
    // Port 0 lets the system choose a free port, and getsockname then reads the choice back, in
    // network byte order, into the address.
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
        // The order matters in this single thread. The first Poll starts the connection, as accept
        // would otherwise block for good; the second lets the probe send its frame before recv
        // waits for it.
        probe.Poll();
        const int peer = accept(listening, nullptr, nullptr);
        probe.Poll();
        // A length prefix of 4 bytes and a magic of 16. MSG_WAITALL makes recv wait until all 20
        // are there.
        std::string frame(20, '\0');
        recv(peer, frame.data(), frame.size(), MSG_WAITALL);
        for (const char byte : reply) {
            // Polling between the bytes makes the probe meet a reply that is still incomplete.
            probe.Poll();
            // If the probe has closed its end, MSG_NOSIGNAL turns the send into an error instead
            // of a signal that would end the test process.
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
    // Leaves the time alone, so a probe that depends on its timeout needs the time advanced
    // beforehand, or this loop doesn't end.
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
    const std::string echo = Frame(kit.config.serviceMonitoringConfig.EchoMagic);
    // The wrong magic has the right length and differs only in its content; the empty one is a
    // valid frame with nothing to compare.
    const std::pair<std::string, Events::Text> replies[] = {
        {echo, std::nullopt},
        {Frame("0123456789abcdeX"), "invalid magic received"},
        {Frame(""), "invalid magic received"},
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
    // Six seconds exceed the timeout of 5. The ping of 6000 is the time that really passed in
    // milliseconds, not the timeout. No poll comes between the closing of the peer and this step.
    time.Advance(6);
    EXPECT_EQ(
        JsonRecords::Encode(Finish(probe)),
        R"({"name":")" + server.endpoint + R"(","error":"Timeout reached","type":"check","ping":6000})");

    // The temporary listener is destroyed at the end of this statement, which leaves an address
    // whose port nobody listens on.
    const std::string closed = TcpListener().endpoint;
    EXPECT_EQ(Check(closed, AddressType::IpPort).error, "ECONNREFUSED");
    // In turn: no port, a port that isn't a number, a port above 65535, and a name where an IP
    // address is required.
    for (const char* address : {"127.0.0.1", "127.0.0.1:x", "127.0.0.1:70000", "host:1"})
        EXPECT_THAT(Check(address, AddressType::IpPort).error, Optional(StartsWith("Invalid"))) << address;
}

TEST_F(Probes, PingAnswersWhereTheSystemAllowsIt) {
    // Whether a process may open such a socket depends on system settings. The descriptor is
    // closed at once, and only its sign is used later, to choose between the two expected
    // outcomes.
    const int icmp = socket(AF_INET, SOCK_DGRAM, IPPROTO_ICMP);
    close(icmp);
    for (const auto& service :
         {AddressData("localhost", AddressType::HostName), AddressData("127.0.0.1", AddressType::Ip)}) {
        Probe probe(service, 5);
        while (!probe.Poll()) time.Advance(1); // the time until the next frame isn't the network's
        EXPECT_EQ(probe.report().type, "ping");
        EXPECT_EQ(probe.report().error.has_value(), icmp < 0);
        if (icmp < 0) {
            EXPECT_EQ(probe.report().ping, -1);
        } else {
            // Each unfinished poll is followed by a step of a whole second, so a ping under 1000
            // means that none of these steps was counted.
            EXPECT_LT(probe.report().ping, 1000);
        }
    }
    EXPECT_THAT(Check("", AddressType::HostName).error, Optional(StartsWith("Unable to resolve hostname ")));
}

TEST_F(Probes, EndpointReportsItsStatusAndOnlyATestResultOfModestSize) {
    const std::string result = R"({"result":1,"timeSpent":2})";
    Engine::LoopbackServer server;
    server.Get(".*", [&](const httplib::Request& request, httplib::Response& response) {
        response.status = request.path == "/missing" ? 404 : 200;
        response.body = request.path == "/other" ? "{}" : result;
        // Leading spaces keep the JSON valid, so only its size can be the reason to leave it out
        // of the report.
        if (request.path == "/huge") response.body.insert(0, 100'000, ' ');
    });
    const std::string url = server.Start();
    const Engine::CurlHttp curl;

    EXPECT_EQ(Check(url + "/test", AddressType::Endpoint).response, result);
    // The first body lacks the fields of a test result, the second is too large, and the third
    // equals that of /test, so only its path sets it apart. All three still count as reachable,
    // with code 200 and no error.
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

class Monitoring : public Test, public Phone {
protected:
    /// The kit's backend sends this configuration, and every service answers with it.
    void Serve(const std::string& monitoring) {
        // The lambda owns the finished answer, because requests arrive after this call has
        // returned.
        http.script = [answer = R"({"config":)" + monitoring + "}"](const Engine::HttpRequest& request) {
            const bool isScripted =
                request.url.starts_with("https://s/") || request.url.find("/domains") != std::string::npos;
            return isScripted ? Fault::Reply(200, answer) : Fault();
        };
    }
};

TEST_F(Monitoring, ProbesTheBackendsListInBatchesUntilTheUserDisablesIt) {
    // The address s/1 is listed twice, as an endpoint and as an IP, but is probed once. That
    // leaves four services, which a query limit of 2 splits into two reports.
    Serve(
        R"({"enabled":true,"period":100,"queryCooldown":1,"queryLimit":2,"queryTimeout":5,)"
        R"("apps":[{"endpoints":["https://s/1","https://s/2","https://s/3"]},{"endpoints":["https://s/4"],"ips":["https://s/1"]}]})");
    LaunchWithKit();
    stage->clock().scale(0); // monitoring runs on real time
    Pass(290, 1);
    EXPECT_THAT(BodiesOf("/monitoring"), IsEmpty());
    Pass(130, 1);
    // The expected text includes the end of the array, so it matches the last service of each
    // report.
    EXPECT_THAT(
        BodiesOf("/monitoring"),
        AllOf(SizeIs(2), Each(HasSubstr(R"("error":null,"type":"check","ping":0,"code":200}]}}})"))));
    for (const char* service : {"s/1", "s/2", "s/3", "s/4"})
        EXPECT_THAT(BodiesOf(service), SizeIs(1)) << service;

    QuendryKitStartUp::Instance()->serviceMonitor.SetDisabledByUser(true);
    // This spans three periods of 100, in which further reports would appear if the monitor were
    // still running.
    Pass(300, 1);
    EXPECT_THAT(BodiesOf("/monitoring"), SizeIs(2));
}

TEST_F(Monitoring, ReportsEveryTenMinutesWithoutAPeriod) {
    Serve(R"({"enabled":true,"apps":[{"endpoints":["https://s/1"]}]})");
    LaunchWithKit();
    // One report by 850 and a second by 950, ten minutes apart, put the first between 250 and 350.
    Pass(850, 1);
    EXPECT_THAT(BodiesOf("/monitoring"), SizeIs(1));
    Pass(100, 1);
    EXPECT_THAT(BodiesOf("/monitoring"), SizeIs(2));
}

TEST_F(Monitoring, StaysOffWhenTheBackendDisablesIt) {
    LaunchWithKit();
    ServiceMonitor& monitor = QuendryKitStartUp::Instance()->serviceMonitor;
    // Serve wasn't called, so no configuration enables monitoring. Run then logs an error and
    // leaves the monitor stopped.
    monitor.Run();
    EXPECT_FALSE(monitor.IsRunning());
    EXPECT_THAT(log.texts(Engine::LogLevel::Error), HasSubstr("but is disabled by server."));
}

} // namespace
} // namespace QuendryKit::Infrastructure::ServiceMonitoring
