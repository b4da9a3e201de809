#include "app/match/hud/actions/AbilityRing.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/gameplay/abilities/BaseAbility.h"

namespace GameCore::UI {

using Common::Game::Abilities::BaseAbility;

// clang-format off
const Engine::FieldTable AbilityRing::fields = Engine::Describe<AbilityRing>("AbilityRing")
    .Field("tweenFill", &AbilityRing::tweenFill);
// clang-format on

void AbilityRing::Show(const BaseAbility& ability, float progress) {
    lastProgress = progress;
    Fill(ability.revertUIProgress() ? progress : 1 - progress);
}

void AbilityRing::Glide(const BaseAbility& ability, float progress) {
    if (progress <= lastProgress) return Show(ability, progress);
    tweenFill->SetStartToCurrentValue();
    tweenFill->to = 1 - progress;
    tweenFill->duration = ability.duration() * (progress - lastProgress);
    lastProgress = progress;
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(tweenFill);
}

void AbilityRing::Fill(float share) {
    tweenFill->enabled(false);
    tweenFill->value(share);
}

} // namespace GameCore::UI
