/*
 * Runs the domain checker against scripted HTTP exchanges. A check opens probes, a probe succeeds
 * when its own request body comes back, and the first such echo sets the client's base address.
 * Exchanges are addressed by index in the order they were sent, so a changed probe order also
 * changes which domain Echo answers.
 */
#include "backend/domains/VexmarrowDomainChecker.h"

#include "backend/ScriptedClient.h"

namespace GameCore::Net::Rest {
namespace {

struct DomainCheckerTest : ScriptedClient {
    Lines Check() {
        Engine::Start(checker, checker->Check());
        return OpenUrls();
    }

    Lines OpenUrls() const {
        Lines urls;
        for (const auto& exchange : http.exchanges)
            if (exchange.open)
                urls.push_back(exchange.request.url.substr(0, exchange.request.url.find("/api")));
        return urls;
    }

    void Echo(std::size_t probe) {
        http.exchanges.at(probe).Answer(*http.exchanges.at(probe).request.body);
        Run();
    }

    // The answer goes to the newest exchange, so no other request may be sent between the start
    // and the answer.
    void UpdateDomains(const std::string& list) {
        Engine::Start(checker, checker->UpdateDomains());
        http.exchanges.back().Answer(list);
        Run();
    }

    Engine::Handle<VexmarrowDomainChecker> checker = stage.root()->Add<VexmarrowDomainChecker>();
};

} // namespace

TEST_F(DomainCheckerTest, TheFirstEchoWinsAndLowerPrioritiesWaitTheirTurn) {
    checker->DomainsSets(
        {{Environment::Production,
          {{"RU", {{"https://b"}, {"https://a", 1}}}, {"global", {{"https://c"}}}}}});
    EXPECT_EQ(Check(), Lines{"https://a"});
    http.exchanges[0].Answer("a captive portal");
    Run(9.9);
    EXPECT_EQ(Check(), Lines{"https://a"}); // a second check probes nothing
    // 9.9 and 0.3 seconds make 10.2, by which time the two domains without a priority of their own
    // are probed together.
    Run(0.3);
    EXPECT_EQ(OpenUrls(), (Lines{"https://b", "https://c"}));

    // Index 2 is c and index 1 is b, so b's later echo must leave the address alone.
    Echo(2);
    Echo(1);
    EXPECT_EQ(checker->Status(), DomainCheckerStatus::Done);
    EXPECT_EQ(client().settings().url(), "https://c");
}

TEST_F(DomainCheckerTest, ADamagedListCountsAsAbsentAndFailuresKeepTheBaseUrl) {
    preferences.SetText("VexmarrowServerDomains", R"([{"serverType": 3, "domains": {"global": 1}}])");
    EXPECT_EQ(Check(), Lines{"https://localhost"});
    Run(20.3);
    EXPECT_EQ(checker->CurrentDomainInCheck().value().mainDomain, "https://localhost");
}

TEST_F(DomainCheckerTest, TheNextStartProbesTheSafeDomainsOfTheBackendsList) {
    UpdateDomains(R"(["https://a", "http://plain", "https://b"])");
    // An empty list, one without texts and broken JSON each leave the stored domains as they were.
    for (const char* useless : {"[]", "[1]", "{"}) UpdateDomains(useless);
    EXPECT_EQ(Check(), (Lines{"https://a", "https://b"}));
}

} // namespace GameCore::Net::Rest
