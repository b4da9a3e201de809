#include "services/kit/monitoring/OutputBuffer.h"

#include "engine/core/text/Format.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace QuendryKit::TcpWrappers {

OutputBuffer::OutputBuffer(int initialSize) : Buffer(SignedBytes(std::max(initialSize, 0)), 0) {}

void OutputBuffer::Write(const SignedBytes& from, int start, int count) {
    const int length = static_cast<int>(from.size());
    if (start < 0 || count < 0 || count > length - start)
        throw std::invalid_argument(
            Engine::Format("offset={0}, count={1}, buffer len={2}", start, count, length));
    EnsureWritable(count);
    std::copy_n(from.begin() + start, count, bytes.begin() + std::exchange(offset, offset + count));
}

OutputBuffer& OutputBuffer::WriteByte(int value) {
    EnsureWritable(1);
    bytes[offset++] = static_cast<std::int8_t>(value);
    return *this;
}

OutputBuffer& OutputBuffer::WriteInt(std::int32_t value) {
    EnsureWritable(INT_SIZE);
    BinaryUtils::WriteInt(bytes, std::exchange(offset, offset + INT_SIZE), value);
    return *this;
}

void OutputBuffer::EnsureWritable(int count) {
    const std::size_t needed = static_cast<std::size_t>(offset) + count;
    if (bytes.size() < needed) bytes.resize(std::max(bytes.size() * 2, needed));
}

} // namespace QuendryKit::TcpWrappers
