/*
 * Implements the backend's port to the shop, and holds no state of its own between calls.
 */
#pragma once

#include "backend/ports/IShopScreen.h"

namespace GameCore {

class ShopScreen final : public IShopScreen {
public:
    void CollectPrices(const Data::Products& products) override;
    void ShowPurchaseSuccess(const std::string& productId) override;
    void LogPurchase(const std::string& text) override;
};

} // namespace GameCore
