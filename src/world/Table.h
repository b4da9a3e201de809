#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace GameCore::Data {

/// Records by id, in the order in which they were added. The game's tables hold a hundred records at most,
/// which a search walks through.
///
///     for (const auto& [id, character] : characters) Show(character);
template <class Record>
class Table {
public:
    /// Null when there is none.
    const Record* Find(std::int32_t id) const {
        const auto found = std::ranges::find(entries, id, &Entry::first);
        return found == entries.end() ? nullptr : &found->second;
    }
    /// There must be one.
    const Record& operator[](std::int32_t id) const {
        if (const Record* record = Find(id)) return *record;
        throw std::out_of_range("The table has no record " + std::to_string(id));
    }
    Record Get(std::int32_t id, Record otherwise) const {
        const Record* record = Find(id);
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
