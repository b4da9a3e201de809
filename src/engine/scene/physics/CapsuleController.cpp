/*
 * Moves an upright capsule through boxes and other capsules, and lets rays hit it. The object's
 * position is the capsule's feet. `Move` cuts a motion into short steps for a Mover, which shifts
 * the feet sideways, pushes the body out of obstacles and then sets the height from the ground
 * below. Low obstacles are left to that ground search, which is how the capsule climbs steps.
 */
#include "engine/scene/physics/CapsuleController.h"

#include "engine/core/Contains.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/Layers.h"
#include "engine/scene/physics/BoxShape.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {
namespace {

// Slack in world units for deciding that pushes have settled, that a box touches the body's height
// range and that the ground is level with the feet.
constexpr float ContactTolerance = 1e-3f;

constexpr Vector3 Horizontal(Vector3 v) { return {v.x, 0, v.z}; }

/// The distance at which a ray from `offset` enters the sphere about the origin. The direction may have any
/// length, so that the same equation serves a cylinder seen from above.
std::optional<float> EnterSphere(Vector3 offset, Vector3 direction, float radius) {
    // Solves |offset + t * direction| = radius for t, with b as half the usual linear term. From 5
    // units away, straight at a sphere of radius 1, a is 1, b is -5 and the discriminant 1, so t
    // is 4. The smaller root is the entry; it is negative if that lies behind the start.
    const float a = direction.SquaredLength(), b = Vector3::Dot(offset, direction);
    const float discriminant = b * b - a * (offset.SquaredLength() - radius * radius);
    // A vertical ray has no length once flattened for the cylinder, and would divide by zero.
    if (a < 1e-12f || discriminant < 0) return std::nullopt;
    return (-b - std::sqrt(discriminant)) / a;
}

} // namespace

const FieldTable CapsuleController::fields = Describe<CapsuleController>("CapsuleController")
                                                 .Field("radius", &CapsuleController::radius)
                                                 .Field("height", &CapsuleController::height)
                                                 .Field("stepOffset", &CapsuleController::stepOffset)
                                                 .Field("slopeLimit", &CapsuleController::slopeLimit);

/// One move of a capsule. Above the step offset the body is pushed sideways out of whatever it overlaps;
/// below it, a ray finds the ground.
class CapsuleController::Mover {
public:
    // The nearby boxes are looked up once, in an area widened by the motion and the radius, and
    // serve all steps. The span doesn't own them, so a Mover should live no longer than one
    // `Move`.
    Mover(const CapsuleController& moved, Vector3 motion)
        : capsule(moved), blocking(Layers::Blocking(moved.layer())),
          boxes(ColliderGrid::Shared().Near(moved.bounds().Expanded(2 * (motion.Length() + moved.radius)))) {}

    /// Returns where the feet are after a step that is shorter than the radius.
    Vector3 Step(Vector3 feet, Vector3 step) const {
        Vector3 next = feet + Horizontal(step);
        // Pushes that don't settle mean a gap too narrow for the body, unless it was stuck already.
        if (Vector3 before = feet; !PushOut(next) && PushOut(before)) next = before;
        auto ground = GroundBelow(next, step.y);
        // A steep rise cancels the sideways part of the step only: the ground is sought again
        // under the old feet, so the body can still fall or land there.
        if (ground && IsTooSteep(*ground)) {
            next = feet;
            ground = GroundBelow(next, step.y);
        }
        // The ray starts at step height, so stepOffset - distance is the ground's height relative
        // to the feet. With an offset of 0.3, ground at 0.32 and a step of -0.05, the feet sink by
        // 0.02 and land. An upward step higher than the ground wins, which lets a jump leave it.
        next.y += ground ? std::max(capsule.stepOffset - ground->distance, step.y) : step.y;
        return next;
    }

private:
    bool Blocks(const Collider& other) const {
        return blocking.Contains(other.layer()) && !capsule.Ignores(other);
    }

    /// Returns whether the body has come free.
    bool PushOut(Vector3& feet) const {
        // A push out of one obstacle can lead into another, so the rounds repeat until the largest
        // push is negligible. The limit ends the loop in gaps where pushes keep opposing each
        // other.
        for (int round = 0; round < 8; ++round) {
            float deepest = 0;
            const auto push = [&](Vector3 way) {
                feet += way;
                deepest = std::max(deepest, way.SquaredLength());
            };
            for (const CapsuleController* const other : working) {
                // Between two capsules, either one's ignore list is enough to let them pass.
                if (other != &capsule && Blocks(*other) && !other->Ignores(capsule))
                    push(WayOutOf(*other, feet));
            }
            for (const BoxShape* const box : boxes) {
                if (Blocks(*box)) push(WayOutOf(box->box(), feet));
            }
            if (deepest < ContactTolerance * ContactTolerance) return true;
        }
        return false;
    }

    Vector3 WayOutOf(const CapsuleController& other, Vector3 feet) const {
        const Vector3 offset = feet - other.transform().position();
        const float overlap = capsule.radius + other.radius - Horizontal(offset).Length();
        // Beyond touching sideways, the height ranges must meet: neither capsule's feet may be
        // above the other's top.
        if (overlap <= 0 || offset.y > other.height || -offset.y > capsule.height) return {};
        return Horizontal(offset).Normalized() * overlap;
    }

