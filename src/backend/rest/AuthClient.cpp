#include "backend/rest/AuthClient.h"

#include "backend/common/Log.h"
#include "backend/ports/IAppState.h"
#include "backend/ports/IConnectionDialogs.h"
#include "backend/profile/Profile.h"
#include "backend/rest/ConfigCache.h"
#include "backend/rest/InnerCode.h"
#include "engine/core/Contains.h"
#include "engine/net/Device.h"
#include "messages/clientProtocol.pb.h"

#include <functional>
#include <ranges>
#include <utility>

namespace GameCore::Net::Rest {
namespace {

template <class AuthMessage>
AuthMessage WithSignInIds(const std::string& googleId, const RestSettings& settings) {
    AuthMessage message;
    message.set_deviceid(Credentials::DeviceId());
    message.set_googleid(googleId);
    message.set_appleid(settings.appleId);
    return message;
}

bool HasOwnDialog(int code) {
    return Engine::IsOneOf(code, {InnerCode::MustQuit, InnerCode::OldVersion, InnerCode::OldBuild});
}

} // namespace

ApiCall AuthClient::CreateSignInCall(std::string_view path, const std::string& label, CallKind kind) {
    ApiCall call = CreateGenericCall(path, label, kind);
    call.isRenewal = renewsSession;
    call.onTokenRejected = nullptr;
    return call;
}

Request AuthClient::CallGetRegToken(Callback<> callback) {
    return SendGetRegToken(CreateGenericCall("/auth/getRegToken", "GetRegToken"), callback);
}

Request AuthClient::SendGetRegToken(ApiCall call, const Callback<>& callback) {
    call.onResponse[200] = [this, callback, onError = call.onGenericInnerError](const StateMain& answer) {
        if (answer.regtoken().empty()) return onError(InnerCode::NoRegToken, "Reg token is null");
        credentials().regToken(answer.regtoken());
        callback();
    };
    return Send(std::move(call), Auth::GetRegToken());
}

Request AuthClient::CallAuthCreate(Callback<bool> callback) {
    const std::string regToken = credentials().regToken().value_or("");
    if (regToken.empty()) {
        const auto goOn = [this, callback] { CallAuthCreate(callback); };
        ApiCall call = CreateSignInCall("/auth/getRegToken", "GetRegToken");
        call.onGenericInnerError = [this, goOn](int code, const std::string& message) {
            Log::WriteError("GetRegToken error: {0}, {1}", code, message);
            OnSignInError(code, goOn);
        };
        SendGetRegToken(std::move(call), {connections, goOn});
        return nullptr;
    }
    if (credentials().authToken()) return CallMain();

    started = true;
    Auth::Start message;
    message.set_start(true);
    message.set_deviceid(Credentials::DeviceId());
    message.set_language(IAppState::Current().Language());
    message.set_token(regToken);

    ApiCall call = CreateSignInCall("/auth/create", "AuthCreate");
    call.onResponse[200] = std::bind_front(&AuthClient::OnAuthCreateResponse, this, callback);
    call.onGenericInnerError = std::bind_front(&AuthClient::OnAuthCreateAlreadyExists, this, callback);
    return Send(std::move(call), message);
}

void AuthClient::OnAuthCreateResponse(const Callback<bool>& callback, const StateMain& answer) {
    DebugProtobufResponse(answer);
    UseNewToken(answer.token());
    callback(true);
    CallMain();
}

void AuthClient::OnAuthCreateAlreadyExists(
    const Callback<bool>& callback, int code, const std::string& message) {
    Log::WriteError("AuthCreate error: {0}, {1}", code, message);
    const auto callAgain = [this, callback] { CallAuthCreate(callback); };
    if (code == InnerCode::AccountExists) {
        Log::WriteError("OnAuthCreateAlreadyExists & token is null");
        const auto onLogin = [this, code, callAgain](bool isKnown) {
            isKnown ? void(CallMain()) : OnSignInError(code, callAgain);
        };
        CallAuthLogin({connections, onLogin});
    } else if (code == InnerCode::InvalidRegToken) {
        credentials().DeleteRegToken();
        callAgain();
    } else {
        OnSignInError(code, callAgain);
    }
}

Request AuthClient::CallAuthLogin(Callback<bool> callback, Callback<> onError, std::string googleId) {
    started = true;
    if (googleId.empty()) googleId = credentials().googleId().value_or("");
    auto message = WithSignInIds<Auth::Login>(googleId, settings());
    message.set_start(true);

    ApiCall call = CreateSignInCall("/auth/login", "AuthLogin", onError ? CallKind::Other : CallKind::SignIn);
    call.onResponse[200] = [this, callback, googleId](const StateMain& answer) {
        UseNewToken(answer.token());
        if (!googleId.empty()) credentials().googleId(googleId);
        callback(true);
    };
    call.onGenericInnerError = [this, callback, onError, googleId](int code, const std::string&) {
        const bool isFault = Engine::IsOneOf(code, {InnerCode::InternalError, InnerCode::BadResponse});
        if (!isFault && !HasOwnDialog(code)) return callback(false);
        onError();
        if (isFault && onError) return ShowError();
        OnSignInError(code, [this, callback, googleId] { CallAuthLogin(callback, {}, googleId); });
    };
    return Send(std::move(call), message);
}

Request AuthClient::CallAuthSave(const std::string& googleId) {
    ApiCall call = CreateGenericCall("/auth/save", "AuthSave");
    call.onResponse[200] = [this, googleId](const StateMain&) { credentials().googleId(googleId); };
    return Send(std::move(call), WithSignInIds<Auth::Save>(googleId, settings()));
}

Request AuthClient::CallAuthReset() {
    Request request = Send(CreateGenericCall("/auth/reset", "AuthReset"));
    credentials().authToken("");
    return request;
}

Request AuthClient::CallMain(Callback<bool> callback) {
    Main message;
    message.set_start(!std::exchange(started, true));
    message.set_configversion(ConfigCache::configVersion());

    ApiCall call = CreateSignInCall("/main", "Main");
    call.onResponse[200] = [this, callback](const StateMain& answer) {
        OnMainResponse(answer);
        callback(true);
    };
    call.onGenericInnerError = [this, callback](int code, const std::string&) {
        const auto callAgain = [this, callback] {
            started = false;
            CallMain(callback);
        };
        if (code != InnerCode::TokenRejected) return OnSignInError(code, callAgain);
        callback && !hasNewToken ? callback(false) : RenewSession(callback);
    };
    return Send(std::move(call), message);
}

void AuthClient::UseNewToken(const std::string& token) {
    credentials().authToken(token);
    hasNewToken = true;
}

void AuthClient::OnMainResponse(const StateMain& answer) {
    hasNewToken = false;
    DebugProtobufResponse(answer);
    ConfigCache::Apply(answer);
    Data::Profile::OnSync(answer);
    SendRejectedCalls();
}

void AuthClient::OnSignInError(int code, std::function<void()> callAgain) {
    if (HasOwnDialog(code)) {
        renewsSession = hasNewToken = false;
        for (const ApiCall& call : std::exchange(rejectedCalls, {})) {
            call.onGenericInnerError(InnerCode::TokenRejected, "");
            call.onFailed();
        }
        return OnMainError(code);
    }
    // A new request, since the backend would answer the same one in the same way.
    OfferRetry(std::move(callAgain));
}

void AuthClient::OnMainError(int code) {
    switch (code) {
    case InnerCode::MustQuit:
        return IConnectionDialogs::Current().ShowQuit();
    case InnerCode::OldVersion:
    case InnerCode::OldBuild:
        return IConnectionDialogs::Current().ShowNewVersion(CurrentMarket());
    }
}

void AuthClient::OnTokenRejected(const ApiCall& call) {
    rejectedCalls.push_back(call);
    if (renewsSession || hasNewToken) return; // a main call is about to tell whether the token is at fault
    const std::string token = credentials().authToken().value_or("");
    const bool isOutdated = !token.empty() && call.token != token;
    isOutdated ? SendRejectedCalls() : RenewSession();
}

void AuthClient::RenewSession(const Callback<bool>& onMain) {
    renewsSession = true;
    credentials().authToken(""); // a backend may refuse even a login with the old one
    const auto onAnswer = [this, onMain](bool isKnown) {
        if (isKnown) {
            CallMain(onMain);
        } else {
            credentials().DeleteAuthToken();
            CallAuthCreate();
        }
    };
    const auto login = [this, onAnswer] { CallAuthLogin({connections, onAnswer}); };
    hasNewToken ? OfferRetry(login) : void(login());
}

void AuthClient::SendRejectedCalls() {
    renewsSession = false;
    auto calls = std::exchange(rejectedCalls, {});
    for (ApiCall& call : calls | std::views::reverse) { // each passes the one before
        call.isRenewal = true;
        call.onTokenRejected = nullptr; // it can't be the token's fault any more
        Send(std::move(call));
    }
}

void AuthClient::StartAgain() {
    started = false;
    CallMain();
}

std::string AuthClient::CurrentMarket() {
    const Engine::Platform platform = Engine::Device::Current().platform();
    return platform == Engine::Platform::IPhone ? "iTunes"
        : platform == Engine::Platform::Android ? "Google Play"
                                                : "";
}

} // namespace GameCore::Net::Rest
