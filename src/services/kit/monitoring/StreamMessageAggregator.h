#pragma once

#include "services/kit/monitoring/InputBuffer.h"
#include "services/kit/monitoring/OutputBuffer.h"

#include <optional>

namespace QuendryKit::TcpWrappers {

/// Rebuilds messages from reads that may split them anywhere. On the stream each is a 4-byte big-endian
/// length and that many bytes.
class StreamMessageAggregator {
public:
    static constexpr int MaxMessageBytes = 64 * 1024;

    static OutputBuffer Pack(const InputBuffer& payload);

    /// Copies the bytes.
    void Offer(const InputBuffer& bytes);
    /// Removes and returns the oldest whole message. A length that is negative or too large breaks the stream
    /// for good: this then throws a std::runtime_error.
    std::optional<InputBuffer> Next();

private:
    InputBuffer received{SignedBytes(1), 0, 0};
};

} // namespace QuendryKit::TcpWrappers
