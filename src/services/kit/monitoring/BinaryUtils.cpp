/*
 * Reads and writes 32-bit integers in byte arrays, and converts between signed and unsigned bytes
 * with their bits unchanged.
 */
#include "services/kit/monitoring/BinaryUtils.h"

namespace QuendryKit::TcpWrappers::BinaryUtils {

std::int32_t ReadInt(const SignedBytes& bytes, int offset) {
    std::uint32_t value = 0;
    // The cast stops a negative byte from filling the higher bits with ones: 0, 0, 1, -128 gives
    // 256 + 128 = 384.
    for (int i = 0; i < INT_SIZE; ++i) value = value << 8 | static_cast<std::uint8_t>(bytes.at(offset + i));
    return static_cast<std::int32_t>(value);
}

void WriteInt(SignedBytes& bytes, int offset, std::int32_t value) {
    // Goes from the last byte to the first, since each shift exposes the next higher byte.
    for (int i = INT_SIZE - 1; i >= 0; --i, value >>= 8)
        bytes.at(offset + i) = static_cast<std::int8_t>(value);
}

UnsignedBytes ToUnsignedBytes(const SignedBytes& bytes) { return {bytes.begin(), bytes.end()}; }

SignedBytes ToSignedBytes(const UnsignedBytes& bytes) { return {bytes.begin(), bytes.end()}; }

} // namespace QuendryKit::TcpWrappers::BinaryUtils
