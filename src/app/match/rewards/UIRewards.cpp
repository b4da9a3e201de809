/*
 * Runs the rewards window from the end of a match to the character screen. `Prepare` comes before
 * the result reaches the profile, `Init` after it; `Init` copies the outcome, fills the parts of
 * the window and starts the counters. A premium or ad bonus later sends the experience and silver
 * counters on to higher targets. Closing reads those targets, flies the amounts to the resource
 * bar, and leaves the rest to a timed routine. As the window is used again for later matches,
 * `Init` also has to undo what the last closing left behind.
 */
#include "app/match/rewards/UIRewards.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/IScreens.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/TweenValue.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/kit/UIUniversalButtonHelper.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/kit/decorations/SparkEmitter.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/common/rateus/RateUsController.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/common/text/FormatTerm.h"
#include "app/match/rewards/MatchAnalytics.h"
#include "app/match/rewards/RewardTiles.h"
#include "app/match/rewards/RewardsHeadline.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"
#include "services/ads/AdsController.h"

namespace GameCore::UI {

namespace {

namespace Tweens = Varnick::Tools::VarnickTweensAnimator;
using Data::CommonProp;

/// How much sooner than the close button an ad button appears.
constexpr float AdButtonLeadSeconds = 0.45f;
constexpr int PremiumRecord = 1;

int Setting(CommonProp prop) { return Data::Config::Inst().GetCommonProp(prop); }

// The target stays in the counter after the animation, and `FlyRewards` reads it from there as the
// amount to pay out.
void CountUp(const Engine::Handle<TweenValue>& counter, int from, int to) {
    counter->from = from;
    counter->to = to;
    Tweens::PlayFormStart(counter);
}

void GrowIn(const Engine::Component& button, float delay) {
    const auto scale = button.object()->Get<Engine::TweenScale>();
    scale->delay = delay;
    Tweens::PlayFormStart(scale);
}

// `GrowIn` leaves its delay on the same tween, so it is cleared before the tween runs backwards.
void ShrinkAway(const Engine::Component& button) {
    const auto scale = button.object()->Get<Engine::TweenScale>();
    scale->delay = 0;
    scale->PlayReverse();
}

} // namespace

// clang-format off
const Engine::FieldTable UIRewards::fields = Engine::Describe<UIRewards>("UIRewards")
    .Field("headline", &UIRewards::headline)
    .Field("tiles", &UIRewards::tiles)
    .Field("blackBackTA", &UIRewards::blackBackTA)
    .Field("backgroundTS", &UIRewards::backgroundTS)
    .Field("rewardTV", &UIRewards::rewardTV)
    .Field("rewardGoldTV", &UIRewards::rewardGoldTV)
    .Field("rewardSilverTV", &UIRewards::rewardSilverTV)
    .Field("ExperienceCoin", &UIRewards::ExperienceCoin)
    .Field("GoldCoin", &UIRewards::GoldCoin)
    .Field("SilverCoin", &UIRewards::SilverCoin)
    .Field("goldObj", &UIRewards::goldObj)
    .Field("labelDayGoldLimit", &UIRewards::labelDayGoldLimit)
    .Field("btnClose", &UIRewards::btnClose)
    .Field("btnWatchADS", &UIRewards::btnWatchADS)
    .Field("listOfRewardParticles", &UIRewards::listOfRewardParticles)
    .Field("blocker", &UIRewards::blocker)
    .Field("TimeToClose", &UIRewards::TimeToClose)
    .Field("DelayBetweenRewardEffectStates", &UIRewards::DelayBetweenRewardEffectStates);
// clang-format on

Engine::Handle<UIRewards> UIRewards::instance() { return StateMachine::panelPool()->GetPopup<UIRewards>(); }

void UIRewards::Prepare(int charId) {
    const auto bar = UIReferenceResources::Instance();
    bar->SingleAccrualOfGold = true;
    bar->SingleAccrualOfSilver = true;
    tiles->Prepare(charId);
}

void UIRewards::Abandon() const {
    // While the window is active the bar is left alone, since closing the window still flies the
    // rewards to it.
    if (!object()->active()) UIReferenceResources::Instance()->Release();
}

void UIRewards::Init(const MatchOutcome& matchOutcome) {
    ResetParticles();
    outcome = matchOutcome;
    _watchedADS = false;
    // Drops the callbacks that an earlier match's ad or bonus request left connected. A late
    // answer would otherwise raise the counters of this match.
    matchCallbacks.Dispose();

    PopupManager::Instance()->CloseNonPriorityPopupDialogs();
    UIDialogs::Instance()->ForcedFinish();
    // Has to come before the tiles are filled: that starts routines on the window and the rank
    // animation, which needs an active object.
    StateMachine::ActivatePopup(typeid(UIRewards));
    // `Close` leaves the blocker on and does nothing while it is on, so without this line a reused
    // window could not be closed.
    blocker->active(false);
    Tweens::PlayFormStart(backgroundTS);
    Tweens::PlayFormStart(blackBackTA);

    headline->Show(outcome);
    ShowTiles();
    ShowCounters();
    ShowButtons();

    SendMatchAnalytics(outcome);
    // Comes after the outcome is stored, since the decision reads it.
    if (deservesRateUs()) RateUsController::ShowRateUs();
}

bool UIRewards::HandleBackKey() {
    Close();
    return true;
}

void UIRewards::BackButtonAction() {
    AudioManager::Play(AudioList::MenuClick);
    StateMachine::State(GameState::CharacterSelection);
}

void UIRewards::ResetParticles() {
    for (const auto& particles : listOfRewardParticles) particles->rate = 0;
}

void UIRewards::onCreate() {
    btnClose->onClick.Add(this, &UIRewards::Close);
    btnWatchADS->button()->onClick.Add(this, &UIRewards::WatchAd);
}

void UIRewards::ShowTiles() {
    if (!Data::Profile::Current().PremiumActive().value()) return tiles->Fill(outcome, std::nullopt);
    // The counters start with the amounts without premium. The routine raises them once the
    // premium tile has appeared, and it takes its delay from that tile, so the tiles are filled
    // first.
    const int percent = Data::Config::Inst().newPremium[PremiumRecord].expBonus;
    tiles->Fill(outcome, percent);
    Engine::Start(this, AppointPremiumBonus(percent));
}

void UIRewards::ShowCounters() {
    CountUp(rewardTV, 0, outcome.exp);
    CountUp(rewardGoldTV, 0, outcome.gold);
    CountUp(rewardSilverTV, 0, outcome.silver);
    goldObj->active(outcome.gold != 0);

    const int limit = Setting(CommonProp::DailyGoldLimit);
    labelDayGoldLimit->text(FormatTerm("Reword_GoldLimit", limit, limit));
    // The notice about the daily limit appears only when the profile has no gold left to earn
    // today.
    labelDayGoldLimit->object()->active(Data::Profile::Current().DailyGoldAvailable().value() == 0);
}

void UIRewards::ShowButtons() {
    // A bonus in percent of nothing adds nothing, so a match without experience and silver gets no
    // offer.
    const bool isAdOffered =
        Data::Profile::Current().DoubleRewardAvailable().value() && outcome.canBeRaised();
    btnWatchADS->object()->active(isAdOffered && Setting(CommonProp::AdsAB) != 1);
    UIUniversalButtonHelper::SetLabel(
        *btnWatchADS, FormatTerm("Reward_ADSBonus", Setting(CommonProp::RewardBonusForAds)));

    // The buttons wait until the experience counter has finished. If it waits 1 second and runs
    // for 2, the ad button grows in after 3 seconds and the close button after 3.45; without an
    // offer, the close button comes after 3.
    const float counted = rewardTV->delay + rewardTV->duration;
    GrowIn(*btnWatchADS, counted);
    GrowIn(*btnClose, counted + (isAdOffered ? AdButtonLeadSeconds : 0));
}

// A maniac qualifies by experience before the rank bonus, which has to exceed the setting and not
// just reach it. A survivor qualifies by escaping after an injury, however much was earned.
bool UIRewards::deservesRateUs() const {
    if (outcome.isManiac()) return outcome.basicExp > Setting(CommonProp::ManiacExpToShowRateUs);
    return outcome.reason == MatchOutcome::Reason::Escaped && GotInjured;
}

void UIRewards::WatchAd() {
    AudioManager::Play(AudioList::MenuClickError);
    // Asked again at the tap, since the profile may have changed after the button was shown.
    if (!Data::Profile::Current().DoubleRewardAvailable().value()) return;
    AdsController::ShowRewarded(AdsPlacement::MatchReward, {matchCallbacks, [this] { RequestAdBonus(); }});
}

void UIRewards::RequestAdBonus() {
    const auto onAnswer = [this](bool isGranted) {
        if (isGranted) AppointBonus(Setting(CommonProp::RewardBonusForAds));
    };
    Net::Rest::RestClient::Inst().CallGetBonusReward({matchCallbacks, onAnswer});
    AudioManager::Play(AudioList::MenuBuyItem);
    // Set with the request and not with the answer, so that the premium bonus can't raise the
    // counters while the answer is on its way.
    _watchedADS = true;
}

// The two bonuses never add up: whichever comes first counts.
Engine::Routine UIRewards::AppointPremiumBonus(int percent) {
    co_yield Engine::Seconds{tiles->premiumDelay()};
    // Checked after the wait, as the ad may have been watched in the meantime.
    if (!_watchedADS) AppointBonus(percent);
}

// Counts on from the match's own amounts, not from what the counters show, so a second bonus would
// replace the first and not multiply it. At 25 percent the factor is 1.25, and 150 experience ends
// at 187 because the fraction is cut off. Gold keeps its counter. The ad button goes away after
// either bonus.
void UIRewards::AppointBonus(int percent) {
    const float factor = static_cast<float>(percent) / 100 + 1;
    CountUp(rewardTV, outcome.exp, Engine::Truncate(factor * static_cast<float>(outcome.exp)));
    CountUp(rewardSilverTV, outcome.silver, Engine::Truncate(factor * static_cast<float>(outcome.silver)));
    ShrinkAway(*btnWatchADS);
}

void UIRewards::Close() {
    // The blocker also serves as the mark that closing has begun. The back key calls this method
    // directly, and a second call would fly the rewards twice.
    if (blocker->active()) return;
    blocker->active(true);
    AudioManager::Play(AudioList::MenuBuyItem);
    StateMachine::State(GameState::CharacterSelection);
    FlyRewards();
    ShrinkAway(*btnWatchADS);
    ShrinkAway(*btnClose);
    Engine::Start(this, CloseLater());
}

// By the counters' targets, since the back key may come while they still count.
void UIRewards::FlyRewards() const {
    const auto bar = UIReferenceResources::Instance();
    const float pause = DelayBetweenRewardEffectStates;
    bar->FlyGold(GoldCoin->transform().position(), rewardGoldTV->to, pause);
    bar->FlySilver(SilverCoin->transform().position(), rewardSilverTV->to, pause);
    bar->FlyExperience(ExperienceCoin->transform().position(), rewardTV->to, pause);
}

// The window stays for `TimeToClose` while the rewards fly, and only then are its backdrops played
// out. The character screen is opened before the action queue is unlocked. The object is switched
// off last, after the background's tween has had its time.
Engine::Routine UIRewards::CloseLater() {
    co_yield Engine::Seconds{TimeToClose};
    Tweens::PlayFormEnd(backgroundTS);
    Tweens::PlayFormEnd(blackBackTA);
    IScreens::Current().OpenCharacters(outcome.role);
    ActionQueueController::Inst().Unlock();
    co_yield Engine::Seconds{backgroundTS->duration};
    object()->active(false);
}

} // namespace GameCore::UI
