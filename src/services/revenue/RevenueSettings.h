#pragma once

#include <optional>
#include <string>
#include <vector>

namespace GameCore {

struct MileStoneData {
    double Key = 0;    ///< the revenue at which it is reached
    std::string Value; ///< its name in events
};

struct RetentionData {
    std::string DayKey;     ///< the window's name in events
    int RetentionHours = 0; ///< its start, since the install
};

struct InAppData {
    std::string Key;   ///< the store's product id
    std::string Price; ///< such as "$4.99"

    std::string CleanedPrice() const;
    /// In US dollars. None if it is unreadable.
    std::optional<double> ParsedPrice() const;
};

struct RevenueSettings {
    std::vector<MileStoneData> milestones;
    std::vector<RetentionData> retention; ///< in ascending order
    std::vector<InAppData> inApps;

    /// Empty for a product without a price.
    InAppData FindInApp(const std::string& productId) const;
};

} // namespace GameCore
