/*
 * Obtains the token that NetSystem sends in its headers. Authorize first tests the stored token
 * with a launch request; if that is refused or there is none, it alternates between login and new
 * game until one of them is accepted, then stores the token and passes it to the network.
 * tokenTestSuccess is true only between a success and the start of the next attempt, and it
 * decides whether an unauthorized answer starts Authorize again.
 */
#include "services/kit/session/AuthImpl.h"

#include "engine/scene/RoutineRunner.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/requests/NetSystem.h"
#include "services/kit/requests/QuendryRestAPI.h"

#include <algorithm>

namespace QuendryKit {
namespace {

namespace Stored = PlayerPrefsStorage;

constexpr float FirstPauseSeconds = 1;
constexpr float LongestPauseSeconds = 60;

/// A token that can't travel in a header counts as refused.
bool IsAccepted(const RestAPI::BaseRequest& request) {
    const std::string token = request.GetResponse<RestAPI::BaseUserResponse>().user.token;
    return request.Error().status == 0 && Engine::HttpRequest::FitsInHeader(token);
}

} // namespace

void AuthImpl::onCreate() {
    api.netSystem().requestHandler.OnUnauthorized.push_back([this](const Network::RecheckRequest&) {
        // While Authorize runs the flag is false, so an unauthorized answer to its own launch or
        // login doesn't start a second run beside it.
        if (tokenTestSuccess) Engine::Start(this, Authorize());
    });
}

Engine::Routine AuthImpl::Authorize() {
    tokenTestSuccess = false;
    const std::string token = Stored::Token.value();
    if (!token.empty() && Engine::HttpRequest::FitsInHeader(token)) {
        const auto launch = SendLaunch();
        co_yield launch;
        tokenTestSuccess = launch->Error().status <= 0;
        if (tokenTestSuccess) co_return;
    }
    Stored::Token.value(std::nullopt);

    // The pauses after failed rounds are 1, 2, 4, 8, 16, 32 and then 60 seconds, as 64 is cut to
    // the limit.
    for (float pause = FirstPauseSeconds;; pause = std::min(pause * 2, LongestPauseSeconds)) {
        const auto login = SendLogin();
        // The login is mandatory, so without a connection it stays in the suspended queue and this
        // wait goes on. A lost connection alone therefore doesn't lead to a new game.
        co_yield login;
        if (IsAccepted(*login)) co_return ApplyUserDataFromResponse(*login);
        Logger::Log(
            "Failed to login with {0} ({1}) -- probably new game haven't been started yet, starting new "
            "game...",
            login->Error().status,
            login->Error().message);

        const auto newGame = SendNewGame();
        co_yield newGame;
        if (IsAccepted(*newGame)) co_return ApplyUserDataFromResponse(*newGame);
        Logger::LogError(
            "Unexpectedly failed to start new game with {0} ({1})",
            newGame->Error().status,
            newGame->Error().message);
        co_yield Engine::Seconds{pause};
    }
}

void AuthImpl::ResetToken() {
    Stored::Token.value("");
    api.SetToken("");
}

std::shared_ptr<RestAPI::BaseRequest> AuthImpl::SendLaunch() {
    // Has to come before the launch is sent, since NetSystem puts the token in a header and the
    // launch body doesn't hold it.
    api.SetToken(Stored::Token.value());
    return api.Launch({api.appVersion(), QuendryKitVersion, SessionOf(AbGroupsRequestType::AuthLaunch)});
}

std::shared_ptr<RestAPI::BaseRequest> AuthImpl::SendLogin() {
    return api.Login({
        .appleId = Stored::AppleId.value(),
        .deviceId = Stored::DeviceId.value(),
        .facebookId = Stored::FacebookId.value(),
        .googleId = Stored::GoogleId.value(),
        .language = Stored::Language.value(),
        .name = Stored::Username.value(),
        .v = api.appVersion(),
        .appUserId = KitContext::Current().externalUserId,
        .appId = QuendryKitConfig::Get().Server.appId(),
        .session = SessionOf(AbGroupsRequestType::AuthLogin),
    });
}

std::shared_ptr<RestAPI::BaseRequest> AuthImpl::SendNewGame() {
    return api.StartNewGame({
        .appId = QuendryKitConfig::Get().Server.appId(),
        .deviceId = Stored::DeviceId.value(),
        .language = Stored::Language.value(),
        .v = api.appVersion(),
        .pluginVersion = QuendryKitVersion,
        .session = SessionOf(AbGroupsRequestType::AuthNewGame),
    });
}

RestAPI::SessionData AuthImpl::SessionOf(AbGroupsRequestType type) const {
    const SessionTrackingConfig& tracking = QuendryKitConfig::Get().SessionTracking;
    // With tracking off the timeout is 0; otherwise it is the time Heartbeat waits before its
    // first notification.
    const float timeout = tracking.EnableSessionTracking ? tracking.RequestPeriodSecInitial : 0;
    return {{abGroups.GetGroup(type), timeout}, Stored::UserUuid.value()};
}

void AuthImpl::ApplyUserDataFromResponse(const RestAPI::BaseRequest& request) {
    const RestAPI::UserData user = request.GetResponse<RestAPI::BaseUserResponse>().user;
    // Checked before anything is stored, so a failure here leaves the former user data as it was.
    if (user.token.empty())
        throw std::runtime_error("The answer to " + request.Request.url + " has no token");
    Stored::Token.value(user.token);
    Stored::UserId.value(user.id);
    Stored::Username.value(user.name);
    // In child mode the ids stored earlier are left as they are, neither replaced nor cleared.
    if (!QuendryKitConfig::Get().Stat.EnableChildMode) {
        Stored::FacebookId.value(user.facebookId);
        Stored::GoogleId.value(user.googleId);
        Stored::AppleId.value(user.appleId);
    }
    api.SetToken(user.token);
    tokenTestSuccess = true;
}

} // namespace QuendryKit
