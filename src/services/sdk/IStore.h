#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Sdk {

struct ProductDetails {
    std::string productId;
    std::string title;
    std::string description;
    std::int64_t priceMicros = 0; ///< millionths of the currency's unit
    std::string currencyCode;
};

/// A paid purchase. The player owns it until it is consumed.
struct Purchase {
    std::string productId;
    std::string orderId;
    std::string originalJson; ///< the receipt
    std::string signature;
};

struct StoreError {
    static constexpr int UserCanceled = 1;
    static constexpr int ItemUnavailable = 4;
    static constexpr int ItemAlreadyOwned = 7;
    static constexpr int ItemNotOwned = 8;

    int responseCode = 0;
    std::string text;
};

struct StoreInventory {
    std::vector<Purchase> purchases; ///< all that the player owns
    std::vector<ProductDetails> products;
};

/// The platform's store billing. Each request ends in one of its two callbacks.
class IStore : public Engine::Ambient<IStore> {
public:
    using OnPurchase = GameCore::Callback<const Purchase&>;
    using OnInventory = GameCore::Callback<const StoreInventory&>;
    using OnError = GameCore::Callback<const StoreError&>;

    virtual void Init() = 0;
    virtual void
    QueryInventory(const std::vector<std::string>& productIds, OnInventory onAnswer, OnError onError) = 0;
    virtual void PurchaseProduct(const std::string& productId, OnPurchase onPaid, OnError onError) = 0;
    virtual void ConsumeProduct(const std::string& productId, OnPurchase onConsumed, OnError onError) = 0;
};

} // namespace Sdk