    Vector3 WayOutOf(const OrientedBox& box, Vector3 feet) const {
        // The range starts at the step offset, so that anything lower doesn't stop the body but
        // can be stepped on.
        const float low = feet.y + capsule.stepOffset, high = feet.y + capsule.height;
        // Alternating projections: exact for an upright box, and close enough for a tilted one.
        Vector3 onAxis, onBox = box.center;
        for (int round = 0; round < 2; ++round) {
            onAxis = {feet.x, std::clamp(onBox.y, low, high), feet.z};
            onBox = box.ClosestPoint(onAxis);
        }
        const Vector3 gap = onAxis - onBox;
        // The axis itself is inside the box, so the gap gives no direction. The radius is added to
        // the box's way out to free the whole width and not just the axis.
        if (gap == Vector3{}) {
            const Vector3 way = box.WayOut(onAxis);
            return way + way.Normalized() * capsule.radius;
        }
        const float overlap = capsule.radius - Horizontal(gap).Length();
        // A nearest point under the step height or over the head isn't a wall. Beside the body, a
        // radius of 0.5 and a horizontal gap of 0.3 give a push of 0.2.
        const bool isBesideBody = onBox.y > low - ContactTolerance && onBox.y < high + ContactTolerance;
        return overlap > 0 && isBesideBody ? Horizontal(gap).Normalized() * overlap : Vector3{};
    }

    std::optional<RayEntry> GroundBelow(Vector3 feet, float rise) const {
        const Ray down{feet + Vector3::Up * capsule.stepOffset, -Vector3::Up};
        std::optional<RayEntry> ground;
        for (const BoxShape* const box : boxes) {
            // Each hit shortens the reach for the boxes after it, which leaves the highest ground.
            // A falling step extends the first reach by its drop, so the feet can't pass a floor
            // unnoticed.
            const float reach = ground ? ground->distance : capsule.stepOffset - std::min(rise, 0.f);
            if (const auto entry = Blocks(*box) ? box->box().Intersect(down, reach) : std::nullopt)
                ground = entry;
        }
        return ground;
    }

    bool IsTooSteep(const RayEntry& ground) const {
        // Only ground above the feet can be refused; walking level or down a steep slope stays
        // possible. For a limit of 45 degrees, a normal with y below about 0.707 is too steep.
        const bool rises = ground.distance < capsule.stepOffset - ContactTolerance;
        return rises && ground.normal.y < std::cos(Mathf::Radians(capsule.slopeLimit));
    }

    const CapsuleController& capsule;
    const LayerMask blocking;
    const std::span<BoxShape* const> boxes;
};

void CapsuleController::Move(Vector3 motion) {
    if (!works() || !std::isfinite(motion.SquaredLength())) return;
    const Mover mover(*this, motion);
    // Keeps each sideways step under half the radius, so the body can't skip a thin wall. With
    // radius 0.5, a motion of 1.1 takes 5 steps of 0.22.
    const int steps = 1 + Truncate(Horizontal(motion).Length() / (radius / 2));
    Vector3 feet = transform().position();
    for (int i = 0; i < steps; ++i) feet = mover.Step(feet, motion / static_cast<float>(steps));
    transform().position(feet);
}

Vector3 CapsuleController::TryMove(Vector3 motion) {
    const Vector3 place = transform().localPosition();
    const Vector3 from = transform().position();
    Move(motion);
    const Vector3 moved = transform().position() - from;
    // Restoring the local position brings back the exact stored value, without rounding on the way
    // through the parent.
    transform().localPosition(place);
    return moved;
}

void CapsuleController::IgnoreCollision(const Handle<Collider>& other, bool ignore) {
    // Removing first keeps a collider from being listed twice, and is all that's needed to stop
    // ignoring it.
    std::erase(ignored, other);
    if (ignore) ignored.push_back(other);
}

bool CapsuleController::Ignores(const Collider& other) const {
    return Contains(ignored, &other, &Handle<Collider>::get);
}

Bounds CapsuleController::bounds() const {
    return {transform().position() + Vector3::Up * (height / 2), {2 * radius, height, 2 * radius}};
}

std::optional<RayEntry> CapsuleController::Intersect(const Ray& ray, float maxDistance, float margin) const {
    const Vector3 offset = ray.origin - transform().position();
    // The heights of the two sphere centres. A height of 1 and a radius of 0.3 give 0.3 and 0.7; a
    // capsule lower than its diameter becomes a single sphere. The margin widens the reach without
    // moving the centres.
    const float low = radius, high = std::max(height - radius, low), reach = radius + margin;
    const auto fromAxis = [&](float distance) {
        const Vector3 point = offset + ray.direction * distance;
        return point - Vector3::Up * std::clamp(point.y, low, high);
    };
    // A ray that starts inside doesn't hit the capsule.
    if (fromAxis(0).Length() < reach) return std::nullopt;

    std::optional<RayEntry> nearest;
    // Flattening the ray without normalizing it keeps the cylinder's distance in the same measure
    // as the spheres', so the three can be compared.
    for (const auto distance :
         {EnterSphere(Horizontal(offset), Horizontal(ray.direction), reach),
          EnterSphere(offset - Vector3::Up * low, ray.direction, reach),
          EnterSphere(offset - Vector3::Up * high, ray.direction, reach)}) {
        if (!distance || *distance < 0 || *distance > (nearest ? nearest->distance : maxDistance)) continue;
        // The cylinder is endless: only its part between the two spheres counts.
        if (const Vector3 outward = fromAxis(*distance); outward.Length() < reach + 0.01f)
            nearest = {*distance, outward.Normalized()};
    }
    return nearest;
}

} // namespace Engine
