#pragma once

#include <google/protobuf/message.h>
#include <string>
#include <string_view>

namespace Messages {

/// Replaces the message by the one that the bytes hold, without the fields that its schema doesn't know.
/// Bytes that hold none throw a std::runtime_error and leave the message as it was.
void Parse(google::protobuf::Message& message, std::string_view bytes);

template <class SomeMessage>
SomeMessage Parse(std::string_view bytes) {
    SomeMessage message;
    Parse(message, bytes);
    return message;
}

std::string Encode(const google::protobuf::Message& message);

} // namespace Messages
