#pragma once

#include "app/common/flow/Panels.h"
#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class TextLabel;
class Tweener;
class Widget;
} // namespace Engine

namespace GameCore::UI {

class UIJoyStick;

/// The screen of a match: the template "Prefabs/UI/Map". Its parts lie on the same object, see `HudPart`.
/// They hold no state of the match, but bind to the simulation's cells from `Set` until `Reset`.
class UIMap final : public Engine::Component, public IMainScreen {
public:
    static const Engine::FieldTable fields;

    /// Missing until the match's screens have been loaded.
    static Engine::Handle<UIMap> inst();
    static bool isReady() { return bool(inst()); }

    /// Binds the HUD to the match. The screen must be shown, and all character views must exist.
    void Set(Data::Role role);
    /// Unsubscribes all parts from the match, and removes what they have created for it. Must be called
    /// before the level is freed; harmless without a match.
    void Reset();
    /// What covers the whole screen stays until another screen is shown: an escape ends on black.
    void HideControls();
    /// Leaves the match, and blocks the input until `blockerUI` is hidden.
    void Quit();

    /// Fades the screen out.
    void TweenLight(float duration);
    /// Rewinds the black-out with which a match begins.
    void TweenReloadAnimation();

    GameState state() const override { return GameState::Game; }
    /// Quits as the exit button does, once the match has started.
    void BackButtonAction() override;

    Engine::Handle<UIJoyStick> joystick;
    Engine::Handle<Engine::Widget> flashbang; ///< blinds the player by its alpha
    Engine::Handle<Engine::SceneObject> blockerUI;

private:
    void onCreate() override;

    /// Doesn't ask once there is nothing to lose.
    void AskToQuit();
    void BindConnection();

    Engine::Handle<Engine::Tweener> panelMain, fadeout, blackOut;
    Engine::Handle<Engine::Button> btnExit;
    Engine::Handle<Engine::TextLabel> ping;
    Engine::Handle<Engine::SceneObject> bigPing;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
