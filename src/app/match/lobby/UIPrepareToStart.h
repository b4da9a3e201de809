#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"

#include <functional>

namespace Engine {
class TextLabel;
class Tweener;
} // namespace Engine

namespace GameCore::UI {

/// Covers the first seconds of a match with the role's slogan and a countdown.
class UIPrepareToStart final : public Engine::Component, public IUIRootNode {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UIPrepareToStart> instance();

    /// Counts down the local player's `startTimer`, and then runs the callback once. If it has run out,
    /// shows nothing and runs the callback at once.
    void InitScreen(bool isPlayerManiak, float startTimer, std::function<void()> callback);
    /// False while it counts.
    bool isGameStart() const { return timerToStart <= 0; }

private:
    void onCreate() override;
    void onFrame() override;
    void onDisable() override;

    void StartTweens();
    void UpdateSeconds();
    void ShowSeconds();
    void CountDown();
    void Hide() { object()->active(false); }

    Engine::Handle<Engine::TextLabel> labelPrepare;
    Engine::Handle<Engine::TextLabel> labelTimer;
    Engine::Handle<Engine::Tweener> panelPrepare;
    Engine::Handle<Engine::Tweener> objTimerAnchor;
    Engine::Handle<Engine::Tweener> pulse;
    Engine::Handle<Engine::Tweener> bgTween;
    Engine::Handle<Engine::Tweener> centerTween;

    float timerToStart = 0;
    int currentTimerLabel = 0;
    std::function<void()> _callback;
};

} // namespace GameCore::UI
