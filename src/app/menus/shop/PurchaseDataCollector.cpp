#include "app/menus/shop/PurchaseDataCollector.h"

#include "app/common/testers/UILogList.h"
#include "app/common/text/StringTools.h"
#include "engine/core/Log.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "services/purchases/StoreBilling.h"

#include <cmath>
#include <functional>
#include <utility>

namespace GameCore::UI {

const Engine::FieldTable PurchaseDataCollector::fields =
    Engine::Describe<PurchaseDataCollector>("PurchaseDataCollector");

std::string ProductData::GetPrice(float multiplier) const {
    const float value = price * multiplier;
    if (!isFromStore) return Engine::Format("{0} {1}", currency, value);
    if (price != std::trunc(price)) return Engine::Format("{0} {1:F}", currency, value);
    return currency + " " + StringTools::AddApostrophe(std::to_string(Engine::Truncate(value)));
}

void PurchaseDataCollector::CollectData(const Data::Products& products) {
    if (_collected || _requested) return;
    _requested = true;

    SKUS.clear();
    data.clear();
    goldShop = products.gold.Products;
    for (const auto* group : {&products.gold, &products.specialOffers, &products.premiumOffers}) {
        for (const Data::GoldProduct& product : group->Products) Add(product);
    }
    if (!std::exchange(isPolling, true)) Engine::Start(this, GetProducts());
    updated.Send();
}

const ProductData* PurchaseDataCollector::GetData(const std::string& productId) const {
    const auto found = data.find(productId);
    if (found == data.end() || found->second.price <= 0) return nullptr;
    UILogList::Log("SUCCESS = " + productId, UILogList::Tag::Purchase);
    return &found->second;
}

void PurchaseDataCollector::Add(const Data::GoldProduct& product) {
    Engine::LogInfo("SKU id from profile: " + product.Id);
    // The profile keeps only the products that are priced in roubles.
    if (data.emplace(product.Id, ProductData{product.Price, "RUB"}).second) SKUS.push_back(product.Id);
}

Engine::Routine PurchaseDataCollector::GetProducts() {
    const StoreBilling::OnProducts onAnswer(
        connections, std::bind_front(&PurchaseDataCollector::OnStoreAnswer, this));
    while (!_collected) {
        StoreBilling::Instance()->RequestProductData(SKUS, onAnswer);
        co_yield Engine::Seconds{1};
    }
}

void PurchaseDataCollector::OnStoreAnswer(const std::vector<StoreProduct>& products) {
    if (_collected) return;
    for (const StoreProduct& product : products) {
        const auto known = data.find(product.productId);
        if (known == data.end() || known->second.isFromStore) continue;
        known->second = {product.price, product.currencyCode, true};
        UILogList::Log(
            Engine::Format("SUCCESS: productId = {0}, price = {1}", product.productId, product.price),
            UILogList::Tag::Purchase);
    }
    _requested = false;
    _collected = !products.empty();
    updated.Send();
}

} // namespace GameCore::UI
