#pragma once

#include <cstddef>
#include <google/protobuf/message.h>

/// Compares and merges messages of any class.
namespace Messages {

/// An absent message differs from an empty one, zero equals negative zero, NaN equals nothing, and the order
/// of a map's entries doesn't count.
bool Equal(const google::protobuf::Message& a, const google::protobuf::Message& b);
/// Equal messages have equal hashes.
std::size_t Hash(const google::protobuf::Message& message);

/// Overwrites what `from` holds other than defaults, merges messages and appends to lists. It also appends to
/// maps, where a key that is present in both is an error.
void Merge(google::protobuf::Message& into, const google::protobuf::Message& from);

} // namespace Messages
