/*
 * Compares a character's rank in two readings of the profile and plays the difference star by
 * star. `Prepare` takes the first reading, `Init` the second, and `Play` needs both. Ranks are
 * compared as a single number of stars, three for each league, so a change across leagues is plain
 * subtraction. The stars and the glow run as separate routines with the same initial delay.
 */
#include "app/match/rewards/UIRewardsRangElement.h"

#include "app/common/kit/UIRatingStars.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/kit/decorations/VarnickAnimationGlowSparks.h"
#include "app/common/text/FormatTerm.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweener.h"

namespace GameCore::UI {

namespace {

constexpr int TopLeague = 100;
constexpr float SecondsPerStar = 0.5f;
constexpr float SecondsPerGlow = 0.8f;

} // namespace

// clang-format off
const Engine::FieldTable UIRewardsRangElement::fields = Engine::Describe<UIRewardsRangElement>("UIRewardsRangElement")
    .Field("stars", &UIRewardsRangElement::stars)
    .Field("rankValue", &UIRewardsRangElement::rankValue)
    .Field("rankPulse", &UIRewardsRangElement::rankPulse)
    .Field("sprMainWin", &UIRewardsRangElement::sprMainWin)
    .Field("sprMainLose", &UIRewardsRangElement::sprMainLose)
    .Field("winAnimation", &UIRewardsRangElement::winAnimation)
    .Field("loseAnimation", &UIRewardsRangElement::loseAnimation);
// clang-format on

const Data::League& UIRewardsRangElement::previousLeague() const {
    return Data::Config::Inst().Leagues[previous.league];
}

// The league alone isn't enough: a star lost there is still a change, and has to be reported as
// one.
bool UIRewardsRangElement::staysInTopLeague() const {
    return current.league == TopLeague && GetRankDelta() == 0;
}

void UIRewardsRangElement::Play(float startDelay) {
    const int delta = GetRankDelta();
    stars->SetStateRewards(previous.points);
    ShowLeague(previous.league);
    sprMainWin->active(delta > 0);
    sprMainLose->active(delta < 0);
    // An unchanged rank is already fully shown, so neither routine is started.
    if (delta == 0) return;
    Engine::Start(this, AnimStars(startDelay));
    Engine::Start(this, RepeatGlow(delta > 0 ? winAnimation : loseAnimation, startDelay));
}

// Reads the profile at the moment of the call, so the two records differ only if the result
// arrived between them.
UIRewardsRangElement::Rank UIRewardsRangElement::RankOf(int charId) {
    const auto& character = Data::Profile::Current().Characters().Get(charId);
    return {character.League().value(), character.Rating().value()};
}

Engine::Routine UIRewardsRangElement::RepeatGlow(Engine::Handle<Glow> glow, float startDelay) {
    co_yield Engine::Seconds{startDelay};
    // Repeats for as long as the handle is set; one that is empty ends the routine after the
    // delay.
    while (glow) {
        glow->Play();
        co_yield Engine::Seconds{SecondsPerGlow};
    }
}

Engine::Routine UIRewardsRangElement::AnimStars(float startDelay) {
    co_yield Engine::Seconds{startDelay};
    const bool gains = GetRankDelta() > 0;
    int league = previous.league;
    // The count falls only when a star moves. From league 4 with 2 stars, a gain of 2 takes three
    // steps: the third star fills the row, the row turns to league 5, and its first star lights
    // up. In numbers, 14 becomes 16, which is 3 * 5 + 1. Losses run the same way backwards and
    // turn at an empty row.
    for (int count = std::abs(GetRankDelta()); count > 0;) {
        // Turning the whole row into that of the next league takes a step, but no star.
        if (stars->CountStar() == (gains ? StarsPerLeague : 0)) {
            league += gains ? 1 : -1;
            ShowLeague(league);
            Varnick::Tools::VarnickTweensAnimator::PlayFormStart(rankPulse);
        } else {
            --count;
        }
        stars->StartAnim(gains ? DirectionAnimStars::Forward : DirectionAnimStars::Backward);
        co_yield Engine::Seconds{SecondsPerStar};
    }
}

void UIRewardsRangElement::ShowLeague(int league) { rankValue->text(FormatTerm("Rewards_league", league)); }

} // namespace GameCore::UI
