#pragma once

#include "app/match/objects/MapObjectController.h"
#include "engine/core/Routine.h"

#include <memory>

namespace Engine {
class Collider;
class RigidBody;
class TweenRotation;
} // namespace Engine

namespace GameCore {

class TransparentObject;

enum class DoorType { wood, metal, gate };

/// Swings away from whoever opens it, shakes when it is hit, and flies out when it breaks.
class DoorController final : public MapObjectController {
public:
    static const Engine::FieldTable fields;
    static inline ViewTable<DoorController> doors;
    static constexpr float SwingDegrees = 90;

    int hits = 3;
    DoorType type = DoorType::wood;
    Engine::Handle<Engine::TweenRotation> openTween; ///< on the hinge

    void door(Data::Door& v);
    void ExportPrepare(Data::GameInstance& instance) const override;

    /// Fades the door out.
    void TweenAlpha();
    /// Takes the door out of the physics once it has come to rest.
    Engine::Routine CheckVelocity();
    void DisablePhysics();

private:
    void onStart() override;
    void onDestroy() override { doors.erase(spawnId()); }

    void OnOpened(bool opened);
    void Swing(bool opened);
    void OnSwingFinished();
    void OnHit(Data::PlayerObject* player);
    void OnBroken(std::int16_t direction);
    void OnTouch();
    /// Returns the angle by which the leaf turns away from the opener.
    float SwingAngle(const Data::Door& shown) const;
    void Shake();
    void SpawnDust(Engine::Vector3 direction) const;
    void PlayDoorSound(std::string_view pattern) const;

    std::weak_ptr<Data::Door> _door;
    Engine::Handle<Engine::Collider> collider;
    Engine::Handle<Engine::RigidBody> rigidBody;
    Engine::Handle<TransparentObject> _transparency;
    bool _broken = false;
};

} // namespace GameCore
