#include "app/menus/shop/StorePurchase.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/testers/UILogList.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "services/purchases/StoreBilling.h"

namespace GameCore::UI {

std::optional<std::string> StorePrice(const std::string& productId) {
    const ProductData* product = PurchaseDataCollector::Instance()->GetData(productId);
    if (!product) return std::nullopt;
    UILogList::Log("Requested price for sku: " + productId, UILogList::Tag::None);
    return product->GetPrice();
}

void BuyInStore(const std::string& productId) {
    UILogList::Log("BUY = " + productId, UILogList::Tag::Purchase);
    AudioManager::Play(AudioList::MenuClick);
    StoreBilling::Instance()->Purchase(productId);
}

} // namespace GameCore::UI
