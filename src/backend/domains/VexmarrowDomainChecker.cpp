/*
 * Finds a working base URL by racing probes against the candidate domains. Check takes the stored
 * or built-in candidates in groups of equal priority, from the highest down, and starts a Race for
 * each group until Choose has set `chosen` and the client's URL. A probe posts a random text and
 * succeeds if the answer contains it. UpdateDomains separately fetches the backend's list and
 * stores it for a later check.
 */
#include "backend/domains/VexmarrowDomainChecker.h"

#include "backend/common/Log.h"
#include "backend/common/RandomString.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Preferences.h"
#include "engine/core/time/Stopwatch.h"
#include "engine/net/Http.h"
#include "engine/scene/RoutineRunner.h"

#include <algorithm>
#include <functional>
#include <map>

namespace GameCore::Net::Rest {
namespace {

constexpr const char* GLOBAL_DOMAINS_CODE = "global";
constexpr std::string_view DOMAINS_PREF_KEY = "VexmarrowServerDomains";
constexpr float ProbeTimeoutSeconds = 10;
// As long as the probe's timeout of 10 seconds, so a probe that fails at once doesn't end the race
// before the others, begun with it, have had their time.
constexpr std::int64_t FailedProbeDelayMilliseconds = 10'000;

using PriorityGroups = std::map<int, std::vector<Domain>, std::greater<>>;

const RestSettings& ClientSettings() { return RestClient::Inst().settings(); }

DomainsSet BuiltInSet(Environment environment, const std::vector<std::string>& regionalUrls) {
    DomainsSet set{environment, {}};
    std::vector<Domain> regional;
    for (const std::string& url : regionalUrls) regional.push_back({url});
    if (!regional.empty()) set.domains.emplace_back("RU", regional);
    set.domains.push_back({GLOBAL_DOMAINS_CODE, {{ClientSettings().GetUrlByEnvironment(environment)}}});
    return set;
}

// Priorities 2, 0 and 2 give a group of two domains, then a group of one, as the map sorts in
// descending order. An empty result makes Check keep the current URL.
PriorityGroups Candidates(const std::vector<DomainsSet>& sets) {
    const RestSettings& settings = ClientSettings();
    const auto set = std::ranges::find(sets, settings.environment, &DomainsSet::serverType);
    if (settings.environment == Environment::Local || set == sets.end()) return {};
    PriorityGroups groups;
    for (const auto& [code, domains] : set->domains) {
        for (const Domain& domain : domains)
            if (settings.Allows(domain.mainDomain)) groups[domain.priority].push_back(domain);
    }
    return groups;
}

Engine::HttpRequest EchoRequest(const Domain& domain, const std::string& testValue) {
    auto request = Engine::HttpRequest::PostForm(
        domain.mainDomain + "/api/domain/checkPost", {{"testField", testValue}});
    request.headers["Content-Type"] = "application/json"; // what the backend expects, although it gets a form
    request.timeoutSeconds = ProbeTimeoutSeconds;
    return request;
}

void StoreCandidates(std::vector<Domain> domains) {
    const RestSettings& settings = ClientSettings();
    std::erase_if(domains, [&](const Domain& domain) { return !settings.Allows(domain.mainDomain); });
    std::vector<DomainsSet> sets = VexmarrowDomainChecker::DomainsSets();
    const auto set = std::ranges::find(sets, settings.environment, &DomainsSet::serverType);
    // An empty list, as from a damaged answer, leaves the stored candidates alone.
    if (domains.empty() || set == sets.end()) return;
    // Replaces the earlier groups of this environment; the sets of the others are written back as
    // they were read.
    set->domains = {{GLOBAL_DOMAINS_CODE, std::move(domains)}};
    VexmarrowDomainChecker::DomainsSets(sets);
}

} // namespace

std::vector<DomainsSet> VexmarrowDomainChecker::DomainsSets() {
    const std::string text = Engine::Preferences::Current().GetText(DOMAINS_PREF_KEY).value_or("");
    if (auto stored = text.empty() ? std::nullopt : ParseDomainsSets(text)) return *std::move(stored);
    return {
        BuiltInSet(Environment::Test, {}),
        BuiltInSet(Environment::Develop, ClientSettings().regionalDevelopUrls),
        BuiltInSet(Environment::Production, ClientSettings().regionalProductionUrls),
    };
}

void VexmarrowDomainChecker::DomainsSets(const std::vector<DomainsSet>& v) {
    Engine::Preferences::Current().SetText(DOMAINS_PREF_KEY, ToJsonText(v));
    Engine::Preferences::Current().Save();
}

Engine::Routine VexmarrowDomainChecker::Check() {
    if (status != DomainCheckerStatus::None) co_return;
    status = DomainCheckerStatus::Running;
    const PriorityGroups groups = Candidates(DomainsSets());
    for (const auto& group : groups) {
        const auto race = Engine::Start(this, Race(group.second));
        co_yield race;
        if (chosen) break;
    }
    // No domain answered, so the client's URL stays as it is and is only recorded here.
    if (!chosen) chosen = Domain{ClientSettings().url()};
    status = DomainCheckerStatus::Done;
}

// Ends when the first probe finishes, whether it worked or not. It needs at least one domain: with
// none the loop below would never end. Candidates creates a group only when it has a domain to put
// in.
Engine::Routine VexmarrowDomainChecker::Race(std::vector<Domain> domains) {
    std::vector<std::shared_ptr<Engine::RunningRoutine>> probes;
    for (const Domain& domain : domains) probes.push_back(Engine::Start(this, GetDataAsync(domain)));
    while (std::ranges::none_of(probes, &Engine::RunningRoutine::finished)) co_yield Engine::NextFrame{};
}

Engine::Routine VexmarrowDomainChecker::GetDataAsync(Domain domain) {
    const std::string testValue = RandomString::Generate(500);
    auto watch = Engine::Stopwatch::StartNew();
    const auto transfer = Engine::Http::Current().Send(EchoRequest(domain, testValue));
    while (!transfer->Poll()) co_yield Engine::NextFrame{};

    const Engine::HttpResponse& response = transfer->response();
    // Success of the transfer isn't enough: a server that answers without the text isn't taken for
    // the backend.
    if (response.succeeded() && response.body.find(testValue) != std::string::npos)
        co_return Choose(domain, watch.elapsedMilliseconds());

    // The delay lets a slower domain that works win the race.
    Log::WriteError("[Domain checker] Error fetching {0}: {1}", domain.mainDomain, response.error);
    watch.Restart();
    while (watch.elapsedMilliseconds() < FailedProbeDelayMilliseconds) co_yield Engine::NextFrame{};
}

void VexmarrowDomainChecker::Choose(const Domain& domain, std::int64_t milliseconds) {
    // A probe that answers after the check is over must not switch the URL of a client already in
    // use.
    if (status == DomainCheckerStatus::Done) return;
    Log::Write("[Domain checker] {0} response time is: {1}", domain.mainDomain, milliseconds);
    chosen = domain;
    RestClient::Inst().SetUrl(domain.mainDomain);
}

// The request goes to the URL that the client has when the routine runs, which is the chosen one
// if Check has found one before.
Engine::Routine VexmarrowDomainChecker::UpdateDomains() {
    const auto transfer =
        Engine::Http::Current().Send(Engine::HttpRequest::Get(ClientSettings().url() + "/api/domain/list"));
    while (!transfer->Poll()) co_yield Engine::NextFrame{};
    if (transfer->response().succeeded()) StoreCandidates(ParseDomainList(transfer->response().body));
}

} // namespace GameCore::Net::Rest
