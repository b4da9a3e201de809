/*
 * Compares, hashes and merges messages through reflection. Equality goes from a message to its
 * fields to their values, and from a value that is itself a message back to Equal; the hash takes
 * the same path. The two must agree: what Equal ignores, such as the sign of a zero or the order
 * of a map's entries, must not change the hash. Merge works on copies and changes its target in
 * the last step.
 */
#include "messages/Contents.h"

#include "messages/Fields.h"

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>

namespace Messages {
namespace {

// Both values must come from the same field, as std::get throws if b holds another type. The
// variant's own == would compare messages by address.
bool EqualValues(const Value& a, const Value& b) {
    const auto* message = std::get_if<const Message*>(&a);
    return message ? Equal(**message, *std::get<const Message*>(b)) : a == b;
}

// The caller has found equal sizes, so with unique keys it is enough to look up a's keys in b. For
// a = {1: x, 2: y} and b = {2: y, 1: x}, places is {2: 0, 1: 1}, so a's entry 0 meets b's entry 1.
bool EqualMaps(const Message& a, const Message& b, const FieldDescriptor& map) {
    std::map<std::int64_t, int> places;
    for (int i = 0; const std::int64_t key : Keys(b, map)) places.emplace(key, i++);
    for (int i = 0; const std::int64_t key : Keys(a, map)) {
        const auto place = places.find(key);
        if (place == places.end()) return false;
        if (!EqualValues(GetMapped(a, map, i++), GetMapped(b, map, place->second))) return false;
    }
    return true;
}

bool EqualFields(const Message& a, const Message& b, const FieldDescriptor& field) {
    const auto& reflection = *a.GetReflection();
    if (field.is_repeated()) {
        const int size = reflection.FieldSize(a, &field);
        if (size != reflection.FieldSize(b, &field)) return false;
        if (IsMap(field)) return EqualMaps(a, b, field);
        for (int i = 0; i < size; ++i)
            if (!EqualValues(Get(a, field, i), Get(b, field, i))) return false;
        return true;
    }
    // Get returns an empty message for an absent one, so the presence has to be compared on its
    // own.
    if (field.has_presence() && reflection.HasField(a, &field) != reflection.HasField(b, &field))
        return false;
    return EqualValues(Get(a, field), Get(b, field));
}

std::size_t HashValue(const Value& value) {
    const auto* message = std::get_if<const Message*>(&value);
    return message ? Hash(**message) : std::hash<Value>()(value);
}

std::size_t HashField(const Message& message, const FieldDescriptor& field) {
    if (!field.is_repeated()) return HashValue(Get(message, field));
    std::size_t hash = 0;
    if (IsMap(field)) {
        for (int i = 0; const std::int64_t key : Keys(message, field))
            hash += HashValue(key) * 31 ^ HashValue(GetMapped(message, field, i++)); // in any order
    } else {
        // Order counts in a list: element hashes 1 and 2 give 1 * 31 + 2 = 33, but 2 and 1 give
        // 63.
        for (int i = 0, size = message.GetReflection()->FieldSize(message, &field); i < size; ++i)
            hash = hash * 31 + HashValue(Get(message, field, i));
    }
    return hash;
}

} // namespace

bool Equal(const Message& a, const Message& b) {
    if (&a == &b) return true;
    if (a.GetDescriptor() != b.GetDescriptor()) return false;
    for (int i = 0; i < a.GetDescriptor()->field_count(); ++i)
        if (!EqualFields(a, b, *a.GetDescriptor()->field(i))) return false;
    return true;
}

std::size_t Hash(const Message& message) {
    std::size_t hash = 1;
    // Skipping defaults makes -0.0 hash like an unset field. The field's number keeps equal values
    // in different fields apart.
    for (const FieldDescriptor* field : SetFields(message))
        hash ^= HashField(message, *field) * 31 + static_cast<std::size_t>(field->number());
    return hash;
}

void Merge(Message& into, const Message& from) {
    const std::string& type = into.GetDescriptor()->full_name();
    if (into.GetDescriptor() != from.GetDescriptor())
        throw std::logic_error("Merging " + from.GetDescriptor()->full_name() + " into " + type);
    const std::unique_ptr<Message> merged(into.New()), added(from.New());
    merged->CopyFrom(into);
    added->CopyFrom(from);
    // The library takes -0.0 for a set value, so it would overwrite a 5 in the target.
    ClearNegativeZeros(*added);
    merged->MergeFrom(*added);
    // MergeFrom appends map entries without comparing keys, so a key from both sides now occurs
    // twice. Throwing here leaves `into` as it was.
    ForEachMessage(*merged, MessageClass(*merged), [&](Message& part, const MessageClass& itsClass) {
        for (int i = 0; i < itsClass.type.field_count(); ++i) {
            const FieldDescriptor& field = *itsClass.type.field(i);
            if (IsMap(field) && JoinRepeatedKeys(part, field))
                throw std::logic_error(
                    "Merging " + type + ": both hold the same key in " + field.full_name());
        }
    });
    into.GetReflection()->Swap(&into, merged.get());
}

} // namespace Messages
