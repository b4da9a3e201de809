/*
 * Holds the records that the event senders fill in, each with a Fields function that pairs its
 * members with their JSON keys. Fields hands every pair to a callable, so one table describes the
 * record to whatever code walks it. A new member needs a line in that table as well, or it is left
 * out of the JSON.
 */
#pragma once

#include "engine/core/Json.h"
#include "services/kit/events/ComplexEventRegisterData.h"

#include <cstdint>

namespace QuendryKit::Events {

struct SimpleEventData {
    std::string type; ///< the event's name
    Text description{};
    // Starts as an empty text, whereas the data of a BalanceEventData starts as a default Json
    // value.
    Engine::Json data = "";
    Texts categories{};
    Texts tags{};
    Text abGroup{};
};

void Fields(SimpleEventData& event, auto field) {
    field("type", event.type);
    field("description", event.description);
    field("data", event.data);
    field("categories", event.categories);
    field("tags", event.tags);
    field("abGroup", event.abGroup);
}

// For the data {"shop": {"price": 5}}, the path to the 5 is "shop", "price".
struct FieldDescription {
    std::vector<std::string> path; ///< the keys that lead to it in the event's data
    std::string description;
};

void Fields(FieldDescription& described, auto field) {
    field("path", described.path);
    field("description", described.description);
}

// TrackBalanceChangeEvent turns this into the event's type text.
enum class BalanceChangeEventType { Expense, Income };

struct BalanceEventData {
    // TrackBalanceChangeEvent overwrites this, while TrackBalanceEvent sends what the caller has
    // put here.
    std::string type{}; ///< set by the sender
    Text description{};
    Engine::Json data{};
    Texts categories{};
    std::optional<std::vector<FieldDescription>> fieldDescriptions{};
    Texts tags{};
    Text abGroup{};
};

void Fields(BalanceEventData& event, auto field) {
    field("type", event.type);
    field("description", event.description);
    field("data", event.data);
    field("categories", event.categories);
    field("fieldDescriptions", event.fieldDescriptions);
    field("tags", event.tags);
    field("abGroup", event.abGroup);
}

struct ServiceMonitoringReport {
    std::string name;
    Text error{};
    std::string type{};
    Text response{};
    std::int64_t ping = 0; ///< milliseconds
    // Zero means that there is no status to report, and the key is then left out.
    std::int64_t code = 0; ///< the HTTP status
};

/// This table skips unset fields, so it can write a report but not read one.
void Fields(ServiceMonitoringReport& report, auto field) {
    field("name", report.name);
    // Passed on even when unset, unlike the response and the code.
    field("error", report.error);
    field("type", report.type);
    if (report.response) field("response", report.response);
    field("ping", report.ping);
    if (report.code != 0) field("code", report.code);
}

struct PayData {
    std::string bill; ///< the store's receipt
    std::string currency;
    Text payload{};
    double price = 0;
    std::string productId;
    std::string sig;
    Text advertisingId{}, appVersion{}, pluginVersion{}; ///< set by the sender
    // Comes from the caller, unlike the three fields above.
    Text abGroup{};
};

// Passes on all the fields, set or not, in contrast to the monitoring report.
void Fields(PayData& payment, auto field) {
    field("bill", payment.bill);
    field("currency", payment.currency);
    field("payload", payment.payload);
    field("price", payment.price);
    field("productId", payment.productId);
    field("sig", payment.sig);
    field("advertisingId", payment.advertisingId);
    field("appVersion", payment.appVersion);
    field("pluginVersion", payment.pluginVersion);
    field("abGroup", payment.abGroup);
}

} // namespace QuendryKit::Events
