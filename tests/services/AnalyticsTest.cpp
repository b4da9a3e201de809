/*
 * Checks what the game reports to its analytics services, the backend and its own kit, by
 * comparing the recorded kit calls and HTTP requests with expected lists. Several tests launch the
 * game repeatedly: a launch starts with an empty call record, while preferences and files persist,
 * which shows what is reported once per install and what once per run. Revenue, sessions, quests
 * and chapters are followed this way, and form uploads are tested against scripted faults.
 */
#include "config/Config.h"
#include "services/Phone.h"
#include "services/Services.h"
#include "services/analytics/GameMetrics.h"
#include "services/analytics/Statistic.h"
#include "services/revenue/RevenueController.h"
#include "services/revenue/RevenueRetentionController.h"
#include "services/uploads/NetSystem.h"

namespace GameCore::Statistics {
namespace {

using namespace testing;

class Analytics : public Test, public Phone {
protected:
    // Feeds both controllers, since one counts revenue milestones and the other revenue per time
    // window, and neither passes it on to the other.
    static void Earn(double revenue) {
        RevenueController::Instance()->ReportAdRevenue(revenue);
        RevenueRetentionController::Instance()->TrackAdRevenue(revenue);
    }
};

TEST_F(Analytics, EventsAreTreesOfKeys) {
    LaunchWithKit();
    GameMetrics::SendRewardedAds("SkipDailyQuest", "12");
    GameMetrics::SendLevelResult(2, Data::Role::Maniac, 101, false);
    GameMetrics::SendManiacCharacterEffectiveness(101, 1);
    // Sends nothing, and neither does FinishGame2 below once the tutorial preference is 1: seven
    // calls make five events.
    GameMetrics::SendWorkbenchCraft(-1);
    GameMetrics::SendTutorialStep(TutorialStep::WasCatch);
    preferences.SetInt("tutorial", 1);
    GameMetrics::SendTutorialStep(TutorialStep::FinishGame2);
    GameMetrics::SendEvent("custom", {{"a", ""}, {"b", ""}});
    EXPECT_THAT(
        Calls("AppMetrica.Event "),
        ElementsAre(
            R"(rewarded_ads {"SkipDailyQuest":{"12":""}})",
            R"(level_result {"map_2":{"lose":{"Maniac":{"character_101":""}}}})",
            R"(effectiveness {"character_101":{"3_caught":""}})",
            R"(tutorial {"WasCatch":""})",
            R"(custom {"a":"","b":""})"));

    // The description is looked for in the kit's upload, which needs some frames to go out.
    GameMetrics::TrackSimpleEvent("described", "data", "Only the kit gets it");
    Pass(1);
    EXPECT_THAT(BodiesOf("/event/sink"), Contains(HasSubstr(R"("description":"Only the kit gets it")")));
}

TEST_F(Analytics, QuestIsCompletedOnceUntilDailyQuestsAreAssignedAgain) {
    LaunchWithKit();
    for (int day = 0; day < 2; ++day) {
        // Assigning quest 5 again clears its daily completion. Of the two daily completions a day
        // only the first is sent, and the story quest, which is not assigned again, is reported on
        // the first day only: eight calls, five events.
        GameMetrics::SendQuest(QuestType::Daily, "quest_assigned", 5);
        for (const QuestType type : {QuestType::Daily, QuestType::Daily, QuestType::Story})
            GameMetrics::SendQuest(type, "completed", 5, day == 1);
    }
    const std::string assigned = R"({"daily_quest":{"quest_assigned":{"quest_5":""}}})";
    EXPECT_THAT(
        Calls("AppMetrica.Event quest "),
        ElementsAre(
            assigned,
            R"({"daily_quest":{"quest_completed":{"quest_5":{"completed":""}}}})",
            HasSubstr("story_quest"),
            assigned,
            HasSubstr("accelerated_ads")));
}

TEST_F(Analytics, SendersOnlyLogWhatTheyCannotDeliver) {
    // Must not fail although no service exists yet.
    GameMetrics::SendPlayerLevel(1); // nothing runs yet
    Launch();
    GameMetrics::SendPlayerLevel(2);
    Services::StartKit();
    Pass(3);
    // Being offline stops only the kit's upload; AppMetrica still takes level 3. Level 2 reached
    // nobody, because the kits weren't started.
    device.network = Engine::Reachability::None;
    GameMetrics::SendPlayerLevel(3);
    Pass(1);
    EXPECT_THAT(Calls("AppMetrica.Event "), ElementsAre(HasSubstr("level_3")));
    EXPECT_THAT(BodiesOf("/event/sink"), IsEmpty());
}

TEST_F(Analytics, SessionsDaysAndAdsAreCountedAcrossRestarts) {
    // Each row is one launch with the user's lifetime days and the events expected from it. The
    // first session has no playsession event, "once" appears only in the first row, and the third
    // ad in total brings af_ads_watched_3.
    const std::pair<int, Lines> launches[] = {
        {1, {"af_retention_d1_1", "once"}},
        {2, {"af_playsession_2", "af_retention_d2_3"}},
        {3, {"af_playsession_3", "af_ads_watched_3"}},
        {13, {"af_playsession_4"}},
    };
    for (const auto& [days, events] : launches) {
        Launch();
        SyncUser("lifetimeDays: " + std::to_string(days));
        Statistic::SetSubscriptions();
        // A second call must not count the session twice or double the events.
        Statistic::SetSubscriptions();
        Statistic::AdsShown();
        Statistic::SendUnique("once");
        EXPECT_EQ(Calls("AppsFlyer.Event "), events) << days;
    }
}

TEST_F(Analytics, LevelsAndMinutesAreMirroredAndTenjinWaitsForTheKit) {
    Launch();
    // This is the baseline, set before the subscriptions, so level 1 and character level 4 aren't
    // reported themselves.
    SyncUser("level: 1 lifetimeDays: 20 characters { key: 1 value { id: 1 level: 4 } }");
    Statistic::SetSubscriptions();
    // The first round raises the player to 2 and the character to 5, which gives both events. The
    // second changes only the character, to 6, and brings none.
    for (const char* level : {"5", "6"})
        SyncUser(
            std::string("level: 2 lifetimeDays: 20 characters { key: 1 value { id: 1 level: ") + level +
            " } }");
    EXPECT_THAT(Calls("AppsFlyer.Event "), ElementsAre("af_level_up_2", "af_char_1_level_5"));
    EXPECT_THAT(Calls("Tenjin.Event "), IsEmpty());

    shell.release = false;
    Services::StartKit();
    // Just over five minutes, enough for uptime_5. With release off it goes to Firebase and Tenjin
    // but not to AppsFlyer. The level-up from before the kit's start has by now reached Tenjin as
    // well.
    Pass(301, 0.25);
    EXPECT_THAT(Calls("AppsFlyer.Event af_uptime"), IsEmpty());
    EXPECT_THAT(Calls("Firebase.Event fb__"), ElementsAre("level_up_2 level=2", "uptime_5 uptime=5"));
    EXPECT_THAT(Calls("Tenjin.Event tj__"), ElementsAre("level_up_2", "uptime_5"));
}

TEST_F(Analytics, EveryChapterIsReportedOnceWhenItEnds) {
    Launch();
    // Gives the user every story quest that the config lists for the chapter; a chapter without
    // quests leaves the user with none.
    const auto enter = [](int chapter) {
        std::string user = "lifetimeDays: 20";
        for (const auto& [id, quest] : Data::Config::Inst().StoryQuests) {
            if (quest.chapter == chapter) user += " storyQuests { id: " + std::to_string(id) + " }";
        }
        SyncUser(user);
    };
    enter(4);
    Statistic::SetSubscriptions();
    constexpr int none = 0; // while the story has no further chapter
    // A chapter is reported when its quests go away. Going from 4 to 5 reports 4, the gap after it
    // reports 5, entering 6 reports nothing, 7 reports 6 and the last gap reports 7.
    for (const int chapter : {5, none, 6, 7, none}) enter(chapter);
    EXPECT_THAT(
        Calls("AppsFlyer.Event "),
        ElementsAre("af_chapter_4", "af_chapter_5", "af_chapter_6", "af_chapter_7"));
}

TEST_F(Analytics, RevenueMilestonesAndWindowsAreReportedOnceAcrossRestarts) {
    // Time passes before each launch. The sum reaches 1 with the second launch and 5.5 with the
    // fourth, which brings the milestones 1 and 5. The windows d0, d1 and d3 carry the whole part
    // of the sum so far: d3 is sent at launch with 5, before the 9 is earned. In the last row
    // nothing is left to report.
    const struct {
        int hoursLater;
        std::vector<double> earnings;
        Lines events;
    } launches[] = {
        {0, {0.6, 0.3}, {"d0 0"}},
        {1, {0.1}, {"1"}},
        {29, {}, {"d1 1"}},
        {1, {4.5}, {"5"}},
        {100, {9}, {"d3 5"}},
        {100, {9}, {}},
    };
    for (const auto& [hoursLater, earnings, events] : launches) {
        time.Advance(hoursLater * 3600);
        LaunchWithKit();
        for (const double revenue : earnings) Earn(revenue);
        EXPECT_EQ(Calls("Tenjin.Event tj_revenue_"), events);
        // Only the number of events is compared here; Firebase must get as many as Tenjin.
        EXPECT_THAT(Calls("Firebase.Event fb_revenue_"), SizeIs(events.size()));
    }
}

TEST_F(Analytics, UnreadableProgressStartsAfresh) {
    settings.revenue.inApps = {{"gold", "$4.99"}, {"odd", "free"}};
    // One file is broken JSON and the other is valid JSON but not a list; either must be replaced
    // by fresh progress.
    Engine::Files::Replace(folder.path / "Revenue", "[{");
    Engine::Files::Replace(folder.path / "RetentionRevenue", "7");
    LaunchWithKit();
    // Only gold counts: "free" has no number in it, and the third product has no entry. So 4.99
    // passes the milestone of 1 and stays short of 5.
    for (const char* product : {"gold", "odd", "unknown"}) {
        RevenueController::Instance()->ReportInAppRevenue(product);
        RevenueRetentionController::Instance()->TrackInAppRevenue(product);
    }
    EXPECT_EQ(preferences.GetText("InstallTimeKey"), "2024-01-01 00:00:00");
    EXPECT_EQ(
        Engine::Files::Read(folder.path / "Revenue"),
        R"([{"MilestoneValue":1.0,"IsReported":true},{"MilestoneValue":5.0,"IsReported":false}])");
    EXPECT_THAT(
        Engine::Files::Read(folder.path / "RetentionRevenue"),
        Optional(StartsWith(R"([{"DayKey":"revenue_d0","RevenueValue":4.99,"IsReported":true},)")));
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Info),
        HasSubstr("In app reported. Key: gold\nKey found\nKey not empty\nCleaned price: 4.99\n"
                  "Parsed revenue to add: 4.99\n"));
}

