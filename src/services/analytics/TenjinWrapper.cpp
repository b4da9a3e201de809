/*
 * Sends events to Tenjin through a routine that first waits out the kit's start-up. Both SendEvent
 * overloads start SendWhenReady and differ in the name's prefix and in whether a value goes along.
 */
#include "services/analytics/TenjinWrapper.h"

#include "engine/core/Log.h"
#include "services/kit/QuendryKitStartUp.h"
#include "services/kit/attribution/TenjinController.h"

namespace GameCore::Statistics {

void TenjinWrapper::SendEvent(const std::string& name) {
    Engine::Start(this, SendWhenReady("tj_" + name, std::nullopt));
}

void TenjinWrapper::SendEvent(std::string name, std::string value) {
    Engine::Start(this, SendWhenReady(std::move(name), std::move(value)));
}

// The parameters are taken by value because the routine may resume frames after its caller has
// returned; references could dangle by then.
Engine::Routine TenjinWrapper::SendWhenReady(std::string name, std::optional<std::string> value) {
    while (QuendryKit::QuendryKitStartUp::IsStarting()) co_yield Engine::NextFrame{};
    // Asked for only after the wait, since the start-up decides whether there is an instance. A
    // null one means that the event is dropped.
    if (Sdk::ITenjin* sdk = QuendryKit::Tenjin::TenjinController::TenjinInstance())
        co_return sdk->SendEvent(name, value);
    Engine::LogWarning("Tenjin SDK KEY not provided! The event " + name + " is dropped.");
}

} // namespace GameCore::Statistics
