/*
 * Shows a count of lit stars in a row and animates it point by point. SetStateRewards sets the
 * starting count, and StartAnim then moves it by one, wrapping at both ends.
 */
#include "app/common/kit/UIRatingStars.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable UIRatingStars::fields =
    Engine::Describe<UIRatingStars>("UIRatingStars").Field("ratingStats", &UIRatingStars::ratingStats);

void UIRatingStars::UpdateStars(int lit) {
    using namespace Varnick::Tools::VarnickTweensAnimator;
    // Numbers run from 1, so with lit at 2 the first two stars are lit and the rest unlit.
    for (int number = 1; const auto& star : ratingStats) number++ <= lit ? SetFinish(star) : SetNull(star);
}

void UIRatingStars::SetStateRewards(int lit) {
    UpdateStars(lit);
    countStar = std::clamp(lit, 0, static_cast<int>(ratingStats.size()));
}

void UIRatingStars::StartAnim(DirectionAnimStars direction) {
    direction == DirectionAnimStars::Forward ? GainPoint() : LosePoint();
}

void UIRatingStars::GainPoint() {
    // The count before the gain is the index of the next star: at 1, the star with index 1 lights
    // up and the count becomes 2. A full row fades out and starts again at 0.
    if (countStar < std::ssize(ratingStats)) return PlayAnimationRewards(countStar++, true);
    countStar = 0;
    PlayAllAnimation(false);
}

void UIRatingStars::LosePoint() {
    // The count drops first, so at 2 the star with index 1 fades. At 0 the whole row lights up and
    // the count becomes full.
    if (countStar > 0) return PlayAnimationRewards(--countStar, false);
    countStar = static_cast<int>(ratingStats.size());
    PlayAllAnimation(true);
}

void UIRatingStars::PlayAllAnimation(bool forwards) {
    for (int star = 0; star < std::ssize(ratingStats); ++star) PlayAnimationRewards(star, forwards);
}

void UIRatingStars::PlayAnimationRewards(int star, bool forwards) {
    using namespace Varnick::Tools::VarnickTweensAnimator;
    const auto& lighting = ratingStats.at(static_cast<std::size_t>(star));
    forwards ? PlayFormStart(lighting) : PlayFormEnd(lighting);
}

} // namespace GameCore::UI
