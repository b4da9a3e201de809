#pragma once

#include <string>
#include <vector>

namespace GameCore::Net::Rest {

enum class Environment { Local, Develop, Test, Production };

/// Which backend the client talks to, and as what it presents itself. Base URLs have no trailing slash.
struct RestSettings {
    Environment environment = Environment::Production;

    std::string localUrl = "http://127.0.0.1:8080";
    std::string developUrl = "https://localhost";
    std::string testUrl = "https://localhost";
    std::string productionUrl = "https://localhost";
    /// Further candidates of the domain checker.
    std::vector<std::string> regionalDevelopUrls;
    std::vector<std::string> regionalProductionUrls;

    int protocolVersion = 2;
    int version = 0;
    int build = 1; ///< major × 1,000,000 + minor × 10,000 + patch × 100 + build number
    std::string appVersion = "0.0.0";
    std::string appleId;

    std::string tokenOverride; ///< replaces the stored auth token, except in release environments
    bool debug = false;        ///< shows a dialog for every request

    bool isRelease() const {
        return environment == Environment::Test || environment == Environment::Production;
    }

    const std::string& GetUrlByEnvironment(Environment of) const;
    const std::string& url() const { return GetUrlByEnvironment(environment); }
    /// Replaces the base URL of the current environment. Throws a std::runtime_error unless `Allows` it.
    void url(std::string v);
    std::string apiUrl() const;

    /// Whether tokens may travel there: over https, or over http to this machine or in `Local`.
    bool Allows(const std::string& baseUrl) const;
    /// The key with the environment's suffix.
    std::string GetTokenKey(const std::string& key) const;
};

} // namespace GameCore::Net::Rest
