/*
 * Reads and tidies messages of any class through protobuf's reflection, for the code that
 * compares, encodes and prints them. Get turns a field or list element into a Value, and Keys and
 * GetMapped do the same for the two halves of map entries, which share an index. SetFields and
 * ClearNegativeZeros rest on one test for negative zeros, so that they agree on what counts as a
 * default.
 */
#include "messages/Fields.h"

#include <algorithm>
#include <functional>
#include <map>

namespace Messages {
namespace {

// In a field without presence the library goes by the bits: it reports -0.0 as set, but not 0.0.
// As == finds both equal to 0, being set and equal to 0 singles out -0.0. Lists are left alone:
// HasField doesn't take them, and their elements need their places.
bool HoldsNegativeZero(const Message& message, const FieldDescriptor& field) {
    if (field.is_repeated()) return false;
    const auto& reflection = *message.GetReflection();
    if (field.cpp_type() == FieldDescriptor::CPPTYPE_FLOAT)
        return reflection.HasField(message, &field) && reflection.GetFloat(message, &field) == 0;
    if (field.cpp_type() == FieldDescriptor::CPPTYPE_DOUBLE)
        return reflection.HasField(message, &field) && reflection.GetDouble(message, &field) == 0;
    return false;
}

} // namespace

// A map is recognised by its form and the name of its entry type alone. A list of messages whose
// type name ends in "Entry" therefore needs an int32 or int64 key as field 1 and a value as field
// 2. The type is checked first because message_type() is null for other fields.
bool IsMap(const FieldDescriptor& field) {
    return field.is_repeated() && field.cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE &&
        field.message_type()->name().ends_with("Entry");
}

// The keys come in the order of the entries, so a key's position is also the index for GetMapped.
std::vector<std::int64_t> Keys(const Message& message, const FieldDescriptor& map) {
    const auto& reflection = *message.GetReflection();
    std::vector<std::int64_t> keys(static_cast<std::size_t>(reflection.FieldSize(message, &map)));
    // Without entries there is none to take the reflection from.
    if (keys.empty()) return keys;
    const auto& entryReflection = *reflection.GetRepeatedMessage(message, &map, 0).GetReflection();
    const FieldDescriptor* key = map.message_type()->FindFieldByNumber(1);
    const bool isShort = key->cpp_type() == FieldDescriptor::CPPTYPE_INT32;
    for (int i = 0; std::int64_t & k : keys) {
        const Message& entry = reflection.GetRepeatedMessage(message, &map, i++);
        k = isShort ? entryReflection.GetInt32(entry, key) : entryReflection.GetInt64(entry, key);
    }
    return keys;
}

// The index counts for lists only. A message is returned as a pointer into its parent, so it is
// valid only as long as the parent keeps it.
Value Get(const Message& message, const FieldDescriptor& field, int index) {
    using Reflection = google::protobuf::Reflection;
    const Reflection& reflection = *message.GetReflection();
    // Takes a pair of Reflection's methods, for a single field and for a list's element, and calls
    // the one that fits.
    const auto get = [&](auto single, auto element) {
        return field.is_repeated() ? (reflection.*element)(message, &field, index)
                                   : (reflection.*single)(message, &field);
    };
    switch (field.cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32:
        // The explicit type picks the variant's alternative, and its braces let the compiler
        // reject a narrowing conversion.
        return std::int64_t{get(&Reflection::GetInt32, &Reflection::GetRepeatedInt32)};
    case FieldDescriptor::CPPTYPE_INT64:
        return std::int64_t{get(&Reflection::GetInt64, &Reflection::GetRepeatedInt64)};
    case FieldDescriptor::CPPTYPE_UINT32:
        return std::uint64_t{get(&Reflection::GetUInt32, &Reflection::GetRepeatedUInt32)};
    case FieldDescriptor::CPPTYPE_UINT64:
        return std::uint64_t{get(&Reflection::GetUInt64, &Reflection::GetRepeatedUInt64)};
    case FieldDescriptor::CPPTYPE_ENUM:
        return std::int64_t{get(&Reflection::GetEnumValue, &Reflection::GetRepeatedEnumValue)};
    case FieldDescriptor::CPPTYPE_FLOAT:
        return get(&Reflection::GetFloat, &Reflection::GetRepeatedFloat);
    case FieldDescriptor::CPPTYPE_DOUBLE:
        return get(&Reflection::GetDouble, &Reflection::GetRepeatedDouble);
    case FieldDescriptor::CPPTYPE_BOOL:
        return get(&Reflection::GetBool, &Reflection::GetRepeatedBool);
    case FieldDescriptor::CPPTYPE_STRING:
        return get(&Reflection::GetString, &Reflection::GetRepeatedString);
    case FieldDescriptor::CPPTYPE_MESSAGE:
        break;
    }
    return field.is_repeated() ? &reflection.GetRepeatedMessage(message, &field, index)
                               : &reflection.GetMessage(message, &field);
}

Value GetMapped(const Message& message, const FieldDescriptor& map, int index) {
    return Get(
        message.GetReflection()->GetRepeatedMessage(message, &map, index),
        *map.message_type()->FindFieldByNumber(2));
}

std::vector<const FieldDescriptor*> SetFields(const Message& message) {
    std::vector<const FieldDescriptor*> fields;
    message.GetReflection()->ListFields(message, &fields);
    std::erase_if(fields, [&](const FieldDescriptor* field) { return HoldsNegativeZero(message, *field); });
    return fields;
}

void ClearNegativeZeros(Message& message) {
    ForEachMessage(message, MessageClass(message), [](Message& part, const MessageClass& itsClass) {
        const auto& [type, reflection] = itsClass;
        for (int i = 0; i < type.field_count(); ++i)
            if (HoldsNegativeZero(part, *type.field(i))) reflection.ClearField(&part, type.field(i));
    });
}

// Entries before `kept` have unique keys, and those from `kept` up to `read` are superseded. Keys
// 5, 3, 5 with values a, b, c: the third entry finds its key at place 0 and swaps with it, giving
// 5c, 3b, 5a. Then kept is 2 and read is 3, so the last entry is removed and 5c, 3b remain.
bool JoinRepeatedKeys(Message& message, const FieldDescriptor& map) {
    const std::vector<std::int64_t> keys = Keys(message, map);
    // Most maps arrive strictly sorted, which rules out duplicate keys.
    if (std::ranges::adjacent_find(keys, std::greater_equal()) == keys.end()) return false;

    const auto& reflection = *message.GetReflection();
    std::map<std::int64_t, int> places;
    int kept = 0, read = 0;
    for (const std::int64_t key : keys) {
        const auto [place, isNew] = places.emplace(key, kept);
        // Swaps reach no further than `read`, so the keys listed beforehand still match the
        // entries to come. A new key moves too, if superseded entries lie before it.
        if (place->second != read) reflection.SwapElements(&message, &map, place->second, read);
        if (isNew) ++kept;
        ++read;
    }
    for (int i = kept; i < read; ++i) reflection.RemoveLast(&message, &map);
    return kept < read;
}

} // namespace Messages
