/*
 * Writes purchase messages to the UI log under the purchase tag; prices and notices of success are
 * accepted and ignored.
 */
#pragma once

#include "app/client/flow/UILogList.h"
#include "backend/ports/IShopScreen.h"

namespace GameCore {

class ShopScreen final : public IShopScreen {
public:
    void CollectPrices(const Data::Products&) override {}
    void ShowPurchaseSuccess(const std::string&) override {}
    void LogPurchase(const std::string& text) override { UILogList::Log(text, UILogList::Tag::Purchase); }
};

} // namespace GameCore
