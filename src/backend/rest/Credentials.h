#pragma once

#include "backend/rest/RestSettings.h"

#include <optional>
#include <string>

namespace GameCore::Net::Rest {

/// What identifies the player to the backend. Every change is saved to the preferences at once.
class Credentials {
public:
    explicit Credentials(const RestSettings& settings);

    /// The platform's id, or else the advertising id.
    static std::string DeviceId();

    /// Empty, rather than absent, after the account has been reset.
    std::optional<std::string> authToken() const;
    void authToken(const std::string& v);
    /// Forgets the account: also deletes its player's id and the profile's file.
    void DeleteAuthToken();

    /// Spent once, to create an account.
    std::optional<std::string> regToken() const;
    void regToken(const std::string& v);
    void DeleteRegToken();

    /// That of the platform's player whose account it is; absent while it is a guest's.
    std::optional<std::string> googleId() const;
    void googleId(const std::string& v);

    /// Logs which tokens are stored, but never their values.
    void ShowTokens() const;

private:
    std::string authTokenKey;
    std::string regTokenKey;
    std::string tokenOverride;
};

} // namespace GameCore::Net::Rest
