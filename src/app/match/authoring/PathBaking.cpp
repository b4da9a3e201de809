#include "app/match/authoring/PathBaking.h"

#include "app/match/objects/DoorController.h"
#include "app/match/objects/GateController.h"
#include "engine/pathfinding/GraphBaker.h"
#include "engine/scene/Layers.h"
#include "engine/scene/physics/BoxShape.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::PathBaking {
namespace {

using Engine::Affine;
using Engine::Quaternion;
using Engine::Vector3;

constexpr float BodyRadius = 0.35f;
constexpr float BodyHeight = 2;
constexpr float StepHeight = 0.25f;

bool IsAtBodyHeight(const Engine::Bounds& bounds) {
    return bounds.max().y > StepHeight && bounds.min().y < BodyHeight;
}

/// Returns the upright box around a box that may be tilted, widened by a body's radius.
Engine::TurnedBox Footprint(const Affine& cube) {
    const float yaw = Quaternion::LookRotation(Vector3::Cross(cube.x, Vector3::Up)).eulerAngles().y;
    const Affine unturned = Affine::Of({}, Quaternion::Euler({0, -yaw, 0}), Vector3::One) * cube;
    return {cube.origin, unturned.CubeBounds().Expanded(2 * BodyRadius).size, yaw};
}

/// Blocks both places where the open leaf may stand, so that no path turns into it.
void BlockOpenLeaf(Engine::GraphBaker& baker, const DoorController& door) {
    const Vector3 hinge = door.openTween->transform().position();
    const Affine leaf = Affine{.origin = -hinge} * door.object()->Find<Engine::BoxShape>()->cubeToWorld();
    for (const float swing : {DoorController::SwingDegrees, -DoorController::SwingDegrees})
        baker.blocks.push_back(
            Footprint(Affine::Of(hinge, Quaternion::Euler({0, swing, 0}), Vector3::One) * leaf));
}

} // namespace

Engine::GridGraph Bake(Engine::SceneObject& map) {
    const auto floors = Engine::Layers::Mask({"Floor", "FloorTransparent"});
    const auto obstacles = Engine::Layers::Mask({"Walls", "WallsTransparent", "Obstacles", "Objects"});

    Engine::GraphBaker baker;
    for (const auto& box : map.FindAll<Engine::BoxShape>()) {
        if (floors.Contains(box->layer())) baker.floors.push_back(box->bounds());
        if (obstacles.Contains(box->layer()) && IsAtBodyHeight(box->bounds()))
            baker.blocks.push_back(Footprint(box->cubeToWorld()));
    }
    for (const auto& door : map.FindAll<DoorController>()) BlockOpenLeaf(baker, *door);
    for (const auto& gate : map.FindAll<GateController>()) baker.gates.push_back(gate->collider->bounds());
    return baker.Bake();
}

} // namespace GameCore::PathBaking
