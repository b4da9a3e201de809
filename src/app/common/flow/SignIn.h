#pragma once

#include "backend/common/Callback.h"
#include "backend/common/MonoSingleton.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"

#include <functional>
#include <string>

namespace GameCore {

/// Gets the player an account and its profile: by the stored token, by the platform's sign-in, or a new one.
class SignIn final : public MonoSingleton<SignIn> {
public:
    static const Engine::FieldTable fields;

    /// The sign-in at start-up. It goes on by itself until the profile has been loaded.
    void Auth();

    /// Switches to the account of the platform's player, or binds this account to a player who has none.
    void TryConnectSN();
    /// Signs nobody out, and sends nothing.
    void TryDisconnectSN() { connectedSN.value(false); }
    /// Whether the platform has signed the player in during this run.
    const ICell<bool>& ConnectedSN() const { return connectedSN; }

    /// True while the account may be switched: the levels of the other one are no level-ups.
    bool IgnoreUpdates() const { return ignoreUpdates; }

private:
    using Step = std::function<void()>;
    using PlayerStep = std::function<void(const std::string& playerId)>;

    void AuthWithToken();
    void AuthAsGuest();
    void AuthWithoutToken();
    void TryAuthGoogle(bool silent, PlayerStep onSuccess, Step onFail);
    void Login(const std::string& playerId, Step onSuccess, Step onFail, Callback<> onError = {});
    void TryLogin(const std::string& playerId);
    void SwitchAccount(const std::string& playerId);

    bool ignoreUpdates = false;
    Cell<bool> connectedSN;
    ConnectionCollector connections;
};

} // namespace GameCore
