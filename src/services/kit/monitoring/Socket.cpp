#include "services/kit/monitoring/Socket.h"

#include "engine/core/text/ParseInteger.h"

#include <algorithm>
#include <arpa/inet.h>
#include <cerrno>
#include <cstring>
#include <linux/sockios.h>
#include <netdb.h>
#include <stdexcept>
#include <sys/ioctl.h>
#include <sys/time.h>
#include <thread>
#include <unistd.h>

namespace QuendryKit::Infrastructure::ServiceMonitoring {
namespace {

constexpr std::size_t ReceiveBufferBytes = 32'768;

std::string LookUp(const std::string& name) {
    addrinfo hints{};
    hints.ai_family = AF_INET;
    addrinfo* found = nullptr;
    if (const int error = getaddrinfo(name.c_str(), nullptr, &hints, &found))
        throw std::runtime_error(std::string("Unable to resolve hostname ") + gai_strerror(error));
    char address[INET_ADDRSTRLEN] = "";
    getnameinfo(found->ai_addr, found->ai_addrlen, address, sizeof address, nullptr, 0, NI_NUMERICHOST);
    freeaddrinfo(found);
    return address;
}

/// Returns the byte count of a send or receive, or 0 if it would have blocked. Throws for other errors.
std::size_t Transferred(ssize_t count) {
    if (count >= 0) return static_cast<std::size_t>(count);
    if (errno == EAGAIN || errno == EINTR) return 0;
    throw std::runtime_error(strerrorname_np(errno));
}

} // namespace

std::future<std::string> ResolveHost(std::string name) {
    std::packaged_task<std::string(const std::string&)> lookUp(LookUp);
    std::future<std::string> address = lookUp.get_future();
    std::thread(std::move(lookUp), std::move(name)).detach();
    return address;
}

Socket Socket::Tcp(const std::string& endpoint) {
    const std::size_t colon = endpoint.find(':');
    const auto port = Engine::ParseInteger<std::uint16_t>(endpoint.substr(colon + 1));
    if (colon == std::string::npos || !port) throw std::runtime_error("Invalid port in " + endpoint);
    return {SOCK_STREAM, IPPROTO_TCP, endpoint.substr(0, colon), *port};
}

Socket Socket::Icmp(const std::string& address) { return {SOCK_DGRAM, IPPROTO_ICMP, address, 0}; }

Socket::Socket(int type, int protocol, const std::string& address, std::uint16_t port) {
    sockaddr_in peer{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {}, .sin_zero = {}};
    if (inet_pton(AF_INET, address.c_str(), &peer.sin_addr) != 1)
        throw std::runtime_error("Invalid IPv4 address " + address);

    descriptor = socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, protocol);
    if (descriptor < 0) throw std::runtime_error(strerrorname_np(errno));
    timeval none{};
    ioctl(descriptor, SIOCGSTAMP, &none); // from now on the system stamps what arrives
    if (connect(descriptor, reinterpret_cast<const sockaddr*>(&peer), sizeof peer) == 0 ||
        errno == EINPROGRESS)
        return;
    const int error = errno;
    close(descriptor);
    throw std::runtime_error(strerrorname_np(error));
}

Socket::~Socket() { close(descriptor); }

std::size_t Socket::Send(std::span<const std::uint8_t> bytes) {
    sentAt = std::chrono::system_clock::now();
    return Transferred(send(descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL));
}

TcpWrappers::UnsignedBytes Socket::Receive() {
    TcpWrappers::UnsignedBytes bytes(ReceiveBufferBytes);
    bytes.resize(Transferred(recv(descriptor, bytes.data(), bytes.size(), 0)));
    return bytes;
}

std::int64_t Socket::roundTripMilliseconds() const {
    using namespace std::chrono;
    timeval arrival{};
    ioctl(descriptor, SIOCGSTAMP, &arrival);
    const auto arrivedAt = seconds(arrival.tv_sec) + microseconds(arrival.tv_usec);
    const auto taken = duration_cast<milliseconds>(arrivedAt - sentAt.time_since_epoch());
    return std::max<std::int64_t>(taken.count(), 0); // the clock may have been set back
}

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
