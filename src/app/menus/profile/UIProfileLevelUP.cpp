#include "app/menus/profile/UIProfileLevelUP.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/common/text/FormatTerm.h"
#include "config/Config.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIProfileLevelUP::fields = Engine::Describe<UIProfileLevelUP>("UIProfileLevelUP")
    .Field("header", &UIProfileLevelUP::header)
    .Field("gold", &UIProfileLevelUP::gold)
    .Field("silver", &UIProfileLevelUP::silver)
    .Field("btnNext", &UIProfileLevelUP::btnNext)
    .Field("GoldCoin", &UIProfileLevelUP::GoldCoin)
    .Field("SilverCoin", &UIProfileLevelUP::SilverCoin)
    .Field("TimeToClose", &UIProfileLevelUP::TimeToClose)
    .Field("DelayBetweenRewardEffectStates", &UIProfileLevelUP::DelayBetweenRewardEffectStates);
// clang-format on

void UIProfileLevelUP::onStart() {
    constexpr float FanfareDelay = 0.2f;
    AudioManager::Play(AudioList::MenuCharNewLevel, FanfareDelay);

    const int level = DTO<ProfileLevelUpDTO>()->Level;
    const Data::CurrencyReward reward = Data::Config::Inst().GetRewardForProfileLevelUp(level).currencyReward;
    goldReward = reward.gold;
    silverReward = reward.silver;

    header->text(std::to_string(level));
    gold->text(FormatTerm("LevelUp_reward_gold", goldReward));
    silver->text(FormatTerm("LevelUp_reward_silver", silverReward));
    OnMenuClick(btnNext, [this] { Next(); });
}

void UIProfileLevelUP::Next() {
    btnNext->interactable = false;
    Varnick::Tools::VarnickTweensAnimator::PlayFormEnd(btnNext->object()->Get<Engine::TweenScale>());
    AudioManager::Play(AudioList::MenuBuyItem);

    const auto bar = UIReferenceResources::Instance();
    bar->FlyGold(GoldCoin->transform().position(), goldReward, DelayBetweenRewardEffectStates);
    bar->FlySilver(SilverCoin->transform().position(), silverReward, DelayBetweenRewardEffectStates);
    Engine::CallLater(this, Engine::Seconds{TimeToClose}, [this] { Close(); });
}

} // namespace GameCore::UI
