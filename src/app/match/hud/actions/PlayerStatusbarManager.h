#pragma once

#include "app/match/hud/HudPart.h"
#include "engine/scene/templates/Template.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <map>
#include <utility>

namespace GameCore::UI {

class UIAbilityButton;

/// Creates the widgets that float over the world: the local player's status bar, and a button for each target
/// of each of its abilities.
class PlayerStatusbarManager final : public HudPart<PlayerStatusbarManager> {
public:
    static const Engine::FieldTable fields;

    /// Records the object that the target's buttons follow. A target without one gets no buttons.
    void InitTarget(const Data::GameInstance& target, const Engine::Handle<Engine::SceneObject>& view);
    /// Does nothing for another player than the local one.
    void InitPlayer(Data::PlayerObject& player);
    /// Creates the button on the first request.
    Engine::Handle<UIAbilityButton>
    GetAbility(Data::GameInstance& target, Common::Game::Abilities::BaseAbility& ability);
    /// Creates a widget that follows the view until `Reset`. Its template's root has a UIFollowTarget.
    Engine::Handle<Engine::SceneObject>
    AddFollower(const Engine::Template& widget, const Engine::Handle<Engine::SceneObject>& view);
    void Reset();

private:
    using Id = std::int16_t;

    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::SceneObject> anchor;
    Engine::Template statusBar, survivorButton, maniacButton;
    std::map<Id, Engine::Handle<Engine::SceneObject>> dictOfTargets;
    std::map<std::pair<Id, Id>, Engine::Handle<UIAbilityButton>> dictOfAbilities; // by ability and target
};

} // namespace GameCore::UI
