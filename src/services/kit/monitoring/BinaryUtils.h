#pragma once

#include <cstdint>
#include <vector>

namespace QuendryKit::TcpWrappers {

using SignedBytes = std::vector<std::int8_t>;
using UnsignedBytes = std::vector<std::uint8_t>;

inline constexpr int INT_SIZE = 4;

namespace BinaryUtils {

// The most significant byte comes first. An integer that reaches beyond the array throws a std::out_of_range.

std::int32_t ReadInt(const SignedBytes& bytes, int offset);
void WriteInt(SignedBytes& bytes, int offset, std::int32_t value);

UnsignedBytes ToUnsignedBytes(const SignedBytes& bytes);
SignedBytes ToSignedBytes(const UnsignedBytes& bytes);

} // namespace BinaryUtils
} // namespace QuendryKit::TcpWrappers
