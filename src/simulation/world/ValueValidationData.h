#pragma once

#include "tools/GameTimer.h"

#include <algorithm>
#include <functional>
#include <vector>

namespace GameCore::Data {

/// Values that are valid until a time of the match's clock, which must outlive it.
template <class T, class Less = std::less<T>>
class ValueValidationData {
public:
    explicit ValueValidationData(const Tools::GameTimer& timer, Less order = {}) : less(std::move(order)) {
        timer.time.OnChanged([this, &timer] { DropExpired(timer.timeInMiliseconds()); }).AddTo(connections);
    }

    /// A value that is held already gets the new time, in milliseconds.
    void SetValue(const T& value, std::uint32_t expiry) {
        std::erase_if(entries, [&](const Entry& entry) { return entry.value == value; });
        entries.push_back({expiry, value});
    }

    /// Returns the greatest valid value, or the default of T.
    T Max() const { return entries.empty() ? T() : std::ranges::max(entries, less, &Entry::value).value; }

private:
    struct Entry {
        std::uint32_t expiry;
        T value;
    };

    void DropExpired(std::uint32_t now) {
        std::erase_if(entries, [now](const Entry& entry) { return entry.expiry <= now; });
    }

    Less less;
    std::vector<Entry> entries;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
