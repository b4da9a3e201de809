/*
 * Measures a placed object and packs the result into a Data::SpawnData record. Compute drives the
 * helpers: it stores type, position and path hash, then the bounds and floor rectangle of a
 * collider, then the anchors found from the parent down. The optional parts stay at their defaults
 * when the object has no collider or no parent. The finished record replaces spawnData in one
 * step, so that field never holds a half-filled one.
 */
#include "app/match/authoring/SpawnPoint.h"

#include "app/match/authoring/SerializationUtil.h"
#include "app/match/effects/AnchorPoint.h"
#include "app/match/objects/DoorController.h"
#include "engine/scene/physics/BoxShape.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace GameCore {
namespace {

/// The two edges of a box that span one of its faces.
using BoxFace = std::pair<Engine::Vector3, Engine::Vector3>;

// The cross product is as long as the face's area, and its y part is the area seen from above.
// Edges (2,0,0) and (0,0,3) give 6, while an upright face gives 0.
float AreaOnFloor(const BoxFace& face) { return std::abs(Engine::Vector3::Cross(face.first, face.second).y); }

// The horizontal sizes are half extents with a margin of 1, but the height is stored in full: a
// box 4 wide and 3 high gives x2 = 3 and y2 = 3.
void StoreBounds(Data::SpawnData& data, const Engine::Bounds& bounds) {
    data.x1 = bounds.center.x;
    data.y1 = bounds.center.y;
    data.z1 = bounds.center.z;
    data.x2 = bounds.size.x / 2 + 1;
    data.y2 = bounds.size.y;
    data.z2 = bounds.size.z / 2 + 1;
}

} // namespace

const Engine::FieldTable SpawnPoint::fields =
    Engine::Describe<SpawnPoint>("SpawnPoint")
        .Field(
            "type",
            &SpawnPoint::type,
            {{"Survivor", Data::SpawnType::Survivor},
             {"Maniac", Data::SpawnType::Maniac},
             {"Generator", Data::SpawnType::Generator},
             {"Door", Data::SpawnType::Door},
             {"Chest", Data::SpawnType::Chest},
             {"Cages", Data::SpawnType::Cages},
             {"Gate", Data::SpawnType::Gate},
             {"Exit", Data::SpawnType::Exit}})
        .Field("FindRectFloorPlane", &SpawnPoint::FindRectFloorPlane);

const std::shared_ptr<Data::SpawnData>& SpawnPoint::Compute() {
    const auto data = std::make_shared<Data::SpawnData>();
    data->type = type;
    data->position = Tools::Point::FromScene(transform().position());
    data->instanceId = SerializationUtil::GetSceneObjectPathMD5(*object());
    if (const auto collider = FindCollider()) {
        StoreBounds(*data, collider->bounds());
        if (const auto* const box = dynamic_cast<const Engine::BoxShape*>(collider.get())) {
            data->hasRect = true;
            data->rectRaw = FloorRectangle(*box);
        }
    }
    // The search starts at the parent, so anchors on the object's siblings count as well.
    if (const auto parent = object()->parent())
        data->anchorsRaw = AnchorsBelow(*parent, Engine::Inactive::Skip);
    return spawnData = data;
}

std::vector<float> SpawnPoint::AnchorsBelow(Engine::SceneObject& root, Engine::Inactive inactive) {
    std::vector<float> raw;
    for (const auto& anchor : root.FindAll<AnchorPoint>(inactive))
        raw.insert(raw.end(), {anchor->position().x, anchor->position().y});
    return raw;
}

// A spawn point directly under a door measures the door's collider, because the search then starts
// at the parent instead of at the object itself.
Engine::Handle<Engine::Collider> SpawnPoint::FindCollider() const {
    const auto parent = object()->parent();
    const bool belongsToDoor = parent && parent->Get<DoorController>();
    return (belongsToDoor ? parent : object())->Find<Engine::Collider>();
}

std::vector<float> SpawnPoint::FloorRectangle(const Engine::BoxShape& box) const {
    const Engine::Affine cube = box.cubeToWorld();
    const std::array<BoxFace, 3> faces{{{cube.x, cube.z}, {cube.x, cube.y}, {cube.y, cube.z}}};
    // Without the flag the x-z face is taken as the floor. With it the face with the largest floor
    // area wins: if the x edge points straight up, both faces that contain it project to 0 and y-z
    // is chosen. A tie keeps the earlier face.
    const auto [u, v] = FindRectFloorPlane ? std::ranges::max(faces, {}, AreaOnFloor) : faces.front();

    std::vector<float> raw;
    // This order walks around the outline, so neighbours in the list share an edge. With u =
    // (4,0,0), v = (0,0,2) and the origin at zero, the corners are (2,1), (2,-1), (-2,-1), (-2,1).
    for (const Engine::Vector3 diagonal : {u + v, u - v, -u - v, v - u}) {
        const Engine::Vector3 corner = cube.origin + diagonal / 2;
        raw.insert(raw.end(), {corner.x, corner.z});
    }
    return raw;
}

} // namespace GameCore
