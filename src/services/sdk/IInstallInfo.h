#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <optional>
#include <string>

namespace Sdk {

struct ReferrerAnswer {
    std::optional<std::string> referrer{}; ///< absent after an error
    int responseCode = 0;
    std::string exception{};
};

struct AdvertisingIdAnswer {
    std::string id{};
    bool isTrackingEnabled = true;
    std::string error{};
};

/// What the platform knows about this install. A text that it doesn't know is empty.
class IInstallInfo : public Engine::Ambient<IInstallInfo> {
public:
    /// Asks the store's install-referrer service, which may never answer.
    virtual void RequestReferrer(GameCore::Callback<const ReferrerAnswer&> onAnswer) = 0;
    /// The referrer that the application's own receiver stored when it was installed.
    virtual std::string StoredReferrer() const = 0;
    /// The package that installed the application.
    virtual std::string InstallerName() const = 0;
    /// Empty when the player refuses tracking.
    virtual std::string AdvertisingId() const = 0;
    /// Asks for the id, and whether the player lets applications track them by it.
    virtual void RequestAdvertisingId(GameCore::Callback<const AdvertisingIdAnswer&> onAnswer) = 0;
    /// The device's region, as a two-letter ISO code.
    virtual std::string Region() const = 0;
};

} // namespace Sdk
