#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The kit's values in the preferences. Every write is saved at once.
namespace QuendryKit::PlayerPrefsStorage {

struct StoredText {
    std::string_view key;

    /// Empty when there is none.
    std::string value() const;
    /// An absent text deletes the key.
    void value(const std::optional<std::string>& v) const;
};

struct StoredId {
    static constexpr int None = -1;

    std::string_view key;

    int value() const;
    void value(int v) const;
};

struct StoredFlag {
    std::string_view key;

    bool value() const;
    void value(bool v) const;
};

inline constexpr StoredId InstallId{"installId"};
inline constexpr StoredId UserId{"userId"};
inline constexpr StoredText Token{"token"};
inline constexpr StoredText UserUuid{"quendryKitUserUuid"};
inline constexpr StoredText Username{"username"};
inline constexpr StoredText DeviceId{"deviceId"};
inline constexpr StoredText GoogleId{"googleId"};
inline constexpr StoredText AppleId{"appleId"};
inline constexpr StoredText FacebookId{"facebookId"};
inline constexpr StoredText Country{"quendryKitCountry"};
inline constexpr StoredText Language{"language"};                                 ///< written by the game
inline constexpr StoredText BalanceEventSentLastTime{"balanceEventSentLastTime"}; ///< seconds since 1970
inline constexpr StoredFlag IsAttributionDataSent{"isAttributionDataSent"};
/// Despite the key's name, 1 means disabled.
inline constexpr StoredFlag IsServiceMonitoringDisabledByUser{"serviceMonitoringClientEnabled"};

} // namespace QuendryKit::PlayerPrefsStorage
