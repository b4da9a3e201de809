/*
 * Keeps the gold and silver amounts last sent to the labels, and moves them along two paths.
 * Normally `Follow` passes on the profile's changes. During a coin flight the currency's flag
 * blocks that path, and the effect's count callback adds the arriving shares instead. Both paths
 * end in `EffectOfCurrencyAccrual`, which animates the label or writes it directly. When the
 * flight ends, the flag is cleared and the profile's amount is set, so a change ignored meanwhile
 * still reaches the bar.
 */
#include "app/common/resourcebar/UIReferenceResources.h"

#include "app/common/flow/IScreens.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/TweenValue.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/resourcebar/EffectManager.h"
#include "backend/profile/FollowProfile.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

namespace {

/// Sets the flag, and returns a callback that clears it and then runs the two others.
std::function<void()>
HoldUntilEnded(bool& flag, std::function<void()> catchUp, std::function<void()> onEnded) {
    // Set while the arguments of `PlayEffect` are built, so the flag is already up when the effect
    // starts. The callback keeps a reference to it, so the flag's owner must outlive the effect.
    flag = true;
    return [&flag, catchUp = std::move(catchUp), onEnded = std::move(onEnded)] {
        flag = false;
        // Runs before `onEnded`, so that the caller's code finds the bar on its final amount.
        catchUp();
        if (onEnded) onEnded();
    };
}

} // namespace

// clang-format off
const Engine::FieldTable UIReferenceResources::fields = Engine::Describe<UIReferenceResources>("UIReferenceResources")
    .Field("levelLabel", &UIReferenceResources::levelLabel)
    .Field("goldLabel", &UIReferenceResources::goldLabel)
    .Field("silverLable", &UIReferenceResources::silverLable)
    .Field("levelButton", &UIReferenceResources::levelButton)
    .Field("goldButton", &UIReferenceResources::goldButton)
    .Field("silverButton", &UIReferenceResources::silverButton)
    .Field("LevelIcon", &UIReferenceResources::LevelIcon)
    .Field("GoldIcon", &UIReferenceResources::GoldIcon)
    .Field("SilverIcon", &UIReferenceResources::SilverIcon);
// clang-format on

Engine::Handle<UIReferenceResources> UIReferenceResources::Instance() {
    return StateMachine::panelPool()->Get<UIReferenceResources>();
}

void UIReferenceResources::Gold(int v) { EffectOfCurrencyAccrual(gold, v, *goldLabel); }
void UIReferenceResources::Silver(int v) { EffectOfCurrencyAccrual(silver, v, *silverLable); }

// The bar lives as long as the effect manager, so its own callbacks may use `this`.

void UIReferenceResources::FlyGold(
    Engine::Vector3 from, int amount, std::optional<float> pause, std::function<void()> onEnded) {
    const auto owned = [] { return Data::Profile::Current().Gold().value(); };
    // With 100 shown, 150 owned and three shares of 20, the bar goes to 120, 140 and then 150, not
    // 160. `owned` reads the profile at each share, so a change during the flight moves the limit.
    const auto count = [this, owned](int share) { Gold(std::min(gold + share, owned())); };
    Effects::EffectManager::Instance()->PlayEffect(
        Effects::EffectType::GoldRewardEffect,
        {from, GoldIcon->transform().position(), amount, pause, count},
        HoldUntilEnded(
            SingleAccrualOfGold, [this, owned] { Gold(owned()); }, std::move(onEnded)));
}

void UIReferenceResources::FlySilver(
    Engine::Vector3 from, int amount, std::optional<float> pause, std::function<void()> onEnded) {
    const auto owned = [] { return Data::Profile::Current().Silver().value(); };
    const auto count = [this, owned](int share) { Silver(std::min(silver + share, owned())); };
    Effects::EffectManager::Instance()->PlayEffect(
        Effects::EffectType::SilverRewardEffect,
        {from, SilverIcon->transform().position(), amount, pause, count},
        HoldUntilEnded(
            SingleAccrualOfSilver, [this, owned] { Silver(owned()); }, std::move(onEnded)));
}

void UIReferenceResources::FlyExperience(
    Engine::Vector3 from, int amount, std::optional<float> pause, std::function<void()> onEnded) {
    // Needs no count callback and no flag: the level label is bound straight to the profile, so
    // there is nothing to hold back or to catch up on.
    Effects::EffectManager::Instance()->PlayEffect(
        Effects::EffectType::ExperienceRewardEffect,
        {from, LevelIcon->transform().position(), amount, pause},
        std::move(onEnded));
}

void UIReferenceResources::Release() {
    SingleAccrualOfGold = SingleAccrualOfSilver = false;
    Gold(Data::Profile::Current().Gold().value());
    Silver(Data::Profile::Current().Silver().value());
}

void UIReferenceResources::onCreate() {
    OnMenuClick(levelButton, [] { IScreens::Current().OpenProfile(); });
    OnMenuClick(goldButton, [] { IScreens::Current().OpenGoldPacks(); });
    OnMenuClick(silverButton, [] { IScreens::Current().OpenSilverPacks(); });
    Data::FollowProfile(profileBindings, [this](Data::Profile& profile) {
        Follow(profile);
    }).AddTo(connections);
}

void UIReferenceResources::Follow(Data::Profile& profile) {
    const auto followGold = [this](int v) {
        if (!SingleAccrualOfGold) Gold(v);
    };
    const auto followSilver = [this](int v) {
        if (!SingleAccrualOfSilver) Silver(v);
    };
    SetContent(levelLabel, profile.Level()).AddTo(profileBindings);
    profile.Gold().Bind(followGold).AddTo(profileBindings);
    profile.Silver().Bind(followSilver).AddTo(profileBindings);
    // Set last, so that an amount delivered during the binding above is written at once instead of
    // counting up from -1.
    _inited = true;
}

void UIReferenceResources::EffectOfCurrencyAccrual(int& shown, int amount, Engine::TextLabel& label) const {
    // Also keeps a repeated amount from restarting a count that is still running.
    if (amount == shown) return;
    if (_inited) {
        const auto counter = label.object()->Get<TweenValue>();
        counter->from = shown;
        counter->to = amount;
        Varnick::Tools::VarnickTweensAnimator::PlayFormStart(counter);
    } else {
        label.text(std::to_string(amount));
    }
    // Holds the target, not the number the label has reached. The next share therefore adds to the
    // full sum: after 100 to 120, a share of 20 counts from 120 to 140, even if the label had only
    // got to 110.
    shown = amount;
}

} // namespace GameCore::UI
