#pragma once

#include <string>

/// The bodies of the group "/auth". A text that is unset is sent as "".
namespace QuendryKit::RestAPI {

struct AuthInitData {
    std::string uuid, appId;
};

void Fields(AuthInitData& data, auto field) {
    field("uuid", data.uuid);
    field("appId", data.appId);
}

struct AuthLiveData {
    std::string abGroup;
    float playtimeTimeout = 0; ///< seconds until the next heartbeat
};

void Fields(AuthLiveData& data, auto field) {
    field("abGroup", data.abGroup);
    field("playtimeTimeout", data.playtimeTimeout);
}

/// The last fields of the launch, login and new-game requests.
struct SessionData {
    AuthLiveData live;
    std::string uuid;
};

void Fields(SessionData& data, auto field) {
    Fields(data.live, field);
    field("uuid", data.uuid);
}

struct AuthLaunchData {
    std::string version, pluginVersion;
    SessionData session;
};

void Fields(AuthLaunchData& data, auto field) {
    field("version", data.version);
    field("pluginVersion", data.pluginVersion);
    Fields(data.session, field);
}

struct LoginData {
    std::string appleId, deviceId, facebookId, googleId, language, name;
    bool start = true;
    std::string v, appUserId, appId;
    SessionData session;
};

void Fields(LoginData& data, auto field) {
    field("appleId", data.appleId);
    field("deviceId", data.deviceId);
    field("facebookId", data.facebookId);
    field("googleId", data.googleId);
    field("language", data.language);
    field("name", data.name);
    field("start", data.start);
    field("v", data.v);
    field("appUserId", data.appUserId);
    field("appId", data.appId);
    Fields(data.session, field);
}

struct NewGameData {
    std::string appId, deviceId, language;
    bool start = true; ///< without it the backend creates no user, and rejects the player's payments
    std::string v, pluginVersion;
    SessionData session;
};

void Fields(NewGameData& data, auto field) {
    field("appId", data.appId);
    field("deviceId", data.deviceId);
    field("language", data.language);
    field("start", data.start);
    field("v", data.v);
    field("pluginVersion", data.pluginVersion);
    Fields(data.session, field);
}

} // namespace QuendryKit::RestAPI