TEST_F(Analytics, ParsedRevenueIsAddedAndAWindowMayBeReportedDirectly) {
    LaunchWithKit();
    RevenueRetentionController::Instance()->TrackParsedInAppRevenue(3.99);
    EXPECT_THAT(
        Engine::Files::Read(folder.path / "RetentionRevenue"), Optional(HasSubstr(R"("RevenueValue":3.99)")));
    // Sends without tracking. Firebase gets the exact amount and Tenjin its whole part: 3.99
    // becomes 3.
    RevenueRetentionController::ReportRevenue("day", 3.99);
    EXPECT_THAT(Calls("Firebase.Event fb_day "), ElementsAre("value=3.99 currency=USD"));
    EXPECT_THAT(Calls("Tenjin.Event tj_day "), ElementsAre("3"));
}

TEST_F(Analytics, WithoutFirebaseRevenueIsIgnored) {
    // Set before the launch, as the services look at Firebase while they start.
    script = [](Standin::Sdks& phone) { phone.firebase.status = "UnavailableMissing"; };
    LaunchWithKit();
    // Would pass both the milestones 1 and 5 if revenue were counted.
    Earn(10);
    EXPECT_THAT(Calls("Tenjin.Event"), IsEmpty());
}

TEST_F(Analytics, InstallIsUploadedInOneRunEvenIfItFailsAndThePartnerInEach) {
    // The fault stays in place for the second launch too, so the missing upload there isn't due to
    // a success. Three tries belong to the first run, and later runs don't try again.
    Break("/trackInstall", Fault::Refuse());
    LaunchWithKit();
    EXPECT_THAT(
        BodiesOf("/api/v2/auth/trackInstall"),
        AllOf(
            SizeIs(3),
            Each(MatchesRegex("token=.+&deviceId=secret-device&advertising_id=local-advertising&.*"
                              "&utm_source=local&.*&regToken=.+"))));
    EXPECT_THAT(BodiesOf("/api/v2/auth/savePartner"), ElementsAre(HasSubstr("&af_status=Organic&")));
    EXPECT_THAT(shell.requestLog, HasSubstr("/savePartner, RESPONSE = {"));

    LaunchWithKit();
    EXPECT_THAT(TakePaths("/api/v2/"), ElementsAre("/api/v2/auth/savePartner"));
}

