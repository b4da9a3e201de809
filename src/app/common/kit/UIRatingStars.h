#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Tweener;
}

namespace GameCore::UI {

enum class DirectionAnimStars { Forward, Backward };

/// A character's rank points within its league: `<ui.RatingStars starSize="60"/>`.
class UIRatingStars final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Lights the first stars at once. Doesn't change `CountStar`.
    void UpdateStars(int lit);
    /// The same, and `StartAnim` continues from there.
    void SetStateRewards(int lit);
    /// Gains or loses one point. Beyond either end, the whole row turns into that of the next league.
    void StartAnim(DirectionAnimStars direction);

    // These light stars up or fade them out, and don't change `CountStar`.

    void PlayAllAnimation(bool forwards);
    /// The first star is 0.
    void PlayAnimationRewards(int star, bool forwards);

    int CountStar() const { return countStar; }

private:
    bool needsFrames() const override { return false; }

    void GainPoint();
    void LosePoint();

    std::vector<Engine::Handle<Engine::Tweener>> ratingStats; ///< each lights one star
    int countStar = 0;
};

} // namespace GameCore::UI
