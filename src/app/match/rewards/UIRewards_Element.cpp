/*
 * Fills one reward tile, brings it on screen after a delay and explains it when tapped. Each of
 * the four filling methods ends in PlayAnimation, which shows the object and starts its tween and
 * its sound. What the filling left in thisDescription, points and tapSound decides what Explain
 * does on a later tap. TimeAnimation reads the delay that PlayAnimation wrote, so it has to be
 * asked after the filling.
 */
#include "app/match/rewards/UIRewards_Element.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/UII2Localize.h"
#include "engine/core/text/Format.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweener.h"

namespace GameCore::UI {

namespace {

// Both the first delay and the gap between neighbours: step 0 starts after 0.4 seconds, step 1
// after 0.8 and step 2 after 1.2.
constexpr float SecondsPerTile = 0.4f;

} // namespace

// clang-format off
const Engine::FieldTable UIRewards_Element::fields = Engine::Describe<UIRewards_Element>("UIRewards_Element")
    .Field("sprIcon", &UIRewards_Element::sprIcon)
    .Field("tint", &UIRewards_Element::tint)
    .Field("labelValue", &UIRewards_Element::labelValue)
    .Field("labelCaption", &UIRewards_Element::labelCaption)
    .Field("appearance", &UIRewards_Element::appearance);
// clang-format on

float UIRewards_Element::DelayOf(int stepNum) { return static_cast<float>(stepNum + 1) * SecondsPerTile; }

void UIRewards_Element::Init(int iconId, int exp, int gold, const std::string& term, int stepNum) {
    ShowIcon(MainResourcesCollection::GetReward_Icon(iconId));
    labelValue->text(std::to_string(exp));
    labelCaption->term(term + "_caption");
    thisDescription = UII2Localize::GetLocalization(term);
    points = Points{exp, gold};
    PlayAnimation(stepNum);
}

void UIRewards_Element::InitRankBonus(int stepNum, int bonusPercents, Data::Role role) {
    ShowIcon(MainResourcesCollection::GetRankBonus_Icon(role));
    labelValue->text(Engine::Format("+{0}%", bonusPercents));
    thisDescription = UII2Localize::GetLocalization("RankBonusTooltip");
    PlayAnimation(stepNum);
}

void UIRewards_Element::InitRating(int stepNum, Data::Role role, std::string description) {
    // The plain sprite is set here instead of going through ShowIcon, so tint keeps the colour it
    // had.
    sprIcon->sprite(MainResourcesCollection::GetRatingIcon_Icon(role));
    thisDescription = std::move(description);
    PlayAnimation(stepNum);
}

void UIRewards_Element::InitPremium(int stepNum, int bonusPercents, int expBonus, int silverBonus) {
    labelValue->text(Engine::Format("+{0}%", bonusPercents));
    thisDescription = FormatTerm("Rewards_premium_tooltip", expBonus, silverBonus);
    tapSound = AudioList::MenuClick;
    PlayAnimation(stepNum);
}

float UIRewards_Element::TimeAnimation() const { return appearance->delay + appearance->duration; }

void UIRewards_Element::onCreate() {
    object()->Get<Engine::Button>()->onClick.Add(this, &UIRewards_Element::Explain);
}

void UIRewards_Element::ShowIcon(const Engine::Sprite& icon) {
    sprIcon->tintedSprite(icon);
    tint->color = icon.iconColor;
}

void UIRewards_Element::PlayAnimation(int stepNum) {
    object()->active(true);
    // The delay is set before the tween starts, and the sound gets the same one, so that both
    // begin together.
    appearance->delay = DelayOf(stepNum);
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(appearance);
    AudioManager::Play(AudioList::RewardAppear, appearance->delay);
}

void UIRewards_Element::Explain() {
    AudioManager::Play(tapSound);
    const auto tooltips = TooltipManager::Instance();
    // Points exist after Init even if both values are 0, so a statistic without gains still gets
    // the progress tooltip.
    if (points) return tooltips->SetProgressText(object(), thisDescription, points->exp, {}, points->gold);
    tooltips->SetSpeachText(object(), thisDescription, BubbleDir::Up_HorizontalAuto, {}, true);
}

} // namespace GameCore::UI