TEST_F(Analytics, FormIsRepeatedOnlyWithoutAnAnswerAndActsOnlyOnAGoodOne) {
    // Any reply with status 200 ends the sending, even an error or one that isn't JSON, but only a
    // good one runs the actions. A 502 counts as no answer, like a hanging request, and is sent
    // three times.
    const struct {
        Fault fault;
        std::size_t sends;
        Lines actions;
    } cases[] = {
        {Fault::Reply(200, "{}"), 1, {"action", "finish"}},
        {Fault::Reply(200, R"({"error":"no"})"), 1, {}},
        {Fault::Reply(200, "<html>"), 1, {}},
        {Fault::Reply(502), 3, {}},
        {Fault::Hang(), 3, {}},
    };
    Launch();
    for (const auto& [fault, sends, expectedActions] : cases) {
        Break("/form", fault);
        Lines actions;
        const Net::RequestClass request{
            .url = "/form",
            .tag = "tag",
            .action = [&](const std::string&) { actions.emplace_back("action"); },
            .onFinish = {[&] { actions.emplace_back("finish"); }}};
        Net::NetSystem::Instance()->AddRequest(request);
        // The tag is free again once its request is over, which lets the next case use it.
        Net::NetSystem::Instance()->AddRequest(request); // refused for its tag
        // Must outlast the three sends of a hanging request, because the callbacks write to a
        // local list of this round.
        Pass(15);
        // Taking the paths also empties the request log, so the sends of one case don't count in
        // the next.
        EXPECT_THAT(TakePaths("/form"), SizeIs(sends));
        EXPECT_EQ(actions, expectedActions);
    }
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Error), HasSubstr("Request TimeOut [" + backend.url() + "/form]"));
}

TEST_F(Analytics, FormKeepsTheFirstValueOfARepeatedParameter) {
    Break("/form", Fault::Reply(200, "{}"));
    Launch();
    // The address already has a query, so b is joined with an ampersand; the plain address further
    // down gets a question mark.
    Net::RequestClass request{"/form?a=0", ""};
    for (const char* value : {"1", "2"}) {
        request.AddParamsGet("b", value);
        request.AddParamsPost("c", value);
        request.AddParamsPost({{"d", value}});
    }
    Net::NetSystem::Instance()->AddRequest(request);
    // The request is changed and used again after it was queued; the first one still goes out with
    // its own address.
    request.url = "/form";
    request.AddParamsGet("e", "3");
    Net::NetSystem::Instance()->AddRequest(request);
    Pass(2);
    EXPECT_THAT(BodiesOf("/form?a=0&b=1"), ElementsAre("c=1&d=1"));
    EXPECT_THAT(BodiesOf("/form?b=1&e=3"), SizeIs(1));
}

} // namespace
} // namespace GameCore::Statistics
