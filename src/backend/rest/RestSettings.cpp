/*
 * Resolves whatever depends on the chosen environment, its base URL and the suffix of its token
 * keys, through the one table in FactsOf.
 */
#include "backend/rest/RestSettings.h"

#include "engine/core/text/Format.h"
#include "engine/net/Url.h"

#include <array>
#include <stdexcept>
#include <utility>

namespace GameCore::Net::Rest {
namespace {

struct EnvironmentFacts {
    std::string RestSettings::*url;
    const char* keySuffix;
};

EnvironmentFacts FactsOf(Environment environment) {
    // The rows are indexed by the enum's number, so they must keep the order of Environment. A
    // number outside the table makes at() throw std::out_of_range.
    static constexpr std::array<EnvironmentFacts, 4> facts{{
        {&RestSettings::localUrl, "-local"},
        {&RestSettings::developUrl, "-develop"},
        {&RestSettings::testUrl, "-test"},
        {&RestSettings::productionUrl, ""},
    }};
    return facts.at(static_cast<std::size_t>(environment));
}

} // namespace

const std::string& RestSettings::GetUrlByEnvironment(Environment of) const { return this->*FactsOf(of).url; }

void RestSettings::url(std::string v) {
    // The check comes first, so a rejected URL leaves the old one in place.
    if (!Allows(v)) throw std::runtime_error("The backend's URL must be https: " + v);
    this->*FactsOf(environment).url = std::move(v);
}

std::string RestSettings::apiUrl() const { return url() + Engine::Format("/api/v{0}", protocolVersion); }

bool RestSettings::Allows(const std::string& baseUrl) const {
    return environment == Environment::Local || Engine::Url::IsConfidential(baseUrl);
}

std::string RestSettings::GetTokenKey(const std::string& key) const {
    // In Develop, "auth" becomes "auth-develop"; in Production it stays "auth".
    return key + FactsOf(environment).keySuffix;
}

} // namespace GameCore::Net::Rest
