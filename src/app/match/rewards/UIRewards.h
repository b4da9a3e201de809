#pragma once

#include "app/common/flow/Panels.h"
#include "app/match/rewards/MatchOutcome.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <vector>

namespace Engine {
class Button;
class Routine;
class TextLabel;
class Tweener;
} // namespace Engine

namespace Varnick::Tools {
class SparkEmitter;
}

namespace GameCore::UI {

class RewardsHeadline;
class RewardTiles;
class TweenValue;
class UIUniversalButton;

/// The window that ends every match. Closing it flies the rewards to the resource bar, opens the character
/// screen and unlocks the action queue.
class UIRewards final : public Engine::Component, public IUIPopUpWindow {
public:
    static const Engine::FieldTable fields;

    /// The window in the panel pool.
    static Engine::Handle<UIRewards> instance();

    /// Call it before the match's result reaches the profile: it freezes the resource bar and records the
    /// rank.
    void Prepare(int charId);
    /// Releases the resource bar if the match has ended without showing the window.
    void Abandon() const;
    /// Fills and shows the window, once the result is in the profile.
    void Init(const MatchOutcome& matchOutcome);

    bool HandleBackKey() override;
    /// For a control that leads to the character screen. The window stays, and the action queue locked.
    static void BackButtonAction();
    /// Ends the emission of the window's particles.
    void ResetParticles();

    /// Whether the local player was injured at any time in the match. Set it before `Init`.
    bool GotInjured = false;

private:
    void onCreate() override;

    void ShowCounters();
    void ShowButtons();
    void ShowTiles();
    bool deservesRateUs() const;

    void WatchAd();
    void RequestAdBonus();
    Engine::Routine AppointPremiumBonus(int percent);
    void AppointBonus(int percent);

    void Close();
    void FlyRewards() const;
    Engine::Routine CloseLater();

    Engine::Handle<RewardsHeadline> headline;
    Engine::Handle<RewardTiles> tiles;
    Engine::Handle<Engine::Tweener> blackBackTA, backgroundTS;
    Engine::Handle<TweenValue> rewardTV, rewardGoldTV, rewardSilverTV;
    Engine::Handle<Engine::SceneObject> ExperienceCoin, GoldCoin, SilverCoin, goldObj;
    Engine::Handle<Engine::TextLabel> labelDayGoldLimit;
    Engine::Handle<Engine::Button> btnClose;
    Engine::Handle<UIUniversalButton> btnWatchADS;
    std::vector<Engine::Handle<Varnick::Tools::SparkEmitter>> listOfRewardParticles;
    Engine::Handle<Engine::SceneObject> blocker; ///< takes the taps while the window closes
    float TimeToClose = 0;
    float DelayBetweenRewardEffectStates = 0;

    MatchOutcome outcome;
    bool _watchedADS = false;
    ConnectionCollector matchCallbacks;
};

} // namespace GameCore::UI
