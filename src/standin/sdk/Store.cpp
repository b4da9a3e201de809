/*
 * Sells the products of the profile without any payment. A purchase passes through `find` for the
 * product, a check of `owned`, and `confirm` for the decision; when paid, it joins `owned` and is
 * reported to the game. It stays there until `ConsumeProduct` removes it, and until then the same
 * product can't be bought again. Answers are posted to a later frame, errors included.
 */
#include "standin/sdk/Store.h"

#include "backend/profile/Profile.h"
#include "engine/core/RandomHex.h"

#include <algorithm>
#include <cmath>

namespace Standin {

using Sdk::StoreError;

namespace {

constexpr int RoublesPerDollar = 100;

Sdk::Purchase NewPurchase(const std::string& productId) {
    // Not from the game's seeded generator: the backend delivers each receipt only once.
    const std::string orderId = Engine::RandomUuid();
    // The doubled braces are how the format string writes a literal brace, so the result is a JSON
    // object with the two ids.
    const std::string receipt =
        Engine::Format(R"({{"orderId":"{0}","productId":"{1}"}})", orderId, productId);
    return {productId, orderId, receipt, "unsigned"};
}

} // namespace

// Without a loaded profile nothing is found. The lists are searched in the order gold, special
// offers, premium, and the first one with the id wins.
std::optional<Sdk::ProductDetails> Store::FindInProfile(const std::string& productId) {
    const auto profile = GameCore::Data::Profile::Inst().value();
    if (!profile) return std::nullopt;
    for (const auto* list :
         {&profile->GoldProducts(), &profile->SpecialOfferProducts(), &profile->PremiumOfferProducts()}) {
        if (const auto* product = list->GetProduct(productId)) {
            // Rounds to hundredths of a rouble first, so that floating-point noise doesn't reach
            // the integer price. A price of 499 roubles gives 49,900 hundredths, and 49,900 *
            // 10,000 / 100 = 4,990,000 micros, or 4.99 dollars.
            const auto micros = std::llround(product->Price * 100) * 10'000 / RoublesPerDollar;
            return {{productId, productId, "", micros, "USD"}};
        }
    }
    return std::nullopt;
}

// Ids that `find` doesn't know are left out of the answer rather than reported as an error.
// `owned` is read when the answer runs, so it includes changes made since the call.
void Store::QueryInventory(const std::vector<std::string>& productIds, OnInventory onAnswer, OnError) {
    Record("Store.QueryInventory {0}", productIds.size());
    Later([this, productIds, onAnswer] {
        Sdk::StoreInventory inventory{owned, {}};
        for (const std::string& id : productIds) {
            if (const auto product = find(id)) inventory.products.push_back(*product);
        }
        onAnswer(inventory);
    });
}

void Store::PurchaseProduct(const std::string& productId, OnPurchase onPaid, OnError onError) {
    Record("Store.Purchase {0}", productId);
    const auto product = find(productId);
    if (!product) return Later(onError, StoreError{StoreError::ItemUnavailable, "Item unavailable"});
    if (FindOwned(productId) != owned.end())
        return Later(onError, StoreError{StoreError::ItemAlreadyOwned, "Item already owned"});

    // `confirm` is copied here, so replacing it affects later purchases and not this one. The
    // product joins `owned` when the outcome arrives, and the game hears of it one more frame
    // later.
    Later(confirm, *product, [this, productId, onPaid, onError](PurchaseOutcome outcome) {
        if (outcome == PurchaseOutcome::Paid)
            return Later(onPaid, owned.emplace_back(NewPurchase(productId)));
        Later(onError, StoreError{StoreError::UserCanceled, "User canceled"});
    });
}

void Store::ConsumeProduct(const std::string& productId, OnPurchase onConsumed, OnError onError) {
    Record("Store.Consume {0}", productId);
    const auto purchase = FindOwned(productId);
    if (purchase == owned.end())
        return Later(onError, StoreError{StoreError::ItemNotOwned, "Item not owned"});
    // `Later` copies the purchase, which has to happen before the erase makes the iterator
    // invalid.
    Later(onConsumed, *purchase);
    owned.erase(purchase);
}

std::vector<Sdk::Purchase>::iterator Store::FindOwned(const std::string& productId) {
    return std::ranges::find(owned, productId, &Sdk::Purchase::productId);
}

} // namespace Standin
