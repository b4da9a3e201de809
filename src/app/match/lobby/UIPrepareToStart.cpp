/*
 * Runs the countdown before a match, with a heartbeat at each change of the number. `InitScreen`
 * sets the time, the texts and the tweens, then `onFrame` first checks the number and then lowers
 * the time. At zero the callback runs and `centerTween` plays, whose end hides the panel.
 * Disabling the panel earlier drops the callback without running it.
 */
#include "app/match/lobby/UIPrepareToStart.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

namespace {
constexpr float ZeroSeconds = 0.99f;              // for which the label shows 0
constexpr Engine::Seconds SecondsAfterBeat{0.2f}; // the number changes at the height of the pulse
} // namespace

// clang-format off
const Engine::FieldTable UIPrepareToStart::fields = Engine::Describe<UIPrepareToStart>("UIPrepareToStart")
    .Field("labelPrepare", &UIPrepareToStart::labelPrepare)
    .Field("labelTimer", &UIPrepareToStart::labelTimer)
    .Field("panelPrepare", &UIPrepareToStart::panelPrepare)
    .Field("objTimerAnchor", &UIPrepareToStart::objTimerAnchor)
    .Field("pulse", &UIPrepareToStart::pulse)
    .Field("bgTween", &UIPrepareToStart::bgTween)
    .Field("centerTween", &UIPrepareToStart::centerTween);
// clang-format on

Engine::Handle<UIPrepareToStart> UIPrepareToStart::instance() {
    return StateMachine::panelPool()->Get<UIPrepareToStart>();
}

void UIPrepareToStart::InitScreen(bool isPlayerManiak, float startTimer, std::function<void()> callback) {
    if (startTimer <= 0) return callback();
    _callback = std::move(callback);
    // A start of 5 becomes 5.99, which truncates to 5, so the label opens on 5, and 0.99 seconds
    // are still left when the 0 falls due.
    timerToStart = startTimer + ZeroSeconds;
    labelPrepare->term(isPlayerManiak ? "PrepareToStart_maniacSlogan" : "PrepareToStart_survivorsSlogan");
    ShowSeconds();
    StartTweens();
    object()->active(true);
}

void UIPrepareToStart::onCreate() { centerTween->onFinished.Add(this, &UIPrepareToStart::Hide); }

void UIPrepareToStart::onFrame() {
    UpdateSeconds();
    CountDown();
}

// A match that is left during the countdown takes the countdown with it.
void UIPrepareToStart::onDisable() {
    timerToStart = 0;
    _callback = nullptr;
}

void UIPrepareToStart::StartTweens() {
    using namespace Varnick::Tools::VarnickTweensAnimator;
    // Delay and duration together fill the countdown: at 5.99 seconds with a delay of 1, the tween
    // itself runs for 4.99.
    panelPrepare->duration = timerToStart - panelPrepare->delay;
    bgTween->duration = timerToStart;
    PlayFormStart(std::vector{objTimerAnchor, panelPrepare, bgTween});
    SetNull(std::vector{centerTween, pulse});
}

void UIPrepareToStart::UpdateSeconds() {
    // The label changes 0.2 seconds after the beat, so in the frames between them the number still
    // counts as due. The running pulse keeps the heartbeat from playing again in those frames.
    if (Engine::Truncate(timerToStart) >= currentTimerLabel || pulse->enabled()) return;
    AudioManager::Play(AudioList::Heartbeat);
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(pulse);
    Engine::CallLater(this, SecondsAfterBeat, [this] { ShowSeconds(); });
}

void UIPrepareToStart::ShowSeconds() {
    currentTimerLabel = Engine::Truncate(timerToStart);
    labelTimer->text(std::to_string(currentTimerLabel));
}

void UIPrepareToStart::CountDown() {
    if (isGameStart()) return;
    timerToStart = std::max(timerToStart - clock().frameTime(), 0.f);
    if (!isGameStart()) return;
    centerTween->PlayForward();
    // The member is emptied before the call, so the callback runs once, and it may disable this
    // panel or start a new countdown without destroying itself while it runs.
    std::exchange(_callback, nullptr)();
}

} // namespace GameCore::UI
