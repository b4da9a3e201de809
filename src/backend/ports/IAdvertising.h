#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <string>

namespace GameCore {

/// Ads and attribution. An id that isn't known is empty.
class IAdvertising : public Engine::Ambient<IAdvertising> {
public:
    virtual std::string AdvertisingId() const = 0;
    virtual std::string AppsFlyerId() const = 0;
    virtual std::string TenjinInstallId() const = 0;

    /// Shows a rewarded ad at the placement `DailyGift`. A skipped or failed one calls nothing.
    virtual void ShowDailyGiftAd(Callback<> onFinish) = 0;
};

} // namespace GameCore
