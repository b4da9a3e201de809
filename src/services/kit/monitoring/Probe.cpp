#include "services/kit/monitoring/Probe.h"

#include "engine/net/Http.h"
#include "services/common/JsonRecords.h"
#include "services/kit/QuendryKitConfig.h"
#include "services/kit/monitoring/Socket.h"
#include "services/kit/monitoring/StreamMessageAggregator.h"

namespace QuendryKit::Infrastructure::ServiceMonitoring {
namespace {

using TcpWrappers::InputBuffer;
using TcpWrappers::SignedBytes;
using TcpWrappers::StreamMessageAggregator;
using TcpWrappers::UnsignedBytes;
namespace BinaryUtils = TcpWrappers::BinaryUtils;

constexpr std::size_t MaxEndpointBodyBytes = 64 * 1024;

void ThrowIfOver(const GameCore::Deadline& limit, const char* error) {
    if (limit.finished()) throw std::runtime_error(error);
}

} // namespace

Probe::Probe(const AddressData& service, int maxSeconds)
    : isPing(service.addressType == AddressType::HostName || service.addressType == AddressType::Ip),
      timeLimit(maxSeconds),
      limit(maxSeconds), result{.name = service.Address, .type = isPing ? "ping" : "check"},
      work(RoutineFor(service.addressType)) {}

bool Probe::Poll() {
    try {
        if (work.Resume()) return false;
    } catch (const std::exception& failure) {
        result.error = failure.what();
    }
    if (!isPing)
        result.ping = limit.elapsedMilliseconds();
    else if (result.error)
        result.ping = -1;
    return true;
}

Engine::Routine Probe::RoutineFor(AddressType type) {
    switch (type) {
    case AddressType::HostName:
        return PingHost();
    case AddressType::Endpoint:
        return PingEndpoint();
    case AddressType::Ip:
        return PingIpAddress(result.name);
    case AddressType::IpPort:
        return PingTcpIpPort();
    }
    throw std::logic_error(
        "There is no probe for the address type " + std::to_string(static_cast<int>(type)));
}

Engine::Routine Probe::PingHost() {
    std::future<std::string> address = ResolveHost(result.name);
    while (address.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        co_yield Engine::NextFrame{};

    limit = GameCore::Deadline(timeLimit); // the lookup doesn't count
    Engine::Routine ping = PingIpAddress(address.get());
    while (ping.Resume()) co_yield Engine::NextFrame{};
}

Engine::Routine Probe::PingIpAddress(std::string address) {
    Socket socket = Socket::Icmp(address);
    socket.Send(Socket::EchoRequest);
    do {
        ThrowIfOver(limit, "Timeout");
        co_yield Engine::NextFrame{};
    } while (socket.Receive().empty());
    result.ping = socket.roundTripMilliseconds();
}

Engine::Routine Probe::PingEndpoint() {
    Engine::HttpRequest request = Engine::HttpRequest::Get(result.name);
    request.timeoutSeconds = static_cast<float>(timeLimit);
    request.maxBodyBytes = result.name.find("api/cards") == std::string::npos ? MaxEndpointBodyBytes : 0;
    const auto transfer = Engine::Http::Current().Send(request);
    while (!transfer->Poll()) co_yield Engine::NextFrame{};

    const Engine::HttpResponse& response = transfer->response();
    const Engine::Json body = GameCore::JsonRecords::ParseObject(response.body);
    result.code = response.status;
    if (!response.error.empty()) result.error = response.error;
    if (body.contains("result") && body.contains("timeSpent")) result.response = response.body;
}

Engine::Routine Probe::PingTcpIpPort() {
    const std::string& constant = QuendryKitConfig::Get().serviceMonitoringConfig.EchoMagic;
    const SignedBytes magic(constant.begin(), constant.end());
    UnsignedBytes unsent =
        BinaryUtils::ToUnsignedBytes(StreamMessageAggregator::Pack(InputBuffer(magic)).TrimmedBuffer());
    Socket socket = Socket::Tcp(result.name);
    StreamMessageAggregator aggregator;
    for (;;) {
        if (!unsent.empty()) unsent.erase(unsent.begin(), unsent.begin() + socket.Send(unsent));
        if (const UnsignedBytes bytes = socket.Receive(); !bytes.empty())
            aggregator.Offer(InputBuffer(BinaryUtils::ToSignedBytes(bytes)));
        if (auto reply = aggregator.Next()) {
            if (reply->Read(reply->RemainingCount()) != magic) result.error = "invalid magic received";
            co_return;
        }
        ThrowIfOver(limit, "Timeout reached");
        co_yield Engine::NextFrame{};
    }
}

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
