#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <set>
#include <string>
#include <vector>

namespace GameCore::Data {
struct GoldProduct;
}

namespace GameCore::UI {

class UIShop_GoldElement;

/// The shop's page of gold packs, which are sold for money. It shows as many as it has elements.
class UIShop_Gold final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Announces the credited gold. Does nothing for a product that isn't a gold pack.
    void PurchaseSuccess(const std::string& productId);

private:
    void onCreate() override;
    void onEnable() override { Init(); }

    void Init();
    bool HasNewBuyerOffer(const Data::GoldProduct& pack) const;

    std::vector<Engine::Handle<UIShop_GoldElement>> elements;

    /// The answer to a payment needn't carry the price list, so the profile may still offer their bonus.
    std::set<std::string> boughtPacks;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
