#pragma once

#include "engine/core/Event.h"
#include "engine/core/NotCloned.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Debris that an impulse throws. It slides until its speed has decayed or it hits something, and topples
/// over its origin in the direction of the throw.
class RigidBody final : public Component {
public:
    static const FieldTable fields;

    bool isKinematic = false; ///< a kinematic body ignores impulses and doesn't move
    float mass = 1;

    /// Raised once for each touch: when the body hits a collider, and when it lands.
    NotCloned<Event<>> touched;

    Vector3 velocity() const { return ownVelocity; }
    void AddImpulse(Vector3 impulse);

private:
    void onFixedStep() override;
    void Slide(float seconds);
    void Topple(float seconds);

    Vector3 ownVelocity;
    Vector3 toppleAxis; // zero until the first impulse
    float toppled = 0;  // degrees
};

} // namespace Engine
