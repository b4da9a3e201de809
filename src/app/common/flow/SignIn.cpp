/*
 * Leads the player to an account on the backend through a chain of callbacks. `Auth` tries the
 * stored token first; without a usable one, `AuthWithoutToken` tries the guest's account or the
 * platform's sign-in, and creates an account as a last step. `TryConnectSN` is the separate path
 * for a player who connects an account during the game. The steps share the stored credentials,
 * whose state decides which branch comes next, so the order in which the token and the owner's id
 * are changed matters.
 */
#include "app/common/flow/SignIn.h"

#include "backend/common/Log.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "services/sdk/IPlatformSignIn.h"

namespace GameCore {

using Net::Rest::RestClient;

const Engine::FieldTable SignIn::fields = Engine::Describe<SignIn>("SignIn");

void SignIn::Auth() {
    // A missing token and an empty one both count as none here, but `AuthWithoutToken` tells them
    // apart.
    const bool hasToken = !RestClient::Inst().credentials().authToken().value_or("").empty();
    hasToken ? AuthWithToken() : AuthWithoutToken();
}

void SignIn::TryConnectSN() {
    // Set for as long as the account may change. Each outcome below, be it a failed sign-in, a
    // switch, a binding or an error, has to clear it again.
    ignoreUpdates = true;
    TryAuthGoogle(
        false, [this](const std::string& id) { SwitchAccount(id); }, [this] { ignoreUpdates = false; });
}

void SignIn::AuthWithToken() {
    Log::Write("[StateMachine] Has Token");
    const auto onMain = [this](bool accepted) {
        if (accepted) {
            Log::Write("[StateMachine] TryAuthGoogle(true, ...);");
            const auto bind = [](const std::string& id) {
                const auto owner = RestClient::Inst().credentials().googleId();
                // With no owner stored, `value_or(id)` equals the id and the account is bound to
                // it. If the owner is `A` and the platform reports `B`, nothing is saved, so the
                // account keeps its owner.
                if (owner.value_or(id) == id) RestClient::Inst().CallAuthSave(id);
            };
            return TryAuthGoogle(true, bind, [] {});
        }
        Log::Write("[StateMachine] Broken Token");
        // Emptied rather than deleted, so that `AuthWithoutToken` still takes the device for a
        // returning one.
        RestClient::Inst().credentials().authToken(""); // a backend may refuse even a login with it
        AuthWithoutToken();
    };
    RestClient::Inst().CallMain({connections, onMain});
}

// Before the platform's sign-in: its player doesn't have the guest's account yet.
void SignIn::AuthAsGuest() {
    Login(
        "",
        [this] { AuthWithToken(); },
        [this] {
            // Deleting the token makes the next call treat the device as new; with the token still
            // present, it would come straight back to `AuthAsGuest`.
            RestClient::Inst().credentials().DeleteAuthToken();
            AuthWithoutToken();
        });
}

// A returning device without an owner logs in as a guest. Otherwise the platform's sign-in gets
// two attempts. If both fail, a returning device logs in with the stored owner's id, while a new
// one gets a fresh account.
void SignIn::AuthWithoutToken() {
    const Net::Rest::Credentials& credentials = RestClient::Inst().credentials();
    const bool isReturning = credentials.authToken().has_value();
    const std::string owner = credentials.googleId().value_or("");
    // Once it is a player's account, another one must not get it by the device.
    if (isReturning && owner.empty()) return AuthAsGuest();
    const PlayerStep login = [this](const std::string& id) { TryLogin(id); };
    const Step onFail = [login, owner, isReturning] {
        // The cast makes both branches of the conditional `void`, as it needs matching types.
        isReturning ? login(owner) : void(RestClient::Inst().CallAuthCreate());
    };
    Log::Write("[StateMachine] TryAuthGoogle(true, TryLogin, ...);");
    TryAuthGoogle(true, login, [this, login, onFail] {
        Log::Write("[StateMachine] TryAuthGoogle(false, TryLogin, ...);");
        TryAuthGoogle(false, login, onFail);
    });
}

void SignIn::TryAuthGoogle(bool silent, PlayerStep onSuccess, Step onFail) {
    // A view is enough even though the answer comes later, since it points to a literal.
    const std::string_view manner = silent ? "Silent " : "";
    const auto onAnswer = [this, manner, onSuccess, onFail](const Sdk::SignInResult& result) {
        if (result.status != Sdk::SignInStatus::Success) {
            Log::WriteError("[StateMachine] {0}Google authentication failed", manner);
            return onFail();
        }
        // Set before the login has run, so a step that fails afterwards has to take it back, as
        // `SwitchAccount` does.
        connectedSN.value(true);
        // The player's id isn't logged: it is all that a login needs.
        Log::Write("[StateMachine] {0}Google authentication success: {1}", manner, result.playerName);
        onSuccess(result.playerId);
    };
    Sdk::IPlatformSignIn::Current().Authenticate({connections, onAnswer});
}

void SignIn::Login(const std::string& playerId, Step onSuccess, Step onFail, Callback<> onError) {
    const auto onLogin = [onSuccess, onFail](bool succeeded) {
        if (succeeded) {
            Log::Write("[StateMachine] Login succeeded");
            return onSuccess();
        }
        Log::Write("[StateMachine] Login failed");
        // A refused login ends here, whereas `onError` is a separate way out; only `SwitchAccount`
        // passes one.
        onFail();
    };
    RestClient::Inst().CallAuthLogin({connections, onLogin}, onError, playerId);
}

// Logs in with the player's id, and if that is refused, signs up and then binds the id to the
// account.
void SignIn::TryLogin(const std::string& playerId) {
    const auto save = [playerId](bool) { RestClient::Inst().CallAuthSave(playerId); };
    Login(
        playerId,
        [] { RestClient::Inst().CallMain(); },
        [this, playerId, save] {
            // The rejected token goes before the sign-up, so that it isn't kept as that of the new
            // account.
            RestClient::Inst().credentials().DeleteAuthToken();
            // If the device has an account already, the sign-up ends in a login, which must not be another's.
            RestClient::Inst().credentials().googleId(playerId);
            RestClient::Inst().CallAuthCreate({connections, save});
        });
}

// If the id has an account, that one is loaded in place of the current one. If the login is
// refused, the current account is bound to the id instead.
void SignIn::SwitchAccount(const std::string& playerId) {
    const auto loadOtherAccount = [this] {
        RestClient::Inst().CallMain({connections, [this](bool) { ignoreUpdates = false; }});
    };
    const auto bindThisAccount = [this, playerId] {
        RestClient::Inst().CallAuthSave(playerId);
        ignoreUpdates = false;
    };
    // An error doesn't show whether the id has an account, so nothing is bound, and the connected
    // mark from `TryAuthGoogle` is withdrawn.
    const auto stay = [this] {
        connectedSN.value(false);
        ignoreUpdates = false;
    };
    Login(playerId, loadOtherAccount, bindThisAccount, {connections, stay});
}

} // namespace GameCore
