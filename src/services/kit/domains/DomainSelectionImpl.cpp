/*
 * Races the domains of a set against each other over HTTP and gives the winner to a task. One
 * request goes out per distinct domain, and Race polls them frame by frame until one succeeds or
 * all have ended. Each probe raises its own completion event from Poll, so listeners get those
 * before the final success or failure event from Announce.
 */
#include "services/kit/domains/DomainSelectionImpl.h"

#include "engine/core/Contains.h"
#include "engine/net/Http.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"

#include <algorithm>

namespace QuendryKit::Infrastructure::DomainSelection::DomainSelectionImpl {
namespace {

constexpr float RequestTimeoutSec = 10;

class DomainProbe {
public:
    explicit DomainProbe(std::string url) : domain(std::move(url)) {
        Engine::HttpRequest request = Engine::HttpRequest::Get(domain + "/auth/domains");
        request.timeoutSeconds = RequestTimeoutSec;
        request.maxBodyBytes = 0;
        transfer = Engine::Http::Current().Send(request);
        Logger::Log("[Domain Selection] Checking domain {0}...", domain);
    }

    void Poll(const DomainSet& set) {
        // Once ended is set, later polls return here, so a probe reports its completion a single
        // time.
        if (ended || !transfer->Poll()) return;
        ended = true;
        const Engine::HttpResponse& response = transfer->response();
        const float seconds = static_cast<float>(watch.elapsedMilliseconds()) / 1000;
        KitContext::Current().domainSelection.DomainCheckCompleted.Raise(set, domain, response, seconds);
        if (succeeded()) return Logger::Log("[Domain Selection] {0} response time is: {1}", domain, seconds);
        Logger::Log("[Domain Selection] Error fetching {0}: {1}", domain, response.error);
    }

    // Tests ended first, so the response of a running transfer is not consulted.
    bool succeeded() const { return ended && transfer->response().succeeded(); }

    std::string domain;
    bool ended = false;

private:
    // Member initializers run before the constructor body, so the measured time includes sending
    // the request.
    Engine::Stopwatch watch = Engine::Stopwatch::StartNew();
    std::unique_ptr<Engine::HttpTransfer> transfer;
};

std::vector<DomainProbe> StartProbes(const DomainSet& set) {
    std::vector<DomainProbe> probes;
    for (const auto& [code, domains] : set.Domains) {
        for (const std::string& domain : domains) {
            // A domain listed under two countries gets one probe, at its first position.
            if (!Engine::Contains(probes, domain, &DomainProbe::domain)) probes.emplace_back(domain);
        }
    }
    return probes;
}

void Announce(const DomainSet& set, const std::string& winner) {
    const DomainSelectionEvents& events = KitContext::Current().domainSelection;
    if (winner.empty()) {
        events.DomainSelectionFailed.Raise(set);
        Logger::Log("[Domain Selection] Failed to get response from any domain!");
    } else {
        events.DomainSelectedEvent.Raise(set, winner);
        Logger::Log("[Domain Selection] Best domain is {0}", winner);
    }
}

Engine::Routine Race(DomainSet set, Tools::Task<std::string>::Context task) {
    std::vector<DomainProbe> probes = StartProbes(set);
    // For an empty set both none_of and all_of hold, so the loop is skipped and the result is an
    // empty string.
    while (std::ranges::none_of(probes, &DomainProbe::succeeded) &&
           !std::ranges::all_of(probes, &DomainProbe::ended)) {
        co_yield Engine::NextFrame{};
        // Polls the whole list even after a success, so ties within a frame are settled by list
        // order below.
        for (DomainProbe& probe : probes) probe.Poll(set);
    }
    const auto winner = std::ranges::find_if(probes, &DomainProbe::succeeded);
    task->SetResult(winner == probes.end() ? "" : winner->domain);
    // Reads the result back from the task, so SetResult has to come first.
    Announce(set, task->Result());

    probes.clear(); // aborts the others
    co_yield Engine::Seconds{1};
}

} // namespace

Tools::Task<std::string> FindBestDomain(DomainSet set) {
    return Tools::Task<std::string>(std::bind_front(Race, std::move(set)));
}

} // namespace QuendryKit::Infrastructure::DomainSelection::DomainSelectionImpl
