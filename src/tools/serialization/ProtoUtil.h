#pragma once

#include <google/protobuf/message.h>
#include <string>

/// Texts of messages for logs. Tokens stay out of them, since they log their owner in; so do bytes, which may
/// be an encoded message with a token.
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
