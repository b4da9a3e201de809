#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

namespace Engine {
class TweenFill;
}

namespace GameCore::UI {

/// The ring around an ability's button, which shows how much of the work remains.
class AbilityRing final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Shows the progress at once.
    void Show(const Common::Game::Abilities::BaseAbility& ability, float progress);
    /// Glides to the progress at the pace of the ability, or jumps if it has moved backwards.
    void Glide(const Common::Game::Abilities::BaseAbility& ability, float progress);
    void Empty() { Fill(0); }

private:
    bool needsFrames() const override { return false; }

    void Fill(float share);

    Engine::Handle<Engine::TweenFill> tweenFill;
    float lastProgress = 0;
};

} // namespace GameCore::UI
