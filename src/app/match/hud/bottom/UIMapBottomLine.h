#pragma once

#include "app/match/hud/HudPart.h"
#include "config/Role.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

namespace Engine {
class Button;
}

namespace GameCore::UI {

class Heartbeat;
class UIItems;

/// The lower part of the HUD: the heart, the item slots, and the controls of a survivor who is out of play.
class UIMapBottomLine final : public HudPart<UIMapBottomLine> {
public:
    static const Engine::FieldTable fields;

    void Init(bool isSurvivor);
    void Reset();

private:
    void onCreate() override;
    void onFrame() override;

    void SpectateOnClick(const Engine::Handle<Engine::Button>& button, Data::Role role, bool force);
    void OnActiveChanged(bool isActive);
    void ShowControls(bool isInPlay);

    Engine::Handle<Heartbeat> heart;
    Engine::Handle<UIItems> Items;
    Engine::Handle<Engine::SceneObject> eyeObserver, debugEyes;
    Engine::Handle<Engine::Button> btnSwitch, btnSwitchSurvivor, btnSwitchManiac, btnSwitchObserverChar;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
