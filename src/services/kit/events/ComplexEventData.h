#pragma once

#include "engine/core/Json.h"
#include "services/kit/events/ComplexEventRegisterData.h"

#include <span>

namespace QuendryKit::Events {

/// A funnel event, which names the steps that the player has taken.
struct ComplexEventData {
    /// The description and the data belong to the last step. Without steps this logs a warning.
    ComplexEventData(
        std::string name,
        ComplexEventRegisterData registered,
        std::span<const int> steps,
        const Text& stepDescription,
        const Engine::Json& stepData);

    std::string type;
    Text description;
    Texts tags;
    Text abGroup;
    Engine::Json elem; ///< the first step, which holds the next one
};

void Fields(ComplexEventData& event, auto field) {
    field("type", event.type);
    field("description", event.description);
    field("tags", event.tags);
    field("abGroup", event.abGroup);
    field("elem", event.elem);
}

} // namespace QuendryKit::Events
