#pragma once

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>
#include <string>

namespace Messages {

/// The message as JSON, for logs: without the fields that hold their defaults, 64-bit numbers as texts, bytes
/// in base64, enumerations by name.
std::string ToText(const google::protobuf::Message& message);

/// One field's value alone, default or not: as above, but without quotation marks around it. An absent
/// message gives an empty text.
std::string ToText(const google::protobuf::Message& message, const google::protobuf::FieldDescriptor& field);

} // namespace Messages
