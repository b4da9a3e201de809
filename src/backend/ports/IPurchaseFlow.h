#pragma once

#include "engine/core/Ambient.h"

#include <string>

namespace GameCore::Net::Rest {
class PayResult;
}

namespace GameCore {

/// The store billing and the purchase monitor, as the backend's answers reach them.
class IPurchaseFlow : public Engine::Ambient<IPurchaseFlow> {
public:
    /// For a successful payment that the backend hasn't marked as processed.
    virtual void CompleteConsumablePurchase(const Net::Rest::PayResult& result) = 0;
    virtual void ConsumeProduct(const std::string& productId) = 0;
    virtual void PurchaseFinish(const std::string& productId) = 0;
};

} // namespace GameCore
