#pragma once

#include "app/common/resourcebar/RewardEffectDTO.h"
#include "engine/scene/SceneObject.h"

#include <vector>

namespace GameCore::UI::Effects {

/// What each coin of a flight is worth, and how it is drawn.
struct Denomination {
    int nominal = 1;
    int count = 0;
    float scaleCoefficient = 1;
};

/// The settings of one type of flying coins. Distances are in world units.
class RewardEffect final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The first of `Nominals` that gives enough coins, or else the last.
    Denomination ChooseDenomination(int amount) const;

    EffectType Type = EffectType::GoldRewardEffect;
    Engine::Handle<Engine::SceneObject> RewardTemplate;    ///< a coin
    Engine::Handle<Engine::SceneObject> EndEffectTemplate; ///< the flash of its arrival

    std::vector<int> Nominals;
    int MinCountsForChangeNominal = 0;
    float Scale = 1;
    float MaxScaleCoefficient = 1; ///< for the first of `Nominals`; the last has 1
    float TimeToSpawn = 0;         ///< seconds between two coins

    float Radius = 0;         ///< of the ring that the coins scatter to
    float RadiusRangeMin = 0; ///< its inner radius, as a share of that
    float SpeedMovingAfterSpawn = 0;
    float MinSpeedCoefficient = 1; ///< scattering slows down by at most this factor
    float SpeedMoving = 0;
    float SpeedCoefficient = 0; ///< percent by which the speed changes in each frame

    /// The latest flight. Those that still run follow its positions and its pause.
    RewardEffectDTO flight;

private:
    bool needsFrames() const override { return false; }
    float ScaleCoefficientOf(std::size_t nominalIndex) const;
};

} // namespace GameCore::UI::Effects
