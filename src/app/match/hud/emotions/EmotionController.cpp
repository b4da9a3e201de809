/*
 * Carries emotions from the wheel to the match and from the match to the bubbles. A confirmed
 * choice reaches Send, which passes it to the local player's relay, closes the wheel and locks its
 * button. Bubbles come only from the players' `emotionStream`, so Send draws none itself. Players
 * must be added before BindPlayers, which subscribes to those known at that moment, and Clear
 * drops both the list and the subscriptions.
 */
#include "app/match/hud/emotions/EmotionController.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/hud/emotions/Emotion.h"
#include "app/match/hud/emotions/UIMapEmotionAnimation.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

constexpr float WheelOpenSeconds = 3;
constexpr float WheelLockSeconds = 3;

} // namespace

// clang-format off
const Engine::FieldTable EmotionController::fields = Engine::Describe<EmotionController>("EmotionController")
    .Field("btnOpenEmotions", &EmotionController::btnOpenEmotions)
    .Field("emotionsData", &EmotionController::emotionsData);
// clang-format on

void EmotionController::onCreate() {
    btnOpenEmotions->onClick.Add(this, &EmotionController::OpenEmotion);
    for (const auto& choice : emotionsData) choice->onChosen.Add(this, &EmotionController::Send);
}

void EmotionController::BindPlayers() {
    for (const auto& view : players) {
        // The handle to the figure is captured by value, as the callback outlives this loop.
        const auto show = [this, character = view->figure()](int emotionId) {
            ShowBubble(emotionId, character);
        };
        view->playerObject()->emotionStream.Listen(show).AddTo(tails);
    }
}

void EmotionController::SetActive(bool visible) {
    btnOpenEmotions->object()->active(visible);
    // A pending unlock is dropped because the button is unlocked right here.
    Engine::Stop(unlocking);
    btnOpenEmotions->interactable = true;
}

void EmotionController::Block(float seconds) {
    btnOpenEmotions->interactable = false;
    // The latest call decides: without this, the timer of an earlier lock would end a newer one
    // too soon.
    Engine::Stop(unlocking);
    unlocking =
        Engine::CallLater(this, Engine::Seconds{seconds}, [this] { btnOpenEmotions->interactable = true; });
}

void EmotionController::BlockBnt() { Block(WheelLockSeconds); }

void EmotionController::Clear() {
    // OpenEmotion toggles, so it may be called only while the wheel is open; otherwise this would
    // open it.
    if (isOpen) OpenEmotion();
    tails.Dispose();
    players.clear();
}

void EmotionController::OpenEmotion() {
    isOpen = !isOpen;
    // Also set on closing, where it does no harm, since onFrame doesn't count while the wheel is
    // closed.
    timer = WheelOpenSeconds;
    for (const auto& choice : emotionsData) choice->Unfold(isOpen);
}

void EmotionController::onFrame() {
    if (!isOpen) return;
    timer -= clock().frameTime();
    if (timer <= 0) OpenEmotion();
}

void EmotionController::Send(int emotionId) {
    LevelController::me()->playerRelay->AddEmotionInput(emotionId);
    AudioManager::Play(AudioList::GamePlayerEmotionUse);
    // Closes the wheel, as choices take taps only while it is open.
    OpenEmotion();
    BlockBnt();
}

void EmotionController::ShowBubble(int emotionId, const Engine::Handle<Engine::SceneObject>& target) {
    const auto found = std::ranges::find(emotionsData, emotionId, &Emotion::emotionId);
    // An id that has no choice in the wheel shows nothing.
    if (found != emotionsData.end())
        UIMapEmotionAnimation::inst()->InitEmotion((*found)->color, (*found)->str, target);
}

} // namespace GameCore::UI
