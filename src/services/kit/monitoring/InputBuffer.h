#pragma once

#include "services/kit/monitoring/Buffer.h"

namespace QuendryKit::TcpWrappers {

/// Reads the bytes from its offset up to a limit.
class InputBuffer final : public Buffer {
public:
    InputBuffer(SignedBytes array, int start, int end);
    /// Reads the whole array.
    explicit InputBuffer(SignedBytes array);

    void SetLimit(int v);
    void SetOffset(std::int64_t v);
    void Skip(int count) { SetOffset(std::int64_t{offset} + count); }
    int RemainingCount() const { return limit - offset; }
    bool IsReadable() const { return offset < limit; }

    /// Throws unless that many bytes remain. So do the reads below, which then leave the offset as it was.
    void EnsureReadable(int count) const;
    SignedBytes Read(int count);
    std::int8_t ReadByte();
    std::int32_t ReadInt();

private:
    int limit = 0;
};

} // namespace QuendryKit::TcpWrappers
