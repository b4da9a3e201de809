#pragma once

#include <google/protobuf/message.h>
#include <string>
#include <string_view>

namespace Messages {

/// Parses the bytes into the message, dropping unknown fields. Invalid bytes throw a std::runtime_error and
/// leave the message unchanged.
void Parse(google::protobuf::Message& message, std::string_view bytes);

template <class SomeMessage>
SomeMessage Parse(std::string_view bytes) {
    SomeMessage message;
    Parse(message, bytes);
    return message;
}

std::string Encode(const google::protobuf::Message& message);

} // namespace Messages
