#pragma once

#include "backend/common/MonoSingleton.h"
#include "backend/model/shop/Products.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/streams/Stream.h"

#include <map>
#include <string>
#include <vector>

namespace Engine {
class Routine;
}

namespace GameCore {
struct StoreProduct;
}

namespace GameCore::UI {

struct ProductData {
    float price = 0;
    std::string currency;
    bool isFromStore = false; ///< otherwise the price is the backend's

    /// The price of so many pieces, such as "USD 0.99" or "RUB 1'490".
    std::string GetPrice(float multiplier = 1) const;
};

/// The catalogue of what is sold for money. It starts with the backend's prices, and no longer changes once
/// the store has reported its own.
class PurchaseDataCollector final : public MonoSingleton<PurchaseDataCollector> {
public:
    static const Engine::FieldTable fields;

    /// Whether the store has reported its products.
    static bool ProductsReceived() { return Instance() && Instance()->_collected; }

    /// Rebuilds the catalogue, unless the store has answered or is being asked.
    void CollectData(const Data::Products& products);

    /// Null for a product that is unknown or has no price.
    const ProductData* GetData(const std::string& productId) const;
    const std::vector<Data::GoldProduct>& GoldShop() const { return goldShop; }
    /// Sends when the products or their prices have changed.
    const EmptyStream& Updated() const { return updated; }

private:
    void Add(const Data::GoldProduct& product);
    Engine::Routine GetProducts();
    void OnStoreAnswer(const std::vector<StoreProduct>& products);

    std::vector<std::string> SKUS;
    std::map<std::string, ProductData> data;
    std::vector<Data::GoldProduct> goldShop;
    bool _requested = false;
    bool _collected = false;
    bool isPolling = false;
    EmptyStream updated;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
