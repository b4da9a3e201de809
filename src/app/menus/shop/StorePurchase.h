#pragma once

#include <optional>
#include <string>

namespace GameCore::UI {

/// The text of a product's price; none if the catalogue has no price for it.
std::optional<std::string> StorePrice(const std::string& productId);

/// What every button that costs money does: logs the product, clicks, and starts the store's purchase.
void BuyInStore(const std::string& productId);

} // namespace GameCore::UI
