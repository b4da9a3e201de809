#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/players/ThrowInfo.h"

#include <string>

namespace GameCore {

class ItemAnimateController;
class MoveController;

/// A thrown item on its way from the thrower's hand to the target's chest. The simulation decides the outcome
/// by itself.
class FlyingObject final : public Engine::Component {
public:
    /// Does nothing unless both players have views.
    static void Create(const Data::ThrowInfo& info);

    FlyingObject(const Data::ThrowInfo& info, Engine::Handle<MoveController> target);

private:
    static constexpr float _speed = 12;

    void onFrame() override;

    void Launch(const MoveController& thrower, Engine::Vector3 hand);
    Engine::Vector3 AimPoint() const;
    void Arch(float seconds);
    void Arrive();
    void LeaveEffectsBehind();

    Engine::Handle<MoveController> _to;
    Engine::Handle<ItemAnimateController> itemAnimateController;
    Engine::Handle<Engine::SceneObject> flyParticle;
    std::string soundTag;
    bool explodes;
    Engine::Vector3 _realSpeed;
    float distance = 0;      // at the start
    float localDistance = 0; // still to fly
    float localY = 0;        // the speed at which the arc lifts the item
};

} // namespace GameCore
