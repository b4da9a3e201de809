#pragma once

#include "services/kit/monitoring/BinaryUtils.h"

#include <array>
#include <chrono>
#include <cstdint>
#include <future>
#include <span>
#include <string>

namespace QuendryKit::Infrastructure::ServiceMonitoring {

/// Looks up a host's first IPv4 address on another thread. Dropping the future doesn't wait for it.
std::future<std::string> ResolveHost(std::string name);

/// An IPv4 socket that never blocks and raises no signal. A malformed address throws a std::runtime_error,
/// and so does a failure of the system, with the error's name as its message.
class Socket {
public:
    /// For an ICMP socket. The system fills in the identifier and the checksum.
    static constexpr std::array<std::uint8_t, 8> EchoRequest{8, 0, 0, 0, 0, 0, 0, 1};

    /// Starts to connect to an endpoint such as "127.0.0.1:7".
    static Socket Tcp(const std::string& endpoint);
    /// Needs no privileges, but the system may forbid it.
    static Socket Icmp(const std::string& address);

    ~Socket();
    Socket(const Socket&) = delete;
    Socket& operator=(const Socket&) = delete;

    /// Returns how many bytes were taken: none while the socket is still connecting.
    std::size_t Send(std::span<const std::uint8_t> bytes);
    /// Empty when nothing has arrived, or the peer has closed the connection.
    TcpWrappers::UnsignedBytes Receive();
    /// From the last `Send` to the arrival of the last datagram, however late that was received.
    std::int64_t roundTripMilliseconds() const;

private:
    Socket(int type, int protocol, const std::string& address, std::uint16_t port);

    int descriptor = -1;
    std::chrono::system_clock::time_point sentAt; ///< by the clock that stamps the arrivals
};

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
