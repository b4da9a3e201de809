/*
 * Shows a row of stars and animates the gain or loss of one. SetStateRewards sets the starting
 * point and remembers it in countStar, from which each StartAnim moves on by one step. UpdateStars
 * changes only the look, and leaves countStar alone.
 */
#include "app/ui/menus/UIRatingStars.h"

#include "app/ui/kit/VarnickTweensAnimator.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable UIRatingStars::fields =
    Engine::Describe<UIRatingStars>("UIRatingStars").Field("ratingStats", &UIRatingStars::ratingStats);

void UIRatingStars::UpdateStars(int lit) {
    using namespace Varnick::Tools::VarnickTweensAnimator;
    // The stars count from 1: with lit at 2, the first two are set to their finish and the rest to
    // null.
    for (int number = 1; const auto& star : ratingStats) number++ <= lit ? SetFinish(star) : SetNull(star);
}

void UIRatingStars::SetStateRewards(int lit) {
    UpdateStars(lit);
    // Keeps the count between 0 and the number of stars, as the index calculations below expect.
    countStar = std::clamp(lit, 0, static_cast<int>(ratingStats.size()));
}

void UIRatingStars::StartAnim(DirectionAnimStars direction) {
    direction == DirectionAnimStars::Forward ? GainPoint() : LosePoint();
}

void UIRatingStars::GainPoint() {
    using namespace Varnick::Tools::VarnickTweensAnimator;
    // With 2 of 5 stars lit, the star at index 2 plays and the count becomes 3.
    if (countStar < std::ssize(ratingStats))
        return PlayFormStart(ratingStats[static_cast<std::size_t>(countStar++)]);
    // A gain on a full row wraps around: all stars play from their end, and the count starts again
    // at 0.
    countStar = 0;
    PlayFormEnd(ratingStats);
}

void UIRatingStars::LosePoint() {
    using namespace Varnick::Tools::VarnickTweensAnimator;
    if (countStar > 0) return PlayFormEnd(ratingStats[static_cast<std::size_t>(--countStar)]);
    // The reverse wrap: a loss on an empty row fills it, so the next loss takes the last star.
    countStar = static_cast<int>(ratingStats.size());
    PlayFormStart(ratingStats);
}

} // namespace GameCore::UI
