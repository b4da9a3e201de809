/*
 * Converts sets of domains to JSON text and back, and reads the backend's plain list of URLs. Both
 * parsers do their work inside Guarded and return a value that stays empty if the text is damaged.
 */
#include "backend/domains/DomainsSet.h"

#include "backend/common/Guarded.h"
#include "config/JsonRecord.h"

// Ties the JSON keys to the members. It has to stand before the code that converts a Domain, since
// a specialization must be declared before its first use.
template <>
inline constexpr std::tuple GameCore::Data::jsonFields<GameCore::Net::Rest::Domain>{
    JsonField{"mainDomain", &Net::Rest::Domain::mainDomain},
    JsonField{"priority", &Net::Rest::Domain::priority}};

namespace GameCore::Net::Rest {
namespace {

std::vector<DomainsSet> ReadDomainsSets(const Engine::Json& list) {
    std::vector<DomainsSet> sets;
    for (const Engine::Json& node : list.get_ref<const Engine::Json::array_t&>()) {
        DomainsSet set{static_cast<Environment>(Engine::IntegerOf(node.at("serverType"))), {}};
        for (const auto& group : node.at("domains").items())
            set.domains.emplace_back(group.key(), group.value().get<std::vector<Domain>>());
        sets.push_back(std::move(set));
    }
    return sets;
}

} // namespace

std::string ToJsonText(const std::vector<DomainsSet>& sets) {
    Engine::Json list = Engine::Json::array();
    for (const DomainsSet& set : sets) {
        Engine::Json groups = Engine::Json::object();
        for (const auto& [code, domains] : set.domains) groups[code] = domains;
        list.push_back({{"serverType", static_cast<int>(set.serverType)}, {"domains", groups}});
    }
    return list.dump();
}

std::optional<std::vector<DomainsSet>> ParseDomainsSets(std::string_view text) {
    std::optional<std::vector<DomainsSet>> sets;
    // The result is assigned only after the whole list is read, so a fault in the last set leaves
    // none rather than a part.
    Guarded(
        "[Domain checker]", [&] { sets = ReadDomainsSets(Engine::ParseJson(text, "the stored domains")); });
    return sets;
}

std::vector<Domain> ParseDomainList(std::string_view text) {
    std::vector<Domain> domains;
    Guarded("[Domain checker]", [&] {
        // The whole array is converted before the loop, so one entry that isn't a string leaves
        // the list empty. The domains get the default priority 0.
        for (const std::string& url :
             Engine::ParseJson(text, "the domain list").get<std::vector<std::string>>())
            domains.push_back({url});
    });
    return domains;
}

} // namespace GameCore::Net::Rest
