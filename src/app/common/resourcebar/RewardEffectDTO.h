#pragma once

#include "engine/core/math/Vector3.h"

#include <functional>
#include <optional>

namespace GameCore::UI::Effects {

enum class EffectType { GoldRewardEffect, SilverRewardEffect, ExperienceRewardEffect };

/// One flight of coins, between two world positions.
struct RewardEffectDTO {
    Engine::Vector3 StartPositionParameter;
    Engine::Vector3 EndPositionParameter;
    int RewardAmountParameter = 0;
    /// Seconds that each coin rests where it has scattered to.
    std::optional<float> DelayBetweenStates{};
    /// Gets the share of each coin that arrives. The shares add up to the amount.
    std::function<void(int share)> OnUnitReachedTarget{};
};

} // namespace GameCore::UI::Effects
