#include "services/ads/AdsController.h"

#include "services/Phone.h"

namespace GameCore {
namespace {

using namespace testing;
using Sdk::AdEvent;
using Sdk::AdFormat;
using Standin::AdNetwork;

class AdViewer : public Phone {
public:
    // The callback is bound to the viewer's connections and writes down its name when run, so the
    // list shows which actions ran and in which order.
    Callback<> Action(const char* name) {
        return {connections, [this, name] { actions.emplace_back(name); }};
    }
    void Request(AdFormat format = AdFormat::Rewarded, bool withFail = false) {
        const auto show =
            format == AdFormat::Rewarded ? AdsController::ShowRewarded : AdsController::ShowInterstitial;
        show(
            AdsPlacement::ItemBoost,
            Action("finish"),
            Action("skip"),
            withFail ? Action("fail") : Callback<>());
    }
    // Matches by prefix, so a name without its placement finds the events of all placements.
    Lines Milestones(const std::string& name) const { return Calls("AppsFlyer.Event " + name); }

    Lines actions;
    ConnectionCollector connections;
};

void SkipAds(AdNetwork& ads) {
    // Ends the ad as soon as it is played, with no reward.
    ads.play = [](AdFormat, const AdNetwork::EndAd& end) { end(Standin::AdOutcome::Skipped); };
}

TEST(Ads, EachOutcomeRunsOneActionAndFreesTheGame) {
    const struct {
        const char* name;
        AdFormat format;
        std::function<void(AdNetwork&)> script;
        bool withFail;
        const char* action;
        std::size_t attempts;
        std::size_t rewardEvents;
    } cases[] = {
        {"watched", AdFormat::Rewarded, [](AdNetwork&) {}, false, "finish", 1, 1},
        {"skipped", AdFormat::Rewarded, SkipAds, false, "skip", 1, 0},
        {"not loaded", AdFormat::Rewarded, [](AdNetwork& ads) { ads.loads = false; }, false, "finish", 5, 0},
        {"not displayed",
         AdFormat::Rewarded,
         [](AdNetwork& ads) { ads.displays = false; },
         false,
         "finish",
         5,
         0},
        {"no answer", AdFormat::Rewarded, [](AdNetwork& ads) { ads.starts = false; }, false, "finish", 5, 0},
        {"own fail action",
         AdFormat::Rewarded,
         [](AdNetwork& ads) { ads.loads = false; },
         true,
         "fail",
         1,
         0},
        {"interstitial", AdFormat::Interstitial, [](AdNetwork&) {}, true, "skip", 1, 0},
        {"silent interstitial",
         AdFormat::Interstitial,
         [](AdNetwork& ads) { ads.starts = false; },
         true,
         "fail",
         1,
         0},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        AdViewer game;
        // Must be set before the launch, which runs the script on the new kits before the game
        // starts.
        game.script = [&](Standin::Sdks& sdks) { expected.script(sdks.ads); };
        game.LaunchWithKit();
        game.Request(expected.format, expected.withFail);
        game.Request(); // dropped
        EXPECT_TRUE(game.shell.muted && game.shell.standbyIsOpen());
        // Long enough for five attempts that each wait for an answer; the coarse frames keep the
        // number of steps at 120.
        game.Pass(60, 0.5);

        EXPECT_THAT(game.actions, ElementsAre(expected.action));
        EXPECT_THAT(game.Milestones("af_ads_start_ItemBoost"), SizeIs(expected.attempts));
        // Expected once per attempt whatever the outcome, so this count doesn't tell whether an ad
        // was watched.
        EXPECT_THAT(game.Milestones("af_ads_success_ItemBoost"), SizeIs(expected.attempts));
        EXPECT_THAT(game.Calls("AppMetrica.Event rewarded_ads"), SizeIs(expected.rewardEvents));
        EXPECT_EQ(game.shell.standbyScreens, 1);
        EXPECT_FALSE(game.shell.muted || game.shell.standbyIsOpen());
    }
}

class Advertising : public Test, public AdViewer {
protected:
    // Launches before the test body runs, so the tests change the network of a game that is
    // already running, with an ad already loaded.
    Advertising() { LaunchWithKit(); }
};

TEST_F(Advertising, FailedLoadsAfterASkipGrantNothingAndTakeNoAttemptFromTheNextRequest) {
    SkipAds(sdks->ads);
    // The ad loaded during the launch can still be shown and skipped; only the loads after it
    // fail. Those failures must not use up attempts of the next request, which gets its full five:
    // 1 + 5 starts.
    sdks->ads.loads = false;
    Request();
    Pass(1.5);
    EXPECT_TRUE(shell.muted);
    Pass(20);
    EXPECT_THAT(actions, ElementsAre("skip"));

    Request();
    Pass(5);
    EXPECT_THAT(actions, ElementsAre("skip", "finish"));
    EXPECT_THAT(Milestones("af_ads_start_ItemBoost"), SizeIs(1 + 5));
}

TEST_F(Advertising, ShowThatTimesOutIsRepeatedWithAnotherAd) {
    sdks->ads.answers = false;
    Request();
    Pass(5);
    // The first show stays unanswered and is given up after the time limit; the second attempt
    // then plays to its end.
    sdks->ads.answers = true;
    Pass(7);
    EXPECT_THAT(actions, ElementsAre("finish"));
    EXPECT_THAT(Milestones("af_ads_start_ItemBoost"), SizeIs(2));
}

TEST_F(Advertising, LongAdOutlastsTheTimeLimitAndFailedLoadsAndMayBeRewardedAfterItsEnd) {
    // The ad never ends by itself, so the test decides when it is hidden.
    sdks->ads.play = [](AdFormat, const AdNetwork::EndAd&) {};
    Request();
    Pass(1);
    // Failed loads of either format must not end the ad that is on screen, and neither may the 30
    // seconds that follow.
    sdks->ads.Raise(AdFormat::Interstitial, AdEvent::LoadFailed);
    sdks->ads.Raise(AdFormat::Rewarded, AdEvent::LoadFailed);
    Pass(30);
    EXPECT_THAT(Milestones("af_ads_success"), IsEmpty());

    sdks->ads.Raise(AdFormat::Rewarded, AdEvent::Hidden);
    // Raised without a frame after Hidden, so the reward arrives once the ad is over; finish is
    // still expected, ahead of skip.
    sdks->ads.Raise(AdFormat::Rewarded, AdEvent::ReceivedReward);
    Pass(3);
    EXPECT_THAT(actions, ElementsAre("finish", "skip"));
}

TEST_F(Advertising, TheLateRewardOfAnAdLeavesTheNextOneAlone) {
    sdks->ads.play = [](AdFormat, const AdNetwork::EndAd&) {};
    const auto request = [this](const char* name) {
        AdsController::ShowRewarded(AdsPlacement::ItemBoost, Action(name));
        Pass(0.5);
    };
    const auto raise = [this](AdEvent event) {
        sdks->ads.Raise(AdFormat::Rewarded, event);
        Pass(0.5);
    };
    request("first");
    raise(AdEvent::Hidden);
    raise(AdEvent::ReceivedReward);
    request("second");
    Pass(2);
    // The second ad is still on screen, so this request is refused and its name never appears.
    request("dropped");
    EXPECT_THAT(actions, ElementsAre("first"));
    EXPECT_TRUE(shell.muted && shell.standbyIsOpen());

    raise(AdEvent::Hidden);
    Pass(2);
    sdks->ads.answers = false; // the third isn't displayed yet
    request("third");
    // The second ad was hidden without a reward, and the third isn't displayed yet. The reward
    // therefore belongs to the second, and the game stays muted for the third.
    raise(AdEvent::ReceivedReward);
    EXPECT_THAT(actions, ElementsAre("first", "second"));
    EXPECT_TRUE(shell.muted && shell.standbyIsOpen());
    raise(AdEvent::Displayed);
    raise(AdEvent::ReceivedReward);
    EXPECT_THAT(actions, ElementsAre("first", "second", "third"));
    EXPECT_FALSE(shell.muted || shell.standbyIsOpen());
}

TEST_F(Advertising, WithoutAdsTheRewardComesAtOnce) {
    shell.adsEnabled = false;
    Request();
    AdsController::ShowRewarded(AdsPlacement::SkipDailyQuest, Action("finish"));
    // Switched back on, so that the third reward is due to the user's noAds alone.
    shell.adsEnabled = true;
    SyncUser("noAds: true");
    Request();
    EXPECT_THAT(actions, ElementsAre("finish", "finish", "finish"));
    EXPECT_THAT(Calls("AppMetrica.Event "), ElementsAre(R"(rewarded_ads {"ItemBoost":""})"));
    EXPECT_EQ(shell.standbyScreens, 0);
}

TEST_F(Advertising, RevenueIsReportedUnlessItIsUnknown) {
    // A negative revenue stands for an unknown one and leaves no event.
    for (const double revenue : {0.25, -1.0}) {
        sdks->ads.revenue = revenue;
        Request();
        Pass(1);
    }
    sdks->ads.revenue = 0.5;
    sdks->ads.Raise(AdFormat::Banner, AdEvent::RevenuePaid);
    Pass(0.1);
    EXPECT_THAT(
        Calls("Firebase.Event ad_impression "),
        ElementsAre(
            "ad_platform=AppLovin ad_source=Local ad_unit_name=0000000000000001 ad_format=REWARDED "
            "value=0.25 currency=USD",
            EndsWith("ad_format=BANNER value=0.5 currency=USD")));
    // The banner's 0.5 reaches Firebase only: Tenjin and the stored sum keep to the 0.25 of the
    // rewarded ad.
    EXPECT_THAT(Calls("Tenjin.Event ad_impression_revenue "), ElementsAre("0.250000"));
    EXPECT_EQ(preferences.GetFloat("RevenueAds"), 0.25f);
}

} // namespace
} // namespace GameCore
