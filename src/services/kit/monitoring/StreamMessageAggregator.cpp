#include "services/kit/monitoring/StreamMessageAggregator.h"

#include <cstdint>
#include <stdexcept>
#include <utility>

namespace QuendryKit::TcpWrappers {
namespace {

constexpr std::size_t LengthBytes = 4;

} // namespace

std::string StreamMessageAggregator::Pack(std::string_view payload) {
    std::string frame;
    for (const int shift : {24, 16, 8, 0}) frame += static_cast<char>(payload.size() >> shift);
    return frame += payload;
}

void StreamMessageAggregator::Offer(std::string_view bytes) {
    received.erase(0, std::exchange(readPosition, 0));
    received += bytes;
}

std::optional<std::string> StreamMessageAggregator::Next() {
    const std::string_view unread = std::string_view(received).substr(readPosition);
    if (unread.size() < LengthBytes) return std::nullopt;

    std::uint32_t length = 0; // a negative one reads as too large
    for (const unsigned char byte : unread.substr(0, LengthBytes)) length = length << 8 | byte;
    if (length > MaxMessageBytes)
        throw std::runtime_error(
            "Invalid message length " + std::to_string(static_cast<std::int32_t>(length)));
    if (unread.size() < LengthBytes + length) return std::nullopt;

    readPosition += LengthBytes + length;
    return std::string(unread.substr(LengthBytes, length));
}

} // namespace QuendryKit::TcpWrappers
