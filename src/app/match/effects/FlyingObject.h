#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/players/ThrowInfo.h"

#include <string>

namespace GameCore {

class ItemAnimateController;
class MoveController;

/// A thrown item on its way from the thrower's hand to its target, in a player's case to the chest. The
/// simulation decides the outcome by itself.
class FlyingObject final : public Engine::Component {
public:
    // Both do nothing unless the thrower has a view.
    static void Create(const Data::ThrowInfo& info);
    /// The item appears at the share `startDistancePoint` of its way, pitched by `startRotation` degrees.
    static Engine::Handle<FlyingObject> Create(
        const std::string& id,
        const Data::GameInstance& from,
        Data::GameInstance& to,
        float speed,
        float startDistancePoint,
        float scale,
        float startRotation);

    FlyingObject(const std::string& item, Data::GameInstance& to, float speed);

private:
    void onFrame() override;

    void Init(Engine::Vector3 hand, float startDistancePoint);
    Engine::Vector3 AimPoint() const;
    void Arch(float seconds);
    void Arrive();
    void LeaveEffectsBehind();

    Data::GameInstance* _to;                   // the driver keeps the level alive for its views
    Engine::Handle<MoveController> targetView; // only players have one
    Engine::Handle<ItemAnimateController> itemAnimateController;
    Engine::Handle<Engine::SceneObject> flyParticle;
    std::string soundTag;
    float _speed;
    bool explodes = false;
    Engine::Vector3 _realSpeed;
    float distance = 0;      // at the start
    float localDistance = 0; // still to fly
    float localY = 0;        // the speed at which the arc lifts the item
};

} // namespace GameCore
