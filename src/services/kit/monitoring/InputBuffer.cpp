#include "services/kit/monitoring/InputBuffer.h"

#include "engine/core/text/Format.h"

#include <stdexcept>
#include <utility>

namespace QuendryKit::TcpWrappers {

using Engine::Format;

InputBuffer::InputBuffer(SignedBytes array, int start, int end) : Buffer(std::move(array), start) {
    SetLimit(end);
}

InputBuffer::InputBuffer(SignedBytes array) : Buffer(std::move(array), 0), limit(Length()) {}

void InputBuffer::SetLimit(int v) {
    if (v < offset || v > Length())
        throw std::invalid_argument(Format("new limit: {0}, buf len: {1}, offset: {2}", v, Length(), offset));
    limit = v;
}

void InputBuffer::SetOffset(std::int64_t v) {
    if (v < 0 || v > limit) throw std::invalid_argument(Format("new offset: {0}, buf len: {1}", v, Length()));
    offset = static_cast<int>(v);
}

void InputBuffer::EnsureReadable(int count) const {
    if (count < 0 || count > RemainingCount())
        throw std::invalid_argument(Format(
            "Reached end of buffer. Required to read: {0}, buffer offset: {1}, limit: {2}",
            count,
            offset,
            limit));
}

SignedBytes InputBuffer::Read(int count) {
    EnsureReadable(count);
    const auto start = bytes.begin() + std::exchange(offset, offset + count);
    return {start, start + count};
}

std::int8_t InputBuffer::ReadByte() {
    EnsureReadable(1);
    return bytes[offset++];
}

std::int32_t InputBuffer::ReadInt() {
    EnsureReadable(INT_SIZE);
    return BinaryUtils::ReadInt(bytes, std::exchange(offset, offset + INT_SIZE));
}

} // namespace QuendryKit::TcpWrappers
