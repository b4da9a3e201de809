#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <string>

/// The interfaces of third-party SDKs and of the platform's services. All of them call back on the main
/// thread, and never inside the call that asked.
namespace Sdk {

enum class AdFormat { Rewarded, Interstitial, Banner };
enum class AdEvent { Loaded, LoadFailed, Displayed, DisplayFailed, RevenuePaid, ReceivedReward, Hidden };

struct AdUnit {
    AdFormat format;
    std::string id;
};

struct AdInfo {
    double revenue = 0; ///< in US dollars; negative when it is unknown
    std::string networkName;
    std::string adUnitId;
    std::string adFormat;
};

/// The ad SDK.
class IAppLovin : public Engine::Ambient<IAppLovin> {
public:
    using Listener = GameCore::Callback<AdEvent, const AdInfo&>;

    /// The callback gets the state of the consent dialog, whether or not the SDK has started.
    virtual void Initialize(const std::string& sdkKey, GameCore::Callback<const std::string&> onEnd) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void SetUserId(const std::string& userId) = 0;

    virtual void Listen(AdFormat format, Listener listener) = 0;
    virtual void Load(const AdUnit& unit) = 0;
    virtual bool IsReady(const AdUnit& unit) const = 0;
    virtual void Show(const AdUnit& unit, const std::string& placement) = 0;

    virtual void SetHasUserConsent(bool consents) = 0;
    virtual void SetDoNotSell(bool forbidden) = 0;
    virtual void ShowConsentFlow() = 0;
    virtual void ShowMediationDebugger() = 0;
};

} // namespace Sdk
