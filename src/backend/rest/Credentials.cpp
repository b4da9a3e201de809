#include "backend/rest/Credentials.h"

#include "backend/common/Log.h"
#include "backend/ports/IAdvertising.h"
#include "backend/profile/Profile.h"
#include "engine/core/Preferences.h"
#include "engine/net/Device.h"

namespace GameCore::Net::Rest {
namespace {

constexpr std::string_view GoogleIdKey = "google-id";

std::optional<std::string> ReadCredential(std::string_view key) {
    return Engine::Preferences::Current().GetText(key);
}

void SaveCredential(std::string_view key, std::string_view value) {
    Engine::Preferences::Current().SetText(key, value);
    Engine::Preferences::Current().Save();
}

void DeleteCredential(std::string_view key) {
    Engine::Preferences::Current().Delete(key);
    Engine::Preferences::Current().Save();
}

} // namespace

Credentials::Credentials(const RestSettings& settings)
    : authTokenKey(settings.GetTokenKey("player_token")), regTokenKey(settings.GetTokenKey("regToken")),
      tokenOverride(settings.isRelease() ? "" : settings.tokenOverride) {}

std::string Credentials::DeviceId() {
    const std::string id = Engine::Device::Current().uniqueId();
    return id.empty() ? IAdvertising::Current().AdvertisingId() : id;
}

std::optional<std::string> Credentials::authToken() const {
    return tokenOverride.empty() ? ReadCredential(authTokenKey) : tokenOverride;
}

void Credentials::authToken(const std::string& v) { SaveCredential(authTokenKey, v); }

void Credentials::DeleteAuthToken() {
    DeleteCredential(authTokenKey);
    DeleteCredential(GoogleIdKey);
    Data::Profile::DeleteProfile();
}

std::optional<std::string> Credentials::regToken() const { return ReadCredential(regTokenKey); }

void Credentials::regToken(const std::string& v) { SaveCredential(regTokenKey, v); }

void Credentials::DeleteRegToken() { DeleteCredential(regTokenKey); }

std::optional<std::string> Credentials::googleId() const { return ReadCredential(GoogleIdKey); }

void Credentials::googleId(const std::string& v) { SaveCredential(GoogleIdKey, v); }

void Credentials::ShowTokens() const {
    Log::Write(regToken() ? "A RegToken is stored" : "No RegToken");
    Log::Write(authToken() ? "An AuthToken is stored" : "No AuthToken");
}

} // namespace GameCore::Net::Rest
