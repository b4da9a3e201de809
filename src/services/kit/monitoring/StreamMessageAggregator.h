#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace QuendryKit::TcpWrappers {

/// Rebuilds messages from reads that may split them anywhere. On the stream each is a 4-byte big-endian
/// length and that many bytes.
class StreamMessageAggregator {
public:
    static constexpr std::size_t MaxMessageBytes = 64 * 1024;

    static std::string Pack(std::string_view payload);

    /// Copies the bytes.
    void Offer(std::string_view bytes);
    /// Removes and returns the oldest whole message. A length that is negative or too large breaks the stream
    /// for good: this then throws a std::runtime_error.
    std::optional<std::string> Next();

private:
    std::string received;
    std::size_t readPosition = 0;
};

} // namespace QuendryKit::TcpWrappers
