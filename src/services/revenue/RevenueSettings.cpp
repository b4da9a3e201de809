/*
 * Looks up a product's configured price and turns its text into a number.
 */
#include "services/revenue/RevenueSettings.h"

#include <algorithm>
#include <charconv>

namespace GameCore {

std::string InAppData::CleanedPrice() const {
    std::string digits = Price;
    std::erase(digits, '$');
    return digits;
}

std::optional<double> InAppData::ParsedPrice() const {
    const std::string digits = CleanedPrice();
    double price = 0;
    const char* const end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, price);
    // The whole text must be a number: "$4.99" gives 4.99, while "4,99" stops at the comma and
    // gives none, as does an empty price.
    if (error != std::errc{} || stop != end) return std::nullopt;
    return price;
}

InAppData RevenueSettings::FindInApp(const std::string& productId) const {
    const auto product = std::ranges::find(inApps, productId, &InAppData::Key);
    return product == inApps.end() ? InAppData() : *product;
}

} // namespace GameCore
