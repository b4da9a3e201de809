/*
 * Runs a purchase through the store and passes the receipt to the backend, telling PurchaseMonitor
 * about each step. A new purchase goes from the backend's availability check to the store, then
 * through OnPaid to ProcessPurchase. Inventory answers take a second path: they refresh the known
 * prices and send owned purchases that nobody is tracking. The monitor's retries enter at
 * ProcessPurchase as well, marked as restores.
 */
#include "services/purchases/StoreBilling.h"

#include "backend/rest/RestClient.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "messages/clientProtocol.pb.h"
#include "services/IGameShell.h"
#include "services/purchases/PurchaseMonitor.h"
#include "services/sdk/IStore.h"

namespace GameCore {
namespace {

void LogStoreError(std::string_view request, const Sdk::StoreError& error) {
    Engine::LogWarning(
        Engine::Format("The store's {0} failed with {1}: {2}", request, error.responseCode, error.text));
}

StoreProduct ProductOf(const Sdk::ProductDetails& details) {
    // The store gives millionths, so 4,990,000 becomes 4.99. Dividing as a double avoids rounding
    // large amounts before the division, as a float holds only about seven digits.
    const auto price = static_cast<float>(static_cast<double>(details.priceMicros) / 1e6);
    return {details.productId, details.title, price, details.description, details.currencyCode};
}

} // namespace

void StoreBilling::RequestProductData(std::vector<std::string> ids, OnProducts onProducts) {
    productIds = std::move(ids);
    const auto onAnswer = [this, onProducts](const Sdk::StoreInventory& inventory) {
        onProducts(TakeInventory(inventory));
    };
    // A failed query doesn't reach TakeInventory, so product IDs the monitor has queued for
    // consumption wait for the next successful answer.
    const auto onError = [onProducts](const Sdk::StoreError& error) {
        LogStoreError("inventory query", error);
        onProducts({});
    };
    Sdk::IStore::Current().QueryInventory(productIds, {connections, onAnswer}, {connections, onError});
}

void StoreBilling::RefreshProductData() {
    // The IDs are passed by value, so the request assigns a copy back to the member rather than
    // the member to itself.
    if (!productIds.empty()) RequestProductData(productIds, {});
}

void StoreBilling::Purchase(const std::string& productId) {
    // Reset before the screen gets the cell, because it still holds true from construction or from
    // the previous purchase. Refusal by the backend, payment and store failure each set it to true
    // again.
    responseReceivedFromStore.value(false);
    IGameShell::Current().ShowStoreStandby(responseReceivedFromStore);
    const auto onChecked = [this, productId](bool isAvailable) {
        if (isAvailable) return OpenStore(productId);
        responseReceivedFromStore.value(true);
    };
    Net::Rest::RestClient::Inst().CallCheckPaymentAvailable(
        productId, Net::Rest::Google, {connections, onChecked});
}

void StoreBilling::OpenStore(const std::string& productId) {
    // Tracking starts before the store is asked, since the monitor ignores a completion event for
    // a product it doesn't know.
    PurchaseMonitor::PurchaseStart(productId);
    Sdk::IStore::Current().PurchaseProduct(
        productId,
        {connections, std::bind_front(&StoreBilling::OnPaid, this)},
        {connections, std::bind_front(&StoreBilling::OnFailed, this)});
}

void StoreBilling::ProcessPurchase(const Sdk::Purchase& purchase, bool restore) {
    // A new stage would put off the monitor's next retry.
    if (!restore) PurchaseMonitor::PurchaseProcessStart(purchase);

    Net::Rest::Payment payment;
    payment.set_market(Net::Rest::Google);
    payment.set_productid(purchase.productId);
    payment.set_bill(purchase.originalJson);
    payment.set_sig(purchase.signature);
    // Currency and price come from earlier inventory answers. For a product that none has listed,
    // both fields stay unset and the payment is still sent.
    if (const auto known = products.find(purchase.productId); known != products.end()) {
        payment.set_currency(known->second.currencyCode);
        payment.set_price(Engine::ToText(known->second.price));
    }
    Net::Rest::RestClient::Inst().CallPaymentProcess(std::move(payment), restore);
}

void StoreBilling::CompleteConsumablePurchase(const Net::Rest::PayResult& result) {
    Net::Rest::RestClient::Inst().CallConsumePaymentProcess(result.originalpaymentid());
}

void StoreBilling::ConsumeProduct(const std::string& productId) {
    // Only a successful consumption ends the tracking; a failure is just logged and leaves the
    // monitor's list as it was.
    const auto onConsumed = [](const Sdk::Purchase& purchase) {
        PurchaseMonitor::PurchaseFinish(purchase.productId);
    };
    Sdk::IStore::Current().ConsumeProduct(
        productId, {connections, onConsumed}, {connections, std::bind_front(LogStoreError, "consumption")});
}

void StoreBilling::PurchaseFinish(const std::string& productId) {
    PurchaseMonitor::PurchaseFinish(productId);
}

void StoreBilling::onCreate() {
    MonoSingleton::onCreate();
    Sdk::IStore::Current().Init();
}

// The order matters. Prices are stored first, so that restored purchases can be sent with them.
// The monitor then settles its queued IDs, and only after that are owned purchases restored. Those
// already tracked are skipped, because their own flow or the monitor's retries take care of them
// and a second submission would overlap.
std::vector<StoreProduct> StoreBilling::TakeInventory(const Sdk::StoreInventory& inventory) {
    std::vector<StoreProduct> listed;
    for (const Sdk::ProductDetails& details : inventory.products)
        listed.push_back(products[details.productId] = ProductOf(details));

    PurchaseMonitor::queryInventorySucceededEvent(inventory.purchases);
    for (const Sdk::Purchase& owned : inventory.purchases) {
        if (PurchaseMonitor::IsTracked(owned.productId)) continue;
        PurchaseMonitor::PurchaseRestore(owned);
        ProcessPurchase(owned, true);
    }
    return listed;
}

void StoreBilling::OnPaid(const Sdk::Purchase& purchase) {
    responseReceivedFromStore.value(true);
    PurchaseMonitor::PurchaseCompleteEvent(purchase);
    // Passing false records the ProcessStart stage, which restarts the monitor's clock as the
    // receipt is sent.
    ProcessPurchase(purchase, false);
}

void StoreBilling::OnFailed(const Sdk::StoreError& error) {
    responseReceivedFromStore.value(true);
    LogStoreError("purchase", error);
    PurchaseMonitor::PurchaseFailedEvent(error.responseCode);
}

} // namespace GameCore
