/*
 * Prints the fields of a protobuf message for logs. Both public functions take the fields from the
 * message's descriptor and hand them to FieldTexts, which copies the message, lets HideTokens
 * change the copy, and formats each field of it. They differ in layout and in the order of the
 * fields.
 */
#include "tools/serialization/ProtoUtil.h"

#include "engine/core/text/Format.h"
#include "messages/Fields.h"
#include "messages/MessageText.h"

#include <algorithm>
#include <google/protobuf/descriptor.h>
#include <memory>
#include <string_view>
#include <vector>

namespace GameCore::Tools {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// Overwrites fields in place, so it must be given a copy.
void HideTokens(Message& message) {
    using Messages::MessageClass;
    Messages::ForEachMessage(message, MessageClass(message), [](Message& part, const MessageClass& itsClass) {
        const auto& [type, reflection] = itsClass;
        for (int i = 0; i < type.field_count(); i++) {
            const FieldDescriptor* field = type.field(i);
            // Names are compared exactly, case included, so a token in a field of another name has
            // to be added here.
            const bool isToken = field->name() == "token" || field->name() == "regToken";
            if (!isToken && field->type() != FieldDescriptor::TYPE_BYTES) continue;
            // A text that is set becomes "***", which still shows that there was a token.
            // SetString can't be used on repeated fields or numbers, so those are cleared, as are
            // bytes.
            const bool isText = field->type() == FieldDescriptor::TYPE_STRING && !field->is_repeated();
            if (isText && reflection.HasField(part, field)) {
                reflection.SetString(&part, field, "***");
            } else {
                reflection.ClearField(&part, field);
            }
        }
    });
}

/// `format` gets the number, the name and the value of each field.
std::string FieldTexts(
    const Message& message, const std::vector<const FieldDescriptor*>& fields, std::string_view format) {
    // New makes an empty message of the same dynamic type, which CopyFrom requires.
    const std::unique_ptr<Message> shown(message.New());
    shown->CopyFrom(message);
    HideTokens(*shown);
    std::string text;
    for (const FieldDescriptor* field : fields) {
        text += Engine::Format(format, field->number(), field->name(), Messages::ToText(*shown, *field));
    }
    return text;
}

std::vector<const FieldDescriptor*> DeclaredFields(const Message& message) {
    const auto& type = *message.GetDescriptor();
    std::vector<const FieldDescriptor*> fields;
    for (int i = 0; i < type.field_count(); i++) fields.push_back(type.field(i));
    return fields;
}

} // namespace

std::string ProtoUtil::ToDebugString(const Message& message) {
    auto fields = DeclaredFields(message);
    // The declaration order needn't follow the numbers: fields declared as 3, 1, 2 are printed as
    // 1, 2, 3.
    std::ranges::sort(fields, {}, &FieldDescriptor::number);
    return "Got " + message.GetDescriptor()->name() + "\n" +
        FieldTexts(message, fields, "Field {0} ({1}): {2}\n");
}

std::string Extensions::DebugProtobufMsg(const Message& message) {
    return FieldTexts(message, DeclaredFields(message), "Field {0}({1}): {2}; ");
}

} // namespace GameCore::Tools
