#pragma once

#include <google/protobuf/message.h>
#include <string>

/// Formats messages for logs. Tokens are omitted, and so are bytes, which may hold an encoded message with a
/// token.
namespace GameCore::Tools {

namespace ProtoUtil {
/// A line for the message and one for each field, by number.
std::string ToDebugString(const google::protobuf::Message& message);
} // namespace ProtoUtil

namespace Extensions {
/// All fields on one line, in the order of their declaration.
std::string DebugProtobufMsg(const google::protobuf::Message& message);
} // namespace Extensions

} // namespace GameCore::Tools
