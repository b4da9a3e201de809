/*
 * Finds the backend domains of an environment, trying the copy in KitContext, then the JSON text
 * in the player prefs, then the defaults from the config. Whatever is found stays in the context
 * for later calls. A set that arrives in a backend answer is filtered and then written to both the
 * context and the prefs.
 */
#include "services/kit/domains/DomainSetStorage.h"

#include "engine/core/Contains.h"
#include "engine/net/Url.h"
#include "services/common/JsonRecords.h"
#include "services/common/Texts.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"

#include <algorithm>
#include <strings.h>

namespace QuendryKit::Infrastructure::DomainSelection::DomainSetStorage {
namespace {

using Engine::Json;
using GameCore::JsonRecords::Compact;
using GameCore::Texts::JoinToString;
using PlayerPrefsStorage::StoredText;

std::string KeyOf(Environment environment) { return "QuendryKit_ServerDomains_" + ToText(environment); }

// Serves the stored text as well as the backend's answer, so both pass the same URL filter. A
// country keeps its group even when its domains are all dropped.
DomainSet ReadGroups(const Json& groups) {
    DomainSet set;
    for (const auto& [code, listed] : groups.items()) {
        auto& domains = set.Domains.emplace_back(code, std::vector<std::string>()).second;
        for (const Json& domain : listed) {
            const std::string url = Engine::TextOf(domain).value_or("");
            if (Engine::Url::IsConfidential(url)) domains.push_back(url);
        }
    }
    return set;
}

std::string Describe(const DomainSet::Group& group) {
    return Engine::Format("{0} [{1}]", group.first, JoinToString(group.second, std::identity(), ","));
}

// Groups keep the order in which their codes first appear, and domains keep theirs within a group.
// The entries (global, a), (de, b), (global, c) become global [a, c] and de [b].
DomainSet GroupByCountry(const std::vector<DomainSetConfigEntry>& entries) {
    DomainSet set;
    for (const auto& [code, domain] : entries) {
        const auto group = std::ranges::find(set.Domains, code, &DomainSet::Group::first);
        if (group == set.Domains.end())
            set.Domains.push_back({code, {domain}});
        else
            group->second.push_back(domain);
    }
    return set;
}

} // namespace

DomainSet GetKnownDomainSet(Environment environment, const StatServerConfig& config, bool withLog) {
    std::optional<DomainSet>& known = KitContext::Current().domainSelection.knownDomains;
    if (known) return *known;
    const Json stored = GameCore::JsonRecords::ParseObject(StoredText{KeyOf(environment)}.value());
    const Json& groups = Engine::Member(stored, "Domains");
    // Anything but an object under "Domains", such as a missing entry, selects the built-in set.
    known = groups.is_object() ? ReadGroups(groups) : GetBuiltInDomainSet(environment, config);
    if (!withLog) return *known;
    Logger::Log(
        "[DomainSelection] Using domain set for environment {0} {1}: {2}",
        ToText(environment),
        groups.is_object() ? "from server" : "built-in",
        JoinToString(known->Domains, Describe, ","));
    return *known;
}

DomainSet GetBuiltInDomainSet(Environment environment, const StatServerConfig& config) {
    const bool isProduction = environment == Environment::Production;
    if (!isProduction && environment != Environment::Develop) throw std::logic_error(ToText(environment));

    DomainSet set =
        GroupByCountry(isProduction ? config.ProductionDefaultDomainSet : config.DevelopDefaultDomainSet);
    const std::string serverUrl = config.GetCurrentUrl(environment);
    for (auto& [code, domains] : set.Domains) {
        // The configured server URL joins the group for "global", whose code may be in any letter
        // case, unless that group already lists it. No group is created for it.
        const bool isGlobal = strcasecmp(code.c_str(), "global") == 0;
        if (isGlobal && !Engine::Contains(domains, serverUrl)) domains.push_back(serverUrl);
    }
    return set;
}

void SaveKnownDomains(Environment environment, const DomainSet& set) {
    // Later lookups in this run return the new set too, since they try the context first.
    KitContext::Current().domainSelection.knownDomains = set;
    Json groups = Json::object();
    for (const auto& [code, domains] : set.Domains) groups[code] = domains;
    StoredText{KeyOf(environment)}.value(Compact({{"Domains", groups}}));
}

void UpdateDomainSets(Environment environment, const Json& answer) {
    const Json& sent = Engine::Member(answer, "domains");
    // An answer without an object here leaves the saved set untouched.
    if (!sent.is_object()) return;
    SaveKnownDomains(environment, ReadGroups(sent));
    // Logs the set as it was sent, including domains that the filter dropped.
    Logger::Log("[DomainSelection] Domain set updated: {0}", Compact(sent));
}

} // namespace QuendryKit::Infrastructure::DomainSelection::DomainSetStorage
