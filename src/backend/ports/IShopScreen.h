#pragma once

#include "engine/core/Ambient.h"

#include <string>

namespace GameCore::Data {
struct Products;
}

namespace GameCore {

class IShopScreen : public Engine::Ambient<IShopScreen> {
public:
    /// Gathers the store's prices of these products. It is called before the first profile is published.
    virtual void CollectPrices(const Data::Products& products) = 0;
    /// Refreshes the shop, opens its gold folder and shows the purchase. It may throw when there is no shop.
    virtual void ShowPurchaseSuccess(const std::string& productId) = 0;
    /// Adds a shown line with the tag `Purchase` to the client log.
    virtual void LogPurchase(const std::string& text) = 0;
};

} // namespace GameCore
