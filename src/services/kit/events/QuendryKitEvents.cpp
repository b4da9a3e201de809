/*
 * Sends analytics events to the backend through the API object that Init puts in KitContext. Most
 * events go through SendInEnvelope, which adds the user and the source to them; generic events and
 * external payments go to the API directly with bodies of their own. Funnel events must be
 * registered by name before they are tracked, and the register also lives in the context. Balance
 * events have a cooldown, whose start is kept in the player prefs and so outlasts a run.
 */
#include "services/kit/events/QuendryKitEvents.h"

#include "backend/common/StoredInteger.h"
#include "engine/core/text/Strings.h"
#include "engine/core/time/TimeSource.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/device/CookStatsDataHelper.h"
#include "services/kit/events/ComplexEventData.h"
#include "services/kit/requests/QuendryRestAPI.h"

#include <algorithm>

namespace QuendryKit::Events::QuendryKitEvents {
namespace {

using Engine::Json;
using GameCore::JsonRecords::Write;
using RestAPI::EventSink;

// The error text in CheckTags spells out both limits, so a change here needs one there.
constexpr std::size_t MaxTags = 10;
constexpr std::size_t MaxTagCharacters = 32;

constexpr EventSink SimpleSink{"/api/v1/event/sink", "simpleEvent_"};
constexpr EventSink FunnelSink{"/api/v1/event/funnel", "complexEvent_"};
constexpr EventSink BalanceSink{"/api/v1/event/balance", "BalanceEvent_"};
constexpr EventSink BalanceChangeSink{"/api/v1/event/balanceChange", "BalanceChangeEvent_"};
constexpr EventSink MonitoringSink{"/api/v1/event/monitoring", "attributionEvent_"};
constexpr EventSink AttributionSink{"/api/v1/event/attribution", "attributionEvent_"};
constexpr EventSink UserTagsSink{"/api/v1/event/tagUser", "userTagsEvent_"};
constexpr EventSink GenericSink{"/event", "event_"};

RestAPI::QuendryRestAPI& Api() {
    if (!IsInitialized()) throw NotInitialized();
    return *KitContext::Current().eventSink;
}

// Takes the raw tick count, so it relies on UtcNow() counting in milliseconds. The cooldown code
// divides by 1000 on that basis.
std::int64_t UnixMilliseconds() { return Engine::UtcNow().time_since_epoch().count(); }

Json EventUser(const KitContext& kit, const RestAPI::StatsRequestData& stats) {
    const std::string kitUserId = std::to_string(PlayerPrefsStorage::UserId.value());
    return {
        {"uuid", PlayerPrefsStorage::UserUuid.value()},
        {"id", kit.config.Stat.UseExternalUserId ? kit.externalUserId : kitUserId},
        {"application", kit.config.ProductName},
        {"platform", stats.market},
        {"country", stats.country},
        {"advertisingId", Write(kit.advertisingId)},
        {"attributionId", stats.af_attribution_id.empty() ? Json() : Json(stats.af_attribution_id)},
    };
}

Json EventSource(const KitContext& kit, const RestAPI::StatsRequestData& stats) {
    return {
        {"installedFrom", kit.conversionData.InstalledFrom()},
        {"sdkVersion", QuendryKitVersion},
        {"osVersion", stats.os_version},
        {"appVersion", kit.eventSink->appVersion()},
        {"deviceId", stats.deviceId},
    };
}

void SendInEnvelope(const EventSink& sink, const Json& event) {
    // Has to come first: it throws before Init, while EventSource dereferences the same pointer
    // without a test.
    RestAPI::QuendryRestAPI& api = Api();
    const KitContext& kit = KitContext::Current();
    // One snapshot feeds both the user and the source, so the two agree with each other.
    const RestAPI::StatsRequestData stats = CookStatsDataHelper::CookStatsData("");
    api.TrackEvent(
        sink, {{"event", event}, {"user", EventUser(kit, stats)}, {"source", EventSource(kit, stats)}});
}

bool CheckTags(const Texts& tags) {
    const auto fits = [](const std::string& tag) { return Engine::CountCharacters(tag) <= MaxTagCharacters; };
    // Unset tags pass, and both limits are inclusive: 10 tags of 32 characters are accepted, but
    // 11 tags or one tag of 33 characters are not.
    if (!tags || (tags->size() <= MaxTags && std::ranges::all_of(*tags, fits))) return true;
    Logger::LogError("Tags validation error! Tags cannot contain more than 10 and each individual tag cannot "
                     "be longer than 32 characters. ");
    return false;
}

} // namespace

// A second call replaces the API object, and a null pointer puts the kit back into the
// uninitialized state.
void Init(std::shared_ptr<RestAPI::QuendryRestAPI> restApi) {
    KitContext::Current().eventSink = std::move(restApi);
}

bool IsInitialized() { return KitContext::Current().eventSink != nullptr; }

void TrackSimpleEvent(SimpleEventData event) {
    // An unset list is sent as an empty one instead of null.
    if (!event.categories) event.categories.emplace();
    if (CheckTags(event.tags)) SendInEnvelope(SimpleSink, Write(std::move(event)));
}

void TrackSimpleEvent(const char* name) { SendInEnvelope(SimpleSink, Write(SimpleEventData{name})); }

void TrackEvent(const std::string& name, const Json& payload) {
    // Compact gives a text, so this picks the overload below and does not call itself.
    TrackEvent(name, GameCore::JsonRecords::Compact(payload));
}

// The payload is inserted as it stands, so it must already be valid JSON. The name level with the
// payload {"n":1} gives { "level" : {"n":1} }; the doubled braces in the format stand for single
// ones.
void TrackEvent(const std::string& name, const std::string& payloadJson) {
    // This sink takes the event as a text inside the body.
    const std::string event = Engine::Format("{{ \"{0}\" : {1} }}", name, payloadJson);
    Api().TrackEvent(GenericSink, {{"event", event}});
}

void TrackUserTags(const std::vector<std::string>& tags) {
    SendInEnvelope(UserTagsSink, {{"tags", Write(tags)}});
}

void TrackExternalPaymentEvent(PayData payment) {
    // This and the next two lines replace whatever the caller has put in these fields.
    payment.appVersion = Api().appVersion();
    payment.pluginVersion = QuendryKitVersion;
    payment.advertisingId = KitContext::Current().advertisingId;
    Api().TrackExternalPaymentEvent(Write(std::move(payment)));
}

void TrackServiceMonitoring(const std::vector<ServiceMonitoringReport>& reports) {
    Json event = {{"type", "monitoring"}, {"happened", UnixMilliseconds()}};
    // Indexing creates the objects elem and data on the way, so the reports end up in
    // elem.data.elements.
    event["elem"]["data"]["elements"] = Write(reports);
    SendInEnvelope(MonitoringSink, event);
}

void TrackTenjinAttribution(const std::map<std::string, std::string>& info) {
    Json event;
    // Each listed key is sent, with null where the info lacks it. Other keys in the info are
    // ignored.
    for (const char* name :
         {"advertising_id",
          "ad_network",
          "campaign_id",
          "campaign_name",
          "site_id",
          "creative_name",
          "remote_campaign_id",
          "deferred_deeplink_url",
          "click_id",
          "analytics_installation_id"})
        event[name] = info.contains(name) ? Json(info.at(name)) : Json();
    // Replaces the null from the loop, so this one key is an empty text when it is missing.
    if (!info.contains("advertising_id")) event["advertising_id"] = "";
    SendInEnvelope(AttributionSink, event);
}

void RegisterComplexEvents(const std::map<std::string, std::string>& descriptions) {
    auto& registered = KitContext::Current().complexEvents;
    registered.clear();
    // Tags and group stay unset here, so there is nothing for CheckTags to test.
    for (const auto& [name, description] : descriptions) registered[name].Description = description;
}

void RegisterComplexEvents(std::map<std::string, ComplexEventRegisterData> events) {
    // Stops at the first entry with refused tags, so one error is logged and the old register
    // stays whole.
    if (std::ranges::all_of(events, [](const auto& entry) { return CheckTags(entry.second.Tags); }))
        KitContext::Current().complexEvents = std::move(events);
}

void RegisterComplexEvent(const std::string& name, ComplexEventRegisterData event) {
    auto& registered = KitContext::Current().complexEvents;
    // The first registration of a name wins; a later one changes nothing.
    if (registered.contains(name))
        return Logger::LogWarning("Complex event {0} is already registered.", name);
    if (CheckTags(event.Tags)) registered.emplace(name, std::move(event));
}

void TrackComplexEvent(
    const std::string& name, std::span<const int> steps, const Text& stepDescription, const Json& stepData) {
    const auto& registered = KitContext::Current().complexEvents;
    // Guarantees the step that StepChain needs.
    if (steps.empty()) return Logger::LogError("Complex event must contain at least one step!");
    if (!registered.contains(name))
        return Logger::LogError(
            "Complex event {0} is not registered! Please, check your usage of RegisterComplexEvent(s) "
            "method.",
            name);
    // The register entry is copied into the event, so it can be used again for the next one.
    SendInEnvelope(
        FunnelSink, Write(ComplexEventData(name, registered.at(name), steps, stepDescription, stepData)));
}

bool TrackBalanceEvent(BalanceEventData event) {
    // The cooldown is tested first, so an event that comes too early logs no tag error.
    if (!HasTrackBalanceEventCooldownPassed() || !CheckTags(event.tags)) return false;
    SendInEnvelope(BalanceSink, Write(std::move(event)));
    // Saved after sending, so an exception on the way starts no cooldown. The time is cut to whole
    // seconds: 5999 ms is stored as 5.
    PlayerPrefsStorage::BalanceEventSentLastTime.value(std::to_string(UnixMilliseconds() / 1000));
    return true;
}

bool HasTrackBalanceEventCooldownPassed() {
    const auto sentAt =
        GameCore::StoredInteger<std::int64_t>(PlayerPrefsStorage::BalanceEventSentLastTime.key);
    // Without a stored time, as before the first event or after a reset, the event may go out.
    if (!sentAt) return true;
    const double seconds = static_cast<double>(UnixMilliseconds()) / 1000 - static_cast<double>(*sentAt);
    const float cooldown = QuendryKitConfig::Get().economicEventsConfig.BalanceEventRequestCooldownMinutes;
    // Sent at 1000 s and asked at 1090500 ms, 90.5 s or about 1.51 minutes have passed: enough for
    // a cooldown of 1.5 minutes, but not for 2.
    return seconds / 60 >= static_cast<double>(cooldown);
}

void ResetTrackBalanceEventCooldown() { PlayerPrefsStorage::BalanceEventSentLastTime.value(std::nullopt); }

void TrackBalanceChangeEvent(BalanceChangeEventType type, BalanceEventData event) {
    // Overwrites the caller's type. Unlike TrackBalanceEvent, this neither tests nor starts the
    // cooldown.
    event.type = type == BalanceChangeEventType::Expense ? "Expense" : "Income";
    if (CheckTags(event.tags)) SendInEnvelope(BalanceChangeSink, Write(std::move(event)));
}

} // namespace QuendryKit::Events::QuendryKitEvents
