/*
 * Keeps a list of unfinished purchases and checks it every frame. An entry is created when the
 * store is opened or an owned purchase is found, and later events look it up by product ID. Each
 * recorded stage restarts its clock; an entry that stays silent is sent through StoreBilling
 * again, or dropped if the store never supplied its data. Finishing, failure or a critical error
 * removes it.
 */
#include "services/purchases/PurchaseMonitor.h"

#include "engine/core/Log.h"
#include "engine/net/Device.h"
#include "services/purchases/StoreBilling.h"

#include <algorithm>

namespace GameCore {

void PurchaseMonitor::PurchaseStart(const std::string& productId) {
    if (!Instance() || IsTracked(productId)) return;
    Instance()->purchaseList.emplace_back(productId).Reach(PurchaseStageFlags::Start);
}

void PurchaseMonitor::PurchaseRestore(const Sdk::Purchase& purchase) {
    if (!Instance() || IsTracked(purchase.productId)) return;
    // The entry must exist before the update, which ignores untracked products.
    Instance()->purchaseList.emplace_back(purchase.productId);
    Update(purchase, PurchaseStageFlags::Restore);
}

void PurchaseMonitor::PurchaseCompleteEvent(const Sdk::Purchase& purchase) {
    Update(purchase, PurchaseStageFlags::CompleteEvent);
}

void PurchaseMonitor::PurchaseProcessStart(const Sdk::Purchase& purchase) {
    Update(purchase, PurchaseStageFlags::ProcessStart);
}

void PurchaseMonitor::PurchaseFinish(const std::string& productId) {
    if (!Instance()) return;
    std::erase_if(Instance()->purchaseList, [&](const PurchaseData& data) { return data.id == productId; });
}

void PurchaseMonitor::PurchaseSendError(const std::string& productId, bool critical) {
    // Sets the tag without Reach, so the clock runs on and the error doesn't delay the next retry.
    if (PurchaseData* const data = Find(productId)) data->SetTag(PurchaseStageFlags::SendError);
    if (critical) PurchaseFinish(productId);
}

void PurchaseMonitor::PurchaseFailedEvent(int responseCode) {
    const auto monitor = Instance();
    if (!monitor || monitor->purchaseList.empty()) return;
    const auto latest = std::ranges::max_element(monitor->purchaseList, {}, &PurchaseData::TimeStart);
    if (responseCode == Sdk::StoreError::ItemAlreadyOwned) {
        // The ID is saved before the entry goes. The inventory answer arrives after this call,
        // when the product is no longer tracked, so StoreBilling can restore it if the store lists
        // it as owned.
        monitor->purchasesToRestore.push_back(latest->id);
        StoreBilling::Instance()->RefreshProductData();
    }
    monitor->purchaseList.erase(latest);
}

void PurchaseMonitor::queryInventorySucceededEvent(const std::vector<Sdk::Purchase>& purchases) {
    if (!Instance()) return;
    // The exchange empties the queue whether or not anything is consumed, so each ID is handled by
    // one inventory answer only.
    for (const std::string& productId : std::exchange(Instance()->purchasesToRestore, {})) {
        if (purchases.empty()) StoreBilling::Instance()->ConsumeProduct(productId);
    }
}

PurchaseData* PurchaseMonitor::Find(const std::string& productId) {
    if (!Instance()) return nullptr;
    auto& list = Instance()->purchaseList;
    const auto found = std::ranges::find(list, productId, &PurchaseData::id);
    // Points into the vector, so it mustn't be kept after an entry is added or removed.
    return found == list.end() ? nullptr : &*found;
}

void PurchaseMonitor::Update(const Sdk::Purchase& purchase, PurchaseStageFlags stage) {
    PurchaseData* const data = Find(purchase.productId);
    if (!data) return;
    data->purchase = purchase;
    data->Reach(stage);
}

void PurchaseMonitor::onCreate() {
    if (Engine::Device::Current().platform() != Engine::Platform::Android) return Destroy();
    MonoSingleton::onCreate();
}

void PurchaseMonitor::onFrame() {
    for (PurchaseData& data : purchaseList) {
        if (data.IsBroken())
            Engine::LogError("ERROR: no data about purchase. PurchaseData = " + ToText(data));
        // Passes only entries with purchase data, which makes the dereference below valid.
        if (!data.NeedRestore()) continue;
        Engine::LogInfo("PurchaseMonitor try restore transaction. PurchaseData = " + ToText(data));
        ++data.retryCount;
        StoreBilling::Instance()->ProcessPurchase(*data.purchase, true);
    }
    // Erasing waits until the loop has ended, since it would invalidate the loop's iterators.
    std::erase_if(purchaseList, std::mem_fn(&PurchaseData::IsBroken));
}

} // namespace GameCore
