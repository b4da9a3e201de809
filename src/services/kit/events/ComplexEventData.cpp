/*
 * Builds the nested JSON of a funnel event. The constructor packs the time, description and data
 * into a leaf, and StepChain wraps one object per step around it.
 */
#include "services/kit/events/ComplexEventData.h"

#include "engine/core/time/TimeSource.h"
#include "services/common/JsonRecords.h"
#include "services/kit/Logger.h"

namespace QuendryKit::Events {
namespace {

using Engine::Json;

// Steps 1, 2 and 3 give step 1, whose elem holds step 2, whose elem holds step 3 with the leaf's
// keys and a null elem. The steps must not be empty, because front() needs one.
Json StepChain(std::span<const int> steps, const Json& leaf) {
    const bool isLast = steps.size() == 1;
    Json step = {{"step", steps.front()}, {"elem", isLast ? Json() : StepChain(steps.subspan(1), leaf)}};
    if (isLast) step.update(leaf);
    return step;
}

} // namespace

ComplexEventData::ComplexEventData(
    std::string name,
    ComplexEventRegisterData registered,
    std::span<const int> steps,
    const Text& stepDescription,
    const Json& stepData)
    : type(std::move(name)), tags(std::move(registered.Tags)), abGroup(std::move(registered.AbGroup)) {
    // An empty text leaves the description unset.
    if (!registered.Description.empty()) description = std::move(registered.Description);
    if (steps.empty()) {
        Logger::LogWarning("Complex event data must include at least one step!");
        return;
    }
    const Json leaf = {
        {"happened", Engine::UtcNow().time_since_epoch().count()},
        {"description", GameCore::JsonRecords::Write(stepDescription)},
        {"data", stepData},
    };
    elem = StepChain(steps, leaf);
}

} // namespace QuendryKit::Events
