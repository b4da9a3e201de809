#pragma once

#include "services/kit/monitoring/BinaryUtils.h"

namespace QuendryKit::TcpWrappers {

/// A byte array, which is never empty, and a position in it. Arguments that leave the array throw a
/// std::invalid_argument, here and in the derived classes.
class Buffer {
public:
    const SignedBytes& GetBuffer() const { return bytes; }
    int GetOffset() const { return offset; }

protected:
    Buffer(SignedBytes array, int start);

    int Length() const { return static_cast<int>(bytes.size()); }

    SignedBytes bytes;
    int offset;
};

} // namespace QuendryKit::TcpWrappers
