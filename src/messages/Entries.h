#pragma once

#include <google/protobuf/message.h>
#include <google/protobuf/repeated_ptr_field.h>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

/// A map field is a list of entries, with unique keys in insertion order:
///
///     if (const auto* item = Messages::Find(config.items(), itemId)) Craft(item->value());
///     Messages::Add(*update.mutable_data(), stateIndex, bytes);
namespace Messages {

template <class Entry>
using Entries = google::protobuf::RepeatedPtrField<Entry>;
template <class Entry>
using KeyOf = std::remove_cvref_t<decltype(std::declval<const Entry&>().key())>;
template <class Entry>
using ValueOf = std::remove_cvref_t<decltype(std::declval<const Entry&>().value())>;

/// The key's entry, or null.
template <class Entry>
const Entry* Find(const Entries<Entry>& entries, const KeyOf<Entry>& key) {
    for (const Entry& entry : entries)
        if (entry.key() == key) return &entry;
    return nullptr;
}
template <class Entry>
Entry* Find(Entries<Entry>& entries, const KeyOf<Entry>& key) {
    return const_cast<Entry*>(Find(std::as_const(entries), key));
}

/// For Add and Set.
template <class Entry>
Entry& Fill(Entry& entry, const KeyOf<Entry>& key, ValueOf<Entry> value) {
    entry.set_key(key);
    if constexpr (std::is_base_of_v<google::protobuf::Message, ValueOf<Entry>>)
        *entry.mutable_value() = std::move(value);
    else
        entry.set_value(std::move(value));
    return entry;
}

/// Appends an entry. A key that is present is an error.
template <class Entry>
Entry& Add(Entries<Entry>& entries, const KeyOf<Entry>& key, ValueOf<Entry> value) {
    if (Find(entries, key))
        throw std::logic_error(
            Entry::descriptor()->full_name() + ": the key " + std::to_string(key) + " is present");
    return Fill(*entries.Add(), key, std::move(value));
}

/// Overwrites the key's entry in place, or else appends one.
template <class Entry>
Entry& Set(Entries<Entry>& entries, const KeyOf<Entry>& key, ValueOf<Entry> value) {
    Entry* present = Find(entries, key);
    return Fill(present ? *present : *entries.Add(), key, std::move(value));
}

} // namespace Messages
