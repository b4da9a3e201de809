#pragma once

#include "config/League.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class Routine;
class TextLabel;
class Tweener;
} // namespace Engine

namespace Varnick::Tools {
class VarnickAnimationGlowSparks;
}

namespace GameCore::UI {

class UIRatingStars;

/// A character's rank before and after a match, on the rating tile. It moves the stars from one to the other.
class UIRewardsRangElement final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Records the rank before the match's result is in the profile.
    void Prepare(int charId) { previous = RankOf(charId); }
    /// Records the rank after it.
    void Init(int charId) { current = RankOf(charId); }

    /// The stars gained, or lost if negative.
    int GetRankDelta() const { return current.sum() - previous.sum(); }
    /// All stars before the match, with those of the lower leagues.
    int GetRangPoint() const { return previous.sum(); }

    // The experience that decides in the league before the match whether a star is lost, or one or two are
    // won.

    int GetMinExp() const { return previousLeague().decExp; }
    int GetMaxExp() const { return previousLeague().incExp; }
    int GetMax2Exp() const { return previousLeague().inc2Exp; }

    bool staysInTopLeague() const;

    /// Shows the previous rank, and after a delay its change. The object must be active.
    void Play(float startDelay);

private:
    using Glow = Varnick::Tools::VarnickAnimationGlowSparks;

    struct Rank {
        int sum() const { return points + StarsPerLeague * league; }

        int league = 0;
        int points = 0;
    };

    static constexpr int StarsPerLeague = 3;

    const Data::League& previousLeague() const;
    static Rank RankOf(int charId);
    static Engine::Routine RepeatGlow(Engine::Handle<Glow> glow, float startDelay);

    Engine::Routine AnimStars(float startDelay);
    void ShowLeague(int league);

    Engine::Handle<UIRatingStars> stars;
    Engine::Handle<Engine::TextLabel> rankValue;
    Engine::Handle<Engine::Tweener> rankPulse;
    Engine::Handle<Engine::SceneObject> sprMainWin, sprMainLose;
    Engine::Handle<Glow> winAnimation, loseAnimation;

    Rank previous, current;
};

} // namespace GameCore::UI
