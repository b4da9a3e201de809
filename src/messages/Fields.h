#pragma once

#include <cstdint>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>
#include <string>
#include <variant>
#include <vector>

/// Reflection helpers for messages of any class. Code that knows the class uses its accessors.
namespace Messages {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

/// Whether the field is a list of entries, each with a key.
bool IsMap(const FieldDescriptor& field);
std::vector<std::int64_t> Keys(const Message& message, const FieldDescriptor& map);

/// Numbers of all widths, an enumeration's too, are 64 bits wide; bytes are a text. An absent message is an
/// empty one.
using Value = std::variant<std::int64_t, std::uint64_t, float, double, bool, std::string, const Message*>;
/// The field's value, or the element of a list.
Value Get(const Message& message, const FieldDescriptor& field, int index = 0);
/// The value of a map's entry.
Value GetMapped(const Message& message, const FieldDescriptor& map, int index);

/// The fields that differ from their defaults, by number. A negative zero is a default like any zero,
/// although the library treats it as another value.
std::vector<const FieldDescriptor*> SetFields(const Message& message);
void ClearNegativeZeros(Message& message);

/// Keeps each key of a map at its first position, with its last value. Returns whether any key was repeated.
bool JoinRepeatedKeys(Message& message, const FieldDescriptor& map);

/// Cached reflection data: looking it up is slow, so a traversal does so once per list.
struct MessageClass {
    const google::protobuf::Descriptor& type;
    const google::protobuf::Reflection& reflection;
    explicit MessageClass(const Message& message)
        : type(*message.GetDescriptor()), reflection(*message.GetReflection()) {}
};

/// Calls `visit` with the message and all messages within it, the outer ones first.
template <class Visit>
void ForEachMessage(Message& message, const MessageClass& itsClass, const Visit& visit) {
    visit(message, itsClass);
    const auto& [type, reflection] = itsClass;
    for (int i = 0; i < type.field_count(); ++i) {
        const FieldDescriptor* field = type.field(i);
        if (field->cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE) continue;
        if (field->is_repeated()) {
            const int size = reflection.FieldSize(message, field);
            if (size == 0) continue;
            const MessageClass elementClass(reflection.GetRepeatedMessage(message, field, 0));
            for (int n = 0; n < size; ++n)
                ForEachMessage(*reflection.MutableRepeatedMessage(&message, field, n), elementClass, visit);
        } else if (reflection.HasField(message, field)) {
            Message& part = *reflection.MutableMessage(&message, field);
            ForEachMessage(part, MessageClass(part), visit);
        }
    }
}

} // namespace Messages
