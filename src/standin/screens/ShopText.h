#pragma once

#include <string>

namespace Sdk {
struct ProductDetails;
}

/// What is for sale, as the game's shop writes it.
namespace Standin::ShopText {

/// In the current language.
std::string TitleOf(const std::string& productId);
std::string PriceOf(const Sdk::ProductDetails& product);

} // namespace Standin::ShopText
