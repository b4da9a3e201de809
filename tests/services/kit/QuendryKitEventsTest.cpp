/*
 * Checks the exact JSON of the kit's analytics events as the backend receives them. A tracking
 * call builds the event, the request queue sends it to a path named after its kind, and the tests
 * read the recorded bodies back. Funnels have to be registered before they are tracked, and
 * balance events share a cooldown. Comparing whole texts also fixes the order of the members and
 * the difference between null, an empty text and an empty list.
 */
#include "services/kit/events/QuendryKitEvents.h"

#include "services/Phone.h"
#include "services/analytics/GameMetrics.h"
#include "services/common/JsonRecords.h"
#include "services/kit/events/ComplexEventData.h"

namespace QuendryKit::Events::QuendryKitEvents {
namespace {

using namespace GameCore;
using namespace testing;

// The conversion data has to be scripted before the launch, because the SDKs are created and
// started there. Its agency is what the envelope later names as installedFrom.
class KitEvents : public Test, public Phone {
protected:
    KitEvents() {
        script = [](Standin::Sdks& phone) {
            phone.appsFlyer.conversionData = R"({"af_prt":"p","agency":"a"})";
        };
        LaunchWithKit();
    }

    Lines SentEvents(const std::string& sink) {
        Pass(1);
        Lines events = BodiesOf("/api/v1/event/" + sink);
        // Cuts the envelope away, leaving the event's own text. The bodies are read, not removed,
        // so a second call for the same sink would return the earlier events again.
        for (std::string& body : events)
            body = JsonRecords::MemberText(JsonRecords::ParseObject(body), "event");
        return events;
    }
};

TEST_F(KitEvents, GameEventTravelsInItsEnvelope) {
    // The level goes into the key of the data, with an empty value: level 7 becomes level_7.
    Statistics::GameMetrics::SendPlayerLevel(7);
    Pass(1);
    EXPECT_THAT(
        BodiesOf("/api/v1/event/sink"),
        ElementsAre(
            R"({"event":{"type":"player_level","description":null,"data":{"level_7":""},"categories":[],"tags":null,)"
            R"("abGroup":null},"user":{"uuid":"the-uuid","id":"1","application":"Vexmarrow","platform":"google",)"
            R"("country":"ZZ","advertisingId":"local-advertising","attributionId":"AF-local-appsflyer"},)"
            R"("source":{"installedFrom":"a","sdkVersion":"0.6.77","osVersion":"13","appVersion":"1.2.3",)"
            R"("deviceId":"secret-device"}})"));
}

TEST_F(KitEvents, EachKindHasItsForm) {
    EXPECT_THAT(
        SentEvents("attribution"),
        ElementsAre(
            R"({"advertising_id":"","ad_network":"organic","campaign_id":null,"campaign_name":null,"site_id":null,)"
            R"("creative_name":null,"remote_campaign_id":null,"deferred_deeplink_url":null,"click_id":null,)"
            R"("analytics_installation_id":"local-tenjin"})"));

    // Sets the clock to five seconds after the epoch, which the funnel step reports in
    // milliseconds as 5000.
    time.SetUtc(Engine::UtcTime(std::chrono::seconds(5)));
    RegisterComplexEvent("funnel", {"about"});
    // The steps nest from the outside in: 1 holds 2, and only the innermost has the time, the
    // description and the data.
    TrackComplexEvent("funnel", std::array{1, 2}, "last", {{"k", 1}});
    // Nobody registered this funnel, so it must not show up among the sent ones.
    TrackComplexEvent("unknown", std::array{1}, {}, {});
    TrackBalanceChangeEvent(
        BalanceChangeEventType::Income, {.data = 3, .fieldDescriptions = {{{{"gold"}, "d"}}}});
    TrackUserTags({"payer"});
    // This older form writes the event as a text inside JSON, and a text value such as [3] goes in
    // as it is, without quotes of its own.
    TrackEvent("jump", Engine::Json{{"height", 2}});
    TrackEvent("fall", std::string("[3]"));
    TrackExternalPaymentEvent({.bill = "b", .currency = "USD", .price = 0.5, .productId = "p", .sig = "s"});
    EXPECT_THAT(
        SentEvents("funnel"),
        ElementsAre(
            R"({"type":"funnel","description":"about","tags":null,"abGroup":null,"elem":{"step":1,"elem":)"
            R"({"step":2,"elem":null,"happened":5000,"description":"last","data":{"k":1}}}})"));
    EXPECT_THAT(
        SentEvents("balanceChange"),
        ElementsAre(
            R"({"type":"Income","description":null,"data":3,"categories":null,)"
            R"("fieldDescriptions":[{"path":["gold"],"description":"d"}],"tags":null,"abGroup":null})"));
    EXPECT_THAT(SentEvents("tagUser"), ElementsAre(R"({"tags":["payer"]})"));
    EXPECT_THAT(
        BodiesOf("/event"),
        ElementsAre(R"({"event":"{ \"jump\" : {\"height\":2} }"})", R"({"event":"{ \"fall\" : [3] }"})"));
    EXPECT_THAT(
        BodiesOf("/external/pay/google"),
        ElementsAre(HasSubstr(R"("appVersion":"1.2.3","pluginVersion":"0.6.77")")));
}

TEST_F(KitEvents, FunnelsAreRegisteredTogetherOrNotAtAll) {
    using Funnels = std::map<std::string, ComplexEventRegisterData>;
    // Two separate calls, and each replaces what was registered before, so only the second name is
    // left.
    for (const std::string name : {"older", "old"})
        RegisterComplexEvents(std::map<std::string, std::string>{{name, "about"}});
    // Eleven tags make the first funnel invalid, and the valid one is refused along with it. The
    // earlier registration stays in force, so of the three names tracked next only old is sent.
    RegisterComplexEvents(Funnels{{"bad", {"", Lines(11, "t")}}, {"good", {}}});
    for (const std::string name : {"older", "good", "old"}) TrackComplexEvent(name, std::array{1}, {}, {});
    // A valid set replaces the old one, after which old is no longer sent. The empty description
    // travels as null.
    RegisterComplexEvents(Funnels{{"new", {.Description = "", .AbGroup = "B"}}});
    TrackComplexEvent("old", std::array{1}, {}, {});
    TrackComplexEvent("new", std::array{1}, {}, {});
    EXPECT_THAT(
        SentEvents("funnel"),
        ElementsAre(
            HasSubstr(R"("type":"old","description":"about","tags":null,"abGroup":null)"),
            HasSubstr(R"("type":"new","description":null,"tags":null,"abGroup":"B")")));

    EXPECT_TRUE(ComplexEventData("empty", {}, {}, {}, {}).elem.is_null());
    EXPECT_THAT(log.texts(Engine::LogLevel::Warning), HasSubstr("must include at least one step!"));
}

TEST_F(KitEvents, TooManyOrTooLongTagsDropTheEvent) {
    // Ten tags of 32 characters are the most that passes. The last event sits on both limits: its
    // tags have 31 letters and a Cyrillic one, which makes 33 bytes in UTF-8 but 32 characters, so
    // length is not counted in bytes.
    TrackSimpleEvent({.type = "many", .tags = Lines(11, "t")});
    TrackSimpleEvent({.type = "long", .tags = Lines(1, std::string(33, 't'))});
    TrackSimpleEvent({.type = "fits", .tags = Lines(10, std::string(31, 't') + "я")});
    EXPECT_THAT(SentEvents("sink"), ElementsAre(HasSubstr("fits")));
}

TEST_F(KitEvents, OnlyAnEventThatIsJustANameHasNoListOfCategories) {
    TrackSimpleEvent("name");
    // Without a list of its own this event gets an empty one, whereas the bare name above travels
    // with null.
    TrackSimpleEvent({.type = "described", .description = "d"});
    EXPECT_THAT(
        SentEvents("sink"),
        ElementsAre(
            R"({"type":"name","description":null,"data":"","categories":null,"tags":null,"abGroup":null})",
            R"({"type":"described","description":"d","data":"","categories":[],"tags":null,"abGroup":null})"));
}

TEST_F(KitEvents, BalanceHasACooldown) {
    EXPECT_TRUE(TrackBalanceEvent({}));
    // At 29 minutes the event is refused, at 30 it is accepted. The reset then lets another
    // through at once, so three of the four calls reach the backend.
    time.Advance(29 * 60);
    EXPECT_FALSE(TrackBalanceEvent({}));
    time.Advance(60);
    EXPECT_TRUE(TrackBalanceEvent({}));
    ResetTrackBalanceEventCooldown();
    EXPECT_TRUE(TrackBalanceEvent({}));
    EXPECT_THAT(SentEvents("balance"), SizeIs(3));
}

} // namespace
} // namespace QuendryKit::Events::QuendryKitEvents
