#pragma once

#include "services/sdk/IStore.h"
#include "standin/sdk/Recorder.h"

#include <functional>
#include <optional>

namespace Standin {

enum class PurchaseOutcome { Paid, Canceled };

/// A store that takes no money.
class Store final : public Sdk::IStore, Recorder {
public:
    using EndPurchase = std::function<void(PurchaseOutcome)>;

    using Recorder::Recorder;

    /// The product of that id in the profile, at the backend's price, turned from roubles into dollars.
    static std::optional<Sdk::ProductDetails> FindInProfile(const std::string& productId);

    /// Asks the player, and calls `end` once, then or later.
    std::function<void(const Sdk::ProductDetails& product, EndPurchase end)> confirm =
        [](const Sdk::ProductDetails&, const EndPurchase& end) { end(PurchaseOutcome::Paid); };
    std::function<std::optional<Sdk::ProductDetails>(const std::string& productId)> find = FindInProfile;
    std::vector<Sdk::Purchase> owned;

    void Init() override { Record("Store.Init"); }
    void QueryInventory(
        const std::vector<std::string>& productIds, OnInventory onAnswer, OnError onError) override;
    void PurchaseProduct(const std::string& productId, OnPurchase onPaid, OnError onError) override;
    void ConsumeProduct(const std::string& productId, OnPurchase onConsumed, OnError onError) override;

private:
    std::vector<Sdk::Purchase>::iterator FindOwned(const std::string& productId);
};

} // namespace Standin
