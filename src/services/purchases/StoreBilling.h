#pragma once

#include "backend/common/Callback.h"
#include "backend/common/MonoSingleton.h"
#include "backend/ports/IPurchaseFlow.h"
#include "reactive/cells/Cell.h"

#include <map>
#include <string>
#include <vector>

namespace Sdk {
struct Purchase;
struct StoreError;
struct StoreInventory;
} // namespace Sdk

namespace GameCore {

struct StoreProduct {
    std::string productId;
    std::string title;
    float price = 0; ///< in the store's currency
    std::string description;
    std::string currencyCode;
};

/// Takes a purchase from the platform's store to the backend, and has it consumed once that has confirmed it:
///
///     StoreBilling::Instance()->Purchase(productId);
///
/// It starts the store when it is created.
class StoreBilling final : public MonoSingleton<StoreBilling>, public IPurchaseFlow {
public:
    using OnProducts = Callback<const std::vector<StoreProduct>&>;

    /// The callback gets the products that the store knows, or none after a failure. Purchases that the
    /// player still owns are restored on the way.
    void RequestProductData(std::vector<std::string> ids, OnProducts onProducts);
    /// Repeats the last request, if there was one, without a callback.
    void RefreshProductData();

    /// Opens the store's standby screen, and the store once the backend has allowed the payment. The screen
    /// closes when either has refused, or the player has paid.
    void Purchase(const std::string& productId);
    /// Sends a paid purchase to the backend.
    void ProcessPurchase(const Sdk::Purchase& purchase, bool restore);

    void CompleteConsumablePurchase(const Net::Rest::PayResult& result) override;
    void ConsumeProduct(const std::string& productId) override;
    void PurchaseFinish(const std::string& productId) override;

private:
    void onCreate() override;
    void OpenStore(const std::string& productId);
    std::vector<StoreProduct> TakeInventory(const Sdk::StoreInventory& inventory);
    void OnPaid(const Sdk::Purchase& purchase);
    void OnFailed(const Sdk::StoreError& error);

    std::vector<std::string> productIds;
    std::map<std::string, StoreProduct> products;
    Cell<bool> responseReceivedFromStore{true};
    ConnectionCollector connections;
};

} // namespace GameCore
