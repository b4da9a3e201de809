/*
 * Moves thrown debris without a full simulation. AddImpulse sets a level velocity and, the first
 * time, an axis to fall over; each fixed step then slides and topples the body independently. A
 * body stopped by an obstacle therefore still falls over.
 */
#include "engine/scene/physics/RigidBody.h"

#include "engine/core/time/FrameClock.h"
#include "engine/scene/Layers.h"
#include "engine/scene/physics/Physics.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {
namespace {

constexpr float DebrisDrag = 6; // per second
constexpr float DebrisRestSpeed = 0.05f;
constexpr float DebrisClearance = 0.4f; // from the ground for the ray, and from what it hits
constexpr float ToppleSpeed = 260;      // degrees per second
constexpr float LyingAngle = 87;

} // namespace

const FieldTable RigidBody::fields = Describe<RigidBody>("RigidBody")
                                         .Field("isKinematic", &RigidBody::isKinematic)
                                         .Field("mass", &RigidBody::mass);

void RigidBody::AddImpulse(Vector3 impulse) {
    if (isKinematic) return;
    // The vertical part is dropped, so nothing lifts the body off its height. The mass must not be
    // zero.
    ownVelocity += Vector3{impulse.x, 0, impulse.z} / mass;
    if (toppleAxis == Vector3{}) toppleAxis = Vector3::Cross(Vector3::Up, impulse).Normalized();
}

void RigidBody::onFixedStep() {
    if (isKinematic) return;
    if (ownVelocity != Vector3{}) Slide(FrameClock::FixedStepSeconds);
    if (toppleAxis != Vector3{} && toppled < LyingAngle) Topple(FrameClock::FixedStepSeconds);
}

void RigidBody::Slide(float seconds) {
    const Vector3 position = transform().position(), step = ownVelocity * seconds;
    const Ray ahead{position + Vector3::Up * DebrisClearance, ownVelocity.Normalized()};
    // Looking 0.4 beyond the step stops the body before its origin reaches the obstacle. The step
    // that finds one doesn't move it.
    const auto hit =
        Physics::Raycast(ahead, step.Length() + DebrisClearance, Layers::Blocking(object()->layer()));
    if (hit && hit->collider != object()->Find<Collider>()) {
        ownVelocity = {};
        return touched->Raise();
    }
    transform().position(position + step);
    // At 6 per second, a speed of 3 slides for roughly 0.5 units and falls below the rest speed
    // after about 0.7 seconds.
    ownVelocity = ownVelocity * std::exp(-DebrisDrag * seconds);
    if (ownVelocity.Length() < DebrisRestSpeed) ownVelocity = {};
}

void RigidBody::Topple(float seconds) {
    const float angle = std::min(ToppleSpeed * seconds, LyingAngle - toppled);
    transform().rotation(Quaternion::AngleAxis(angle, toppleAxis) * transform().rotation());
    // Adds the full step although the last turn is cut short, so the total surely reaches the
    // limit and the landing is raised once. In steps of 5.2 degrees, the 17th turns by 3.8 and
    // counts up to 88.4.
    toppled += ToppleSpeed * seconds;
    if (toppled >= LyingAngle) touched->Raise();
}

} // namespace Engine
