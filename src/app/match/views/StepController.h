#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

#include <string_view>

namespace GameCore {

class AnimationController;

/// On the animated object: turns the "Step" events of its clips into sounds and footprints.
class StepController final : public Engine::Component {
public:
    /// Returns the surface that a colour of the map's hidden "Minimap" boxes stands for.
    static std::string_view SurfaceOf(Engine::Color color);

    StepController(Engine::Handle<AnimationController> model, Data::PlayerObject& shown);

    /// -1 is the left foot, 1 the right one, and 0 only a sound.
    void Step(int offset);

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    std::string_view SurfaceBelow() const;
    void PlaySound() const;
    void LeaveMark(bool rightFoot) const;

    Engine::Handle<AnimationController> _animator;
    Data::PlayerObject& _player;
};

} // namespace GameCore
