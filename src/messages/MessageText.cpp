/*
 * Writes messages as JSON on one line. ToText walks the set fields, FieldText adds the brackets of
 * lists and maps, and ValueText writes each value by its type, calling ToText again for a nested
 * message. The field's descriptor goes along, because a Value alone doesn't tell an enumeration
 * from a number or bytes from a text.
 */
#include "messages/MessageText.h"

#include "engine/core/Json.h"
#include "messages/Fields.h"

#include <charconv>
#include <cmath>

namespace Messages {
namespace {

// With `replace`, invalid UTF-8 becomes replacement characters, where dump would otherwise throw.
std::string Quoted(const std::string& text) {
    return Engine::Json(text).dump(-1, ' ', false, Engine::Json::error_handler_t::replace);
}

// Each three bytes form a group of 24 bits and give four digits. Missing bytes count as zeros, and
// their digits become '=': the single byte "M" first gives "TQAA", then "TQ==".
std::string Base64(const std::string& bytes) {
    constexpr char digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        std::uint32_t group = 0;
        // Without the cast, a byte from 0x80 up could be negative and overwrite the bits before
        // it.
        for (std::size_t n = i; n < i + 3; ++n)
            group = group << 8 | (n < bytes.size() ? static_cast<unsigned char>(bytes[n]) : 0u);
        for (int shift = 18; shift >= 0; shift -= 6) text += digits[group >> shift & 63];
        if (i + 2 >= bytes.size()) text.back() = '=';
        if (i + 1 >= bytes.size()) text[text.size() - 2] = '=';
    }
    return text;
}

// JSON has no numbers for NaN and the infinities, so they become texts. to_chars writes the
// shortest digits that read back as the same value of this type: a float 0.1 gives 0.1, without
// the digits that widening to double would add. The longest double takes 24 characters.
template <class Float>
std::string FloatText(Float number) {
    if (std::isnan(number)) return "\"NaN\"";
    if (std::isinf(number)) return number > 0 ? "\"Infinity\"" : "\"-Infinity\"";
    char text[32];
    return {text, std::to_chars(text, std::end(text), number).ptr};
}

/// Writes the values of one field.
struct ValueText {
    const FieldDescriptor& field;

    // A number that the enumeration doesn't name is written as a plain number.
    std::string operator()(std::int64_t number) const {
        if (const auto* type = field.enum_type())
            if (const auto* value = type->FindValueByNumber(static_cast<int>(number)))
                return Quoted(value->name());
        return Integer(number, FieldDescriptor::CPPTYPE_INT64);
    }
    std::string operator()(std::uint64_t number) const {
        return Integer(number, FieldDescriptor::CPPTYPE_UINT64);
    }
    std::string operator()(float number) const { return FloatText(number); }
    std::string operator()(double number) const { return FloatText(number); }
    std::string operator()(bool flag) const { return flag ? "true" : "false"; }
    std::string operator()(const std::string& text) const {
        return field.type() == FieldDescriptor::TYPE_BYTES ? '"' + Base64(text) + '"' : Quoted(text);
    }
    std::string operator()(const Message* message) const { return ToText(*message); }

private:
    /// JSON parsers may read numbers as doubles, which can't hold 64 bits.
    template <class Number>
    std::string Integer(Number number, FieldDescriptor::CppType longType) const {
        const std::string text = std::to_string(number);
        // The field's own type decides, as the Value is 64 bits wide in any case: 5 is written as
        // 5 from an int32 field and as "5" from an int64 field.
        return field.cpp_type() == longType ? '"' + text + '"' : text;
    }
};

std::string FieldText(const Message& message, const FieldDescriptor& field) {
    if (!field.is_repeated()) return std::visit(ValueText{field}, Get(message, field));
    std::string text;
    if (IsMap(field)) {
        // The values need the descriptor of the entry's value, since `field` describes the entry
        // as a whole.
        const ValueText valueText{*field.message_type()->FindFieldByNumber(2)};
        for (int i = 0; const std::int64_t key : Keys(message, field)) {
            // JSON wants texts as keys, so int32 keys are quoted too: { "7": 1, "9": 2 }.
            text.append(i ? ", \"" : "\"").append(std::to_string(key)).append("\": ");
            text += std::visit(valueText, GetMapped(message, field, i++));
        }
        return text.empty() ? "{ }" : "{ " + text + " }";
    }
    for (int i = 0, size = message.GetReflection()->FieldSize(message, &field); i < size; ++i)
        text.append(i ? ", " : "").append(std::visit(ValueText{field}, Get(message, field, i)));
    return text.empty() ? "[ ]" : "[ " + text + " ]";
}

} // namespace

std::string ToText(const Message& message) {
    std::string text;
    for (const FieldDescriptor* field : SetFields(message)) {
        text.append(text.empty() ? "\"" : ", \"").append(field->name()).append("\": ");
        text += FieldText(message, *field);
    }
    return text.empty() ? "{ }" : "{ " + text + " }";
}

std::string ToText(const Message& message, const FieldDescriptor& field) {
    if (field.has_presence() && !message.GetReflection()->HasField(message, &field)) return "";
    // Returned as it is, because cutting the quotation marks off the JSON text would leave its
    // escapes in.
    if (field.type() == FieldDescriptor::TYPE_STRING && !field.is_repeated())
        return message.GetReflection()->GetString(message, &field);
    const std::string text = FieldText(message, field);
    // Unwraps 64-bit numbers, enumeration names, base64 and NaN: "42" with its marks has four
    // characters, of which the middle two stay. Lists, maps and messages start with a bracket and
    // pass unchanged.
    return text.starts_with('"') ? text.substr(1, text.size() - 2) : text;
}

} // namespace Messages
