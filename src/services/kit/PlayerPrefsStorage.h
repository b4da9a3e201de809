#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The kit's values in the preferences. Every write is saved at once.
namespace QuendryKit::PlayerPrefsStorage {

struct StoredText {
    std::string_view key;
    std::string_view fallback{}; ///< its value when there is none

    std::string value() const;
    /// An absent text deletes the key.
    void value(const std::optional<std::string>& v) const;
};

/// Its value is the device's region until the kit's backend has named a country.
struct StoredCountry : StoredText {
    using StoredText::value;
    std::string value() const;
};

struct StoredNumber {
    std::string_view key;
    int fallback = 0; ///< its value when there is none

    int value() const;
    void value(int v) const;
};

struct StoredFlag {
    std::string_view key;

    bool value() const;
    void value(bool v) const;
};

inline constexpr int NoId = -1;
inline constexpr StoredNumber InstallId{"installId", NoId};
inline constexpr StoredNumber UserId{"userId", NoId};
inline constexpr StoredText Token{"token"};
inline constexpr StoredText UserUuid{"quendryKitUserUuid"};
inline constexpr StoredText Username{"username"};
inline constexpr StoredText DeviceId{"deviceId"};
inline constexpr StoredText GoogleId{"googleId"};
inline constexpr StoredText AppleId{"appleId"};
inline constexpr StoredText FacebookId{"facebookId"};
inline constexpr StoredCountry Country{{"quendryKitCountry"}};
inline constexpr StoredText Language{"language"};                                 ///< written by the game
inline constexpr StoredText BalanceEventSentLastTime{"balanceEventSentLastTime"}; ///< seconds since 1970
inline constexpr StoredFlag IsAttributionDataSent{"isAttributionDataSent"};
/// Despite the key's name, 1 means disabled.
inline constexpr StoredFlag IsServiceMonitoringDisabledByUser{"serviceMonitoringClientEnabled"};

// For the application; the kit doesn't use them.
inline constexpr StoredNumber Build{"build", 1};
inline constexpr StoredNumber LastVisitStamp{"lastVisit"};
inline constexpr StoredNumber ApplicationPauseLastTime{"applicationPauseLastTime"};
inline constexpr StoredText CustomConnectionIp{"customConnectionIp"};
inline constexpr StoredText Market{"market", "google"};

/// Deletes all preferences, also those of the game.
void ClearAll();

} // namespace QuendryKit::PlayerPrefsStorage
