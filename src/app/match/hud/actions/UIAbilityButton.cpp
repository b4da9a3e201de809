#include "app/match/hud/actions/UIAbilityButton.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/match/hud/LocalPlayer.h"
#include "app/match/hud/Refusal.h"
#include "app/match/hud/actions/AbilityRing.h"
#include "app/match/hud/actions/CageLift.h"
#include "app/match/hud/feedback/UIMapNumericAnimation.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/analytics/GameMetrics.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/gameplay/abilities/IAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Generator.h"

#include <cmath>

namespace GameCore::UI {
namespace {

/// None where the template decides.
std::optional<float> HeightOver(const Data::GameInstance& target) {
    if (const auto* player = dynamic_cast<const Data::PlayerObject*>(&target))
        return player->IsManiac() ? 100 : 150;
    if (dynamic_cast<const Data::Generator*>(&target)) return 80;
    if (dynamic_cast<const Data::Cage*>(&target)) return 250;
    return std::nullopt;
}

} // namespace

using Common::Game::Abilities::BaseAbility;

// clang-format off
const Engine::FieldTable UIAbilityButton::fields = Engine::Describe<UIAbilityButton>("UIAbilityButton")
    .Field("follower", &UIAbilityButton::follower)
    .Field("container", &UIAbilityButton::container)
    .Field("title", &UIAbilityButton::title)
    .Field("button", &UIAbilityButton::button)
    .Field("surroundings", &UIAbilityButton::surroundings)
    .Field("picture", &UIAbilityButton::picture)
    .Field("border", &UIAbilityButton::border)
    .Field("text", &UIAbilityButton::text)
    .Field("tweenAlphaMain", &UIAbilityButton::tweenAlphaMain)
    .Field("doneTweens", &UIAbilityButton::doneTweens);
// clang-format on

void UIAbilityButton::onCreate() {
    button->onClick.Add(this, &UIAbilityButton::OnClick);
    tweenAlphaMain->onFinished.Add(this, &UIAbilityButton::FinishingTweens);
}

void UIAbilityButton::Init(Data::GameInstance& target, BaseAbility& ability) {
    status = ability.GetAbilityTargetStatus(&target);
    text->term(ability.ability.title());
    picture->sprite(MainResourcesCollection::GetAction_Icon(ability.ability.name));
    if (const auto height = HeightOver(target)) follower->relativePosition = {0, *height, 0};

    status->Progress()->ListenUpdates([this](float progress) { OnProgress(progress); }).AddTo(tails);
    BindToStatus();
    status->IsDone()
        ->ListenUpdates([this](bool isDone) {
            if (isDone && isCurrentAbility()) DoneAction();
        })
        .AddTo(tails);
    ability.carrier->playerAbilities->CurrentAbility
        .Bind([this] { surroundings->active(isCurrentAbility()); })
        .AddTo(tails);
}

void UIAbilityButton::PlayNumericAnimation(const Data::GameInstance& target, float value) {
    if (value == 0) return;
    const int percent = Engine::Truncate(std::nearbyint(value * 100));
    for (const auto& button : HudObject()->FindAll<UIAbilityButton>(Engine::Inactive::Include)) {
        if (button->status->Target() != &target) continue;
        const auto fontSize = static_cast<float>(50 + 5 * std::abs(percent));
        return UIMapNumericAnimation::inst()->Init(
            std::to_string(percent), fontSize, button->object(), percent >= 0);
    }
}

void UIAbilityButton::BindToStatus() {
    status->StatusObjectHasToBeColored()
        ->BindGraph([this](bool v) { SetColored(v); })
        .AddTo(_showStatusConnector);
    status->StatusObjectHasToBeShown()
        ->BindGraph([this](bool v) { SetShown(v); })
        .AddTo(_showStatusConnector);
    status->StatusObjectHasToShowText()
        ->BindGraph([this](bool v) { title->active(v); })
        .AddTo(_showStatusConnector);
    // The statuses of distant targets don't notify, and being caged puts the player at a distance at once.
    const auto hideIfStale = [this](bool isLocked) {
        if (isLocked && !status->StatusObjectHasToBeShown()->value()) SetShown(false);
    };
    status->Ability()
        ->carrier->isLocked->ListenUpdates(hideIfStale, Priority::Post)
        .AddTo(_showStatusConnector);
    if (const auto* player = dynamic_cast<const Data::PlayerObject*>(status->Target()))
        BindCageLift(follower, *player).AddTo(_showStatusConnector);
}

void UIAbilityButton::SetColored(bool isColored) {
    for (const auto& image : container->FindAll<Engine::Image>(Engine::Inactive::Include))
        image->isGrey = !isColored;
}

void UIAbilityButton::SetShown(bool isShown) {
    if (isShown && !container->active()) border->Show(*status->Ability(), status->Progress()->value());
    container->active(isShown);
}

void UIAbilityButton::OnProgress(float progress) {
    const BaseAbility& ability = *status->Ability();
    if (ability.useTweenFillProgress()) return border->Glide(ability, progress);
    const bool isDone = tweenAlphaMain->enabled() || status->IsDone()->value();
    if (isDone)
        border->Empty();
    else
        border->Show(ability, progress);
}

void UIAbilityButton::DoneAction() {
    _showStatusConnector.Dispose();
    container->active(true);
    follower->isFreezed = true;
    border->Empty();
    AudioManager::Play(AudioList::MenuClick);
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(doneTweens);
}

void UIAbilityButton::FinishingTweens() {
    Varnick::Tools::VarnickTweensAnimator::SetNull(doneTweens);
    follower->isFreezed = false;
    container->active(false);
    BindToStatus();
}

void UIAbilityButton::OnClick() {
    const Data::PlayerObject* const me = StartedLocalPlayer();
    if (!me) return;
    BaseAbility& ability = *status->Ability();
    const auto& abilities = *me->playerAbilities;
    // On the way, another tap walks to where the target is by now.
    const bool isInUse = abilities.CurrentAbilityTargetStatus.value() == status &&
        IsPastMoving(abilities.CurrentAbilityState.value());
    if (!ability.IsActive()->value()) {
        Refuse(ability.LocalizationTagOfDisabledAbility());
    } else if (isInUse) {
        AudioManager::Play(AudioList::MenuClickError);
    } else if (!abilities.AllowUseAbility->value() || !status->CanGetCloserAndTrigger()->value()) {
        Refuse(NotReadyTerm);
    } else if (me->playerMovement->MovingInput && (ability.repeatable() || !status->CanTrigger()->value())) {
        Refuse("Map_message_abilityStandStill"); // the joystick would end the use, or the walk to it, at once
    } else {
        Statistics::GameMetrics::SendTutorialStep(ability.ability.name);
        AudioManager::Play(AudioList::GameAbilityUse);
        me->playerMovement->Input(ability, *status->Target());
    }
}

bool UIAbilityButton::isCurrentAbility() const {
    const BaseAbility* const ability = status->Ability();
    return ability->carrier->playerAbilities->CurrentAbility.value() == ability;
}

} // namespace GameCore::UI
