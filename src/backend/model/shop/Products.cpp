/*
 * Turns the price lists of a backend answer into product lists, and finds gold products by their
 * store id. Each list is replaced on its own, and the special and premium offers are then sorted
 * by price.
 */
#include "backend/model/shop/Products.h"

#include "engine/core/math/Numbers.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

#include <algorithm>
#include <utility>

namespace GameCore::Data {
namespace {

void ReplaceProducts(GoldProducts& list, const Messages::Entries<Net::Rest::StateGold>& prices) {
    if (prices.empty()) return;
    list.Products.clear();
    for (const Net::Rest::StateGold& price : prices) {
        // The old list is already cleared here, so an answer with entries only in other currencies
        // leaves no products, unlike an empty one, which keeps the old ones.
        if (price.currency() != Net::Rest::RUB) continue;
        list.Products.push_back(
            {price.id(), price.gold(), price.bonus(), price.price(), price.currency(), price.newbuyer()});
    }
}

void ReplaceProducts(SilverProducts& list, const Messages::Entries<Net::Rest::StateSilver>& prices) {
    if (prices.empty()) return;
    list.Products.clear();
    for (const Net::Rest::StateSilver& price : prices)
        list.Products.push_back({price.id(), price.silver(), static_cast<float>(price.goldprice())});
}

/// Prices less than one unit apart count as equal. That is no strict weak order, which rules out std::sort.
void SortByPrice(std::vector<GoldProduct>& products) {
    for (std::size_t next = 1; next < products.size(); ++next) {
        // A product moves forward while its predecessor costs at least one unit more. Prices 150,
        // 99.5, 99 become 99.5, 99, 150: the difference of 0.5 truncates to 0, so those two keep
        // the order of the answer.
        for (std::size_t i = next; i > 0 && Engine::Truncate(products[i - 1].Price - products[i].Price) > 0;
             --i)
            std::swap(products[i - 1], products[i]);
    }
}

} // namespace

const GoldProduct* GoldProducts::GetProduct(std::string_view id) const {
    const auto found = std::ranges::find(Products, id, &GoldProduct::Id);
    return found == Products.end() ? nullptr : &*found;
}

void Products::OnSync(const Net::Rest::StateMain& state) {
    ReplaceProducts(gold, state.goldprices());
    ReplaceProducts(silver, state.silverprices());
    ReplaceProducts(specialOffers, state.specialoffers());
    SortByPrice(specialOffers.Products);
    ReplaceProducts(premiumOffers, state.premiumoffers());
    SortByPrice(premiumOffers.Products);
}

} // namespace GameCore::Data
