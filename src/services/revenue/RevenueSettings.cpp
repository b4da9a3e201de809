#include "services/revenue/RevenueSettings.h"

#include <algorithm>
#include <charconv>

namespace GameCore {

std::optional<double> RevenueSettings::PriceOf(const std::string& productId) const {
    const auto product = std::ranges::find(inApps, productId, &InAppData::Key);
    if (product == inApps.end()) return std::nullopt;

    std::string digits = product->Price;
    std::erase(digits, '$');
    double price = 0;
    const char* const end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, price);
    if (error != std::errc{} || stop != end) return std::nullopt;
    return price;
}

} // namespace GameCore
