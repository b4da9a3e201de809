/*
 * Holds the settings of one type of flight and decides how many coins an amount becomes, so that a
 * large reward doesn't need one coin for each unit. Coins of earlier nominals are drawn larger.
 */
#include "app/common/resourcebar/RewardEffect.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI::Effects {

// clang-format off
const Engine::FieldTable RewardEffect::fields = Engine::Describe<RewardEffect>("RewardEffect")
    .Field("type", &RewardEffect::Type, {
        {"gold", EffectType::GoldRewardEffect},
        {"silver", EffectType::SilverRewardEffect},
        {"experience", EffectType::ExperienceRewardEffect}})
    .Field("RewardTemplate", &RewardEffect::RewardTemplate)
    .Field("EndEffectTemplate", &RewardEffect::EndEffectTemplate)
    .Field("Nominals", &RewardEffect::Nominals)
    .Field("MinCountsForChangeNominal", &RewardEffect::MinCountsForChangeNominal)
    .Field("Scale", &RewardEffect::Scale)
    .Field("MaxScaleCoefficient", &RewardEffect::MaxScaleCoefficient)
    .Field("TimeToSpawn", &RewardEffect::TimeToSpawn)
    .Field("Radius", &RewardEffect::Radius)
    .Field("RadiusRangeMin", &RewardEffect::RadiusRangeMin)
    .Field("SpeedMovingAfterSpawn", &RewardEffect::SpeedMovingAfterSpawn)
    .Field("MinSpeedCoefficient", &RewardEffect::MinSpeedCoefficient)
    .Field("SpeedMoving", &RewardEffect::SpeedMoving)
    .Field("SpeedCoefficient", &RewardEffect::SpeedCoefficient);
// clang-format on

Denomination RewardEffect::ChooseDenomination(int amount) const {
    // The default has a count of 0, so the flight spawns nothing and ends.
    if (amount <= 0) return {};
    // Stands if `Nominals` is empty: one coin for each unit.
    Denomination chosen{.count = amount};
    for (std::size_t i = 0; i < Nominals.size(); ++i) {
        // Rounds up, so that a remainder gets a coin: 25 in tens is 24 / 10 + 1 = 3. A nominal
        // must not be 0.
        chosen = {.nominal = Nominals[i], .count = (amount - 1) / Nominals[i] + 1};
        // With nominals 100, 10 and 1, a minimum of 5 and an amount of 230, the hundreds give 3
        // coins and are passed over, and the tens give 23 and are taken.
        if (chosen.count < MinCountsForChangeNominal) continue;
        chosen.scaleCoefficient = ScaleCoefficientOf(i);
        break;
    }
    return chosen;
}

float RewardEffect::ScaleCoefficientOf(std::size_t nominalIndex) const {
    const auto last = static_cast<float>(Nominals.size() - 1);
    const float position = Engine::Mathf::InverseLerp(0, last, static_cast<float>(nominalIndex));
    // For three nominals and a maximum of 2, the scales are 2, 1.5 and 1. A maximum below 1 counts
    // as 1.
    return Engine::Mathf::Lerp(std::max(MaxScaleCoefficient, 1.f), 1.f, position);
}

} // namespace GameCore::UI::Effects
