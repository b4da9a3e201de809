#pragma once

#include "services/kit/monitoring/Buffer.h"

namespace QuendryKit::TcpWrappers {

/// Grows as it is written to. Its offset is the number of bytes written.
class OutputBuffer final : public Buffer {
public:
    static constexpr int DEFAULT_INITIAL_SIZE = 32;

    explicit OutputBuffer(int initialSize = DEFAULT_INITIAL_SIZE);

    void Write(const SignedBytes& from) { Write(from, 0, static_cast<int>(from.size())); }
    void Write(const SignedBytes& from, int start, int count);
    /// Writes the low 8 bits.
    OutputBuffer& WriteByte(int value);
    OutputBuffer& WriteInt(std::int32_t value);

    /// The written bytes alone.
    SignedBytes TrimmedBuffer() const { return {bytes.begin(), bytes.begin() + offset}; }

private:
    void EnsureWritable(int count);
};

} // namespace QuendryKit::TcpWrappers
