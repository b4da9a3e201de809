#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace GameCore::Data {

/// A record's id, or the enumerator that stands for it.
struct TableKey {
    constexpr TableKey(std::int32_t number) : id(number) {}
    template <class Enumeration>
    requires std::is_enum_v<Enumeration>
    constexpr TableKey(Enumeration v) : id(static_cast<std::int32_t>(v)) {}

    std::int32_t id;
};

/// Records by id, in insertion order. Lookups are linear: no table holds more than a hundred records.
///
///     for (const auto& [id, character] : characters) Show(character);
///     const std::int32_t cost = properties[CharacterPropertyEnum::repair].cost;
template <class Record>
class Table {
public:
    /// Returns null if there is no such record.
    const Record* Find(TableKey key) const {
        const auto found = std::ranges::find(entries, key.id, &Entry::first);
        return found == entries.end() ? nullptr : &found->second;
    }
    /// The record must exist.
    const Record& operator[](TableKey key) const {
        if (const Record* record = Find(key)) return *record;
        throw std::out_of_range("The table has no record " + std::to_string(key.id));
    }
    Record Get(TableKey key, Record otherwise) const {
        const Record* record = Find(key);
        return record ? *record : otherwise;
    }

    std::size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    void Add(std::int32_t id, Record record) {
        if (Find(id)) throw std::logic_error("The table has a record " + std::to_string(id) + " already");
        entries.emplace_back(id, std::move(record));
    }

private:
    using Entry = std::pair<std::int32_t, Record>;
    std::vector<Entry> entries;
};

} // namespace GameCore::Data
