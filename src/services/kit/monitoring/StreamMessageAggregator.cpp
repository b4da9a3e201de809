#include "services/kit/monitoring/StreamMessageAggregator.h"

#include <stdexcept>

namespace QuendryKit::TcpWrappers {
namespace {

void Append(OutputBuffer& to, const InputBuffer& from) {
    to.Write(from.GetBuffer(), from.GetOffset(), from.RemainingCount());
}

} // namespace

OutputBuffer StreamMessageAggregator::Pack(const InputBuffer& payload) {
    OutputBuffer frame(payload.RemainingCount() + INT_SIZE);
    frame.WriteInt(payload.RemainingCount());
    Append(frame, payload);
    return frame;
}

void StreamMessageAggregator::Offer(const InputBuffer& bytes) {
    if (!bytes.IsReadable()) return;
    OutputBuffer joined(received.RemainingCount() + bytes.RemainingCount());
    Append(joined, received);
    Append(joined, bytes);
    received = InputBuffer(joined.TrimmedBuffer());
}

std::optional<InputBuffer> StreamMessageAggregator::Next() {
    if (received.RemainingCount() < INT_SIZE) return std::nullopt;
    const int length = BinaryUtils::ReadInt(received.GetBuffer(), received.GetOffset());
    if (length < 0 || length > MaxMessageBytes)
        throw std::runtime_error("Invalid message length " + std::to_string(length));
    if (received.RemainingCount() < INT_SIZE + length) return std::nullopt;

    InputBuffer message(received.Read(INT_SIZE + length));
    message.Skip(INT_SIZE);
    return message;
}

} // namespace QuendryKit::TcpWrappers
