#include "app/common/flow/SignIn.h"

#include "backend/common/Log.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "services/sdk/IPlatformSignIn.h"

namespace GameCore {

using Net::Rest::RestClient;

const Engine::FieldTable SignIn::fields = Engine::Describe<SignIn>("SignIn");

void SignIn::Auth() {
    const bool hasToken = !RestClient::Inst().credentials().authToken().value_or("").empty();
    hasToken ? AuthWithToken() : AuthWithoutToken();
}

void SignIn::TryConnectSN() {
    ignoreUpdates = true;
    const auto formerId = RestClient::Inst().credentials().googleId();
    TryAuthGoogle(
        false, [this, formerId] { SwitchAccount(formerId); }, [this] { ignoreUpdates = false; });
}

void SignIn::AuthWithToken() {
    Log::Write("[StateMachine] Has Token");
    const auto onMain = [this](bool accepted) {
        if (accepted) {
            Log::Write("[StateMachine] TryAuthGoogle(true, ...);");
            return TryAuthGoogle(
                true, [] { RestClient::Inst().CallAuthSave(); }, [] {});
        }
        Log::Write("[StateMachine] Broken Token");
        RestClient::Inst().credentials().authToken(""); // a backend may refuse even a login with it
        AuthWithoutToken();
    };
    RestClient::Inst().CallMain({connections, onMain});
}

// Before the platform's sign-in: its player doesn't have the guest's account yet.
void SignIn::AuthAsGuest() {
    Login(
        [this] { AuthWithToken(); },
        [this] {
            RestClient::Inst().credentials().DeleteAuthToken();
            AuthWithoutToken();
        });
}

void SignIn::AuthWithoutToken() {
    const Net::Rest::Credentials& credentials = RestClient::Inst().credentials();
    const bool isReturning = credentials.authToken().has_value();
    // Once a player has signed in here, another one must not get his account by the device.
    if (isReturning && !credentials.googleId()) return AuthAsGuest();
    const Step login = [this] { TryLogin(); };
    const Step create = [] { RestClient::Inst().CallAuthCreate(); };
    Log::Write("[StateMachine] TryAuthGoogle(true, TryLogin, ...);");
    TryAuthGoogle(true, login, [this, login, onFail = isReturning ? login : create] {
        Log::Write("[StateMachine] TryAuthGoogle(false, TryLogin, ...);");
        TryAuthGoogle(false, login, onFail);
    });
}

void SignIn::TryAuthGoogle(bool silent, Step onSuccess, Step onFail) {
    const std::string_view manner = silent ? "Silent " : "";
    const auto onAnswer = [this, manner, onSuccess, onFail](const Sdk::SignInResult& result) {
        if (result.status != Sdk::SignInStatus::Success) {
            Log::WriteError("[StateMachine] {0}Google authentication failed", manner);
            return onFail();
        }
        connectedSN.value(true);
        RestClient::Inst().credentials().googleId(result.playerId);
        // The player's id isn't logged: it is all that a login needs.
        Log::Write("[StateMachine] {0}Google authentication success: {1}", manner, result.playerName);
        onSuccess();
    };
    Sdk::IPlatformSignIn::Current().Authenticate({connections, onAnswer});
}

void SignIn::Login(Step onSuccess, Step onFail, Callback<> onError) {
    const auto onLogin = [onSuccess, onFail](bool succeeded) {
        if (succeeded) {
            Log::Write("[StateMachine] Login succeeded");
            return onSuccess();
        }
        Log::Write("[StateMachine] Login failed");
        onFail();
    };
    RestClient::Inst().CallAuthLogin({connections, onLogin}, onError);
}

void SignIn::TryLogin() {
    const auto save = [](bool) { RestClient::Inst().CallAuthSave(); };
    Login(
        [] { RestClient::Inst().CallMain(); },
        [this, save] {
            RestClient::Inst().credentials().DeleteAuthToken();
            RestClient::Inst().CallAuthCreate({connections, save});
        });
}

void SignIn::SwitchAccount(const std::optional<std::string>& formerId) {
    const auto loadOtherAccount = [this] {
        RestClient::Inst().CallMain({connections, [this](bool) { ignoreUpdates = false; }});
    };
    const auto bindThisAccount = [this] {
        RestClient::Inst().CallAuthSave();
        ignoreUpdates = false;
    };
    const auto stay = [this, formerId] {
        RestClient::Inst().credentials().googleId(formerId);
        connectedSN.value(false);
        ignoreUpdates = false;
    };
    Login(loadOtherAccount, bindThisAccount, {connections, stay});
}

} // namespace GameCore
