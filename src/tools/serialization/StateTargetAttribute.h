#pragma once

namespace GameCore::Tools {

/// Who receives a replicated state.
enum class StateTargetTypes { All, OnlyLocal, AllInRange };

/// Which updates consider a replicated state; flags. One without any takes part in all.
enum class StateUpdateFrequency { HighFrequency = 1, MediumFrequency = 2, MinFrequency = 4 };

constexpr StateUpdateFrequency operator|(StateUpdateFrequency a, StateUpdateFrequency b) {
    return static_cast<StateUpdateFrequency>(static_cast<int>(a) | static_cast<int>(b));
}

/// The bits that a viewer's range must have. Nearer viewers have more bits; 0 matches any distance.
enum class StateDeliveryDistances { BigRange = 1, MediumRange = 3, SmallRange = 7 };

/// How a replicated state is delivered.
struct StateTargetAttribute {
    StateTargetTypes TargetType = StateTargetTypes::All;
    StateUpdateFrequency Frequency = StateUpdateFrequency::HighFrequency;
    StateDeliveryDistances Range{};
    bool UseHistory = false;
    bool UsedByInput = false;
};

} // namespace GameCore::Tools
