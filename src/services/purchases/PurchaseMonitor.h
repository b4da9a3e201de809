#pragma once

#include "backend/common/MonoSingleton.h"
#include "services/purchases/PurchaseData.h"

#include <vector>

namespace GameCore {

/// Follows each store purchase, one per product, and hands one that stalls to the `StoreBilling` again. It
/// exists only on Android; without it the entry points do nothing.
class PurchaseMonitor final : public MonoSingleton<PurchaseMonitor> {
public:
    static bool IsTracked(const std::string& productId) { return Find(productId) != nullptr; }

    static void PurchaseStart(const std::string& productId);
    static void PurchaseRestore(const Sdk::Purchase& purchase);
    static void PurchaseCompleteEvent(const Sdk::Purchase& purchase);
    static void PurchaseProcessStart(const Sdk::Purchase& purchase);
    /// The backend has confirmed the payment, or the store has consumed the purchase.
    static void PurchaseFinish(const std::string& productId);
    /// The purchase couldn't be sent to the backend. After a critical error it isn't tried again.
    static void PurchaseSendError(const std::string& productId, bool critical);

    /// Ends the latest purchase, since the store doesn't say which one has failed.
    static void PurchaseFailedEvent(int responseCode);
    /// Consumes what the store has refused as already owned, if it lists no owned purchase.
    static void queryInventorySucceededEvent(const std::vector<Sdk::Purchase>& purchases);

private:
    static PurchaseData* Find(const std::string& productId);
    static void Update(const Sdk::Purchase& purchase, PurchaseStageFlags stage);

    void onCreate() override;
    void onFrame() override;

    std::vector<PurchaseData> purchaseList;
    std::vector<std::string> purchasesToRestore; ///< product ids
};

} // namespace GameCore
