#pragma once

#include "services/kit/events/EventRecords.h"

#include <map>
#include <memory>
#include <span>
#include <stdexcept>

namespace QuendryKit::RestAPI {
class QuendryRestAPI;
}

/// Analytics events for the kit's backend. An event with more than 10 tags, or with a tag of more than 32
/// characters, is logged and dropped.
namespace QuendryKit::Events::QuendryKitEvents {

/// Thrown by every `Track` function before `Init`.
struct NotInitialized : std::logic_error {
    NotInitialized() : logic_error("Trying to track event but NetSystem has not been initialized yet!") {}
};

void Init(std::shared_ptr<RestAPI::QuendryRestAPI> restApi);
bool IsInitialized();

void TrackSimpleEvent(SimpleEventData event);
/// An event that is just a name. Unlike the others, it's sent without a list of categories.
void TrackSimpleEvent(const char* name);
void TrackEvent(const std::string& name, const Engine::Json& payload);
void TrackEvent(const std::string& name, const std::string& payloadJson);
void TrackUserTags(const std::vector<std::string>& tags);
void TrackExternalPaymentEvent(PayData payment);
void TrackServiceMonitoring(const std::vector<ServiceMonitoringReport>& reports);
void TrackTenjinAttribution(const std::map<std::string, std::string>& info);

// Funnels

/// Replaces the register by events with a name and a description.
void RegisterComplexEvents(const std::map<std::string, std::string>& descriptions);
/// Replaces the register, unless the tags of an entry are refused.
void RegisterComplexEvents(std::map<std::string, ComplexEventRegisterData> events);
void RegisterComplexEvent(const std::string& name, ComplexEventRegisterData event);
/// The description and the data belong to the last step.
void TrackComplexEvent(
    const std::string& name,
    std::span<const int> steps,
    const Text& stepDescription,
    const Engine::Json& stepData);

// Balances

/// Returns false when the event is dropped, as it is during the cooldown after the last one.
bool TrackBalanceEvent(BalanceEventData event);
bool HasTrackBalanceEventCooldownPassed();
void ResetTrackBalanceEventCooldown();
void TrackBalanceChangeEvent(BalanceChangeEventType type, BalanceEventData event);

} // namespace QuendryKit::Events::QuendryKitEvents
