#pragma once

#include "backend/rest/RestBase.h"

#include <string>
#include <vector>

namespace GameCore::Net::Rest {

/// The part of the backend client that signs the player in and loads the profile. It also reacts to the
/// errors that any call may bring, since those lead back to the sign-in.
class AuthClient : public RestBase {
public:
    using RestBase::RestBase;

    /// For other uses than a sign-up. The callback isn't called after a failure.
    Request CallGetRegToken(Callback<> callback = {});
    /// Creates an account and then calls `CallMain`. Returns null when it first fetches a registration token.
    /// With an auth token stored it only calls `CallMain`.
    Request CallAuthCreate(Callback<bool> callback = {});
    /// The callback gets false only when the backend knows no such account. For a player who can go on
    /// without this login, pass `onError`: it replaces the offer to retry after a failure, which is reported
    /// to him. Without a `googleId` it is the login of the account's own player.
    Request CallAuthLogin(Callback<bool> callback = {}, Callback<> onError = {}, std::string googleId = {});
    /// Attaches the device and the platform's player to the account.
    Request CallAuthSave(const std::string& googleId);
    /// Empties the stored auth token at once.
    Request CallAuthReset();
    /// Loads the configuration and the profile. The callback gets false only when a token is rejected that
    /// was accepted before.
    Request CallMain(Callback<bool> callback = {});

    /// The name of the platform's store.
    static std::string CurrentMarket();

private:
    ApiCall
    CreateSignInCall(std::string_view path, const std::string& label, CallKind kind = CallKind::SignIn);
    Request SendGetRegToken(ApiCall call, const Callback<>& callback);
    void OnMainError(int code) override;
    void StartAgain() override;
    /// For a refusal that leaves the sign-in without a next step.
    void OnSignInError(int code, std::function<void()> callAgain);
    void OnTokenRejected(const ApiCall& call) override;
    /// Signs in again, if need be to a new account. Asks the player first if even a new token was rejected.
    void RenewSession(const Callback<bool>& onMain = {});
    void SendRejectedCalls();
    void UseNewToken(const std::string& token);
    void OnAuthCreateResponse(const Callback<bool>& callback, const StateMain& answer);
    void OnAuthCreateAlreadyExists(const Callback<bool>& callback, int code, const std::string& message);
    void OnMainResponse(const StateMain& answer);

    bool started = false; ///< a call of this run has told the backend of the start
    bool renewsSession = false;
    bool hasNewToken = false;           ///< from a sign-in, and not accepted by a main call yet
    std::vector<ApiCall> rejectedCalls; ///< with the old token; they wait for the new one
    ConnectionCollector connections;
};

} // namespace GameCore::Net::Rest
