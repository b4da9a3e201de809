#include "app/match/authoring/PrepareLevel.h"

#include "engine/scene/ForSubtree.h"
#include "engine/scene/Layers.h"
#include "engine/scene/physics/BoxShape.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Describe.h"

#include <string_view>

namespace GameCore {
namespace {

using Group = PrepareLevel::Group;

std::vector<Engine::Handle<Engine::Solid>> SolidsOf(const Group& root) {
    if (!root) return {};
    return root->FindAll<Engine::Solid>(Engine::Inactive::Include);
}

void RemoveCollider(Engine::SceneObject& object) {
    const auto collider = object.Get<Engine::Collider>();
    if (!collider) return;
    collider->enabled(false); // its destruction waits for the end of the frame
    collider->Destroy();
}

void GenerateCollider(Engine::SceneObject& object) {
    RemoveCollider(object);
    if (object.Get<Engine::Solid>()) object.Add<Engine::BoxShape>();
}

void MoveToLayer(const Group& root, std::string_view name) {
    Engine::SetLayerOfSubtree(root, Engine::Layers::Number(name));
}

} // namespace

const Engine::FieldTable PrepareLevel::fields =
    Engine::Describe<PrepareLevel>("PrepareLevel")
        .Optional("Decors", &PrepareLevel::Decors)
        .Optional("Floor", &PrepareLevel::Floor)
        .Optional("FloorTransparent", &PrepareLevel::FloorTransparent)
        .Optional("Walls", &PrepareLevel::Walls)
        .Optional("WallsTransparent", &PrepareLevel::WallsTransparent)
        .Optional("Roofs", &PrepareLevel::Roofs)
        .Optional("Obstacles", &PrepareLevel::Obstacles)
        .Field("NoShadows", &PrepareLevel::NoShadows)
        .Field("Disabled", &PrepareLevel::Disabled)
        .Optional("ShadowCasters", &PrepareLevel::ShadowCasters)
        .Optional("SoundMap", &PrepareLevel::SoundMap);

void PrepareLevel::Prepare() const {
    PrepareCollision();
    Engine::ForSubtree(Roofs, [](Engine::SceneObject& object) { object.tag("Roof"); });
    for (const auto& solid : SolidsOf(FloorTransparent)) solid->enabled(false);
    for (const Group& hidden : Disabled) hidden->active(false);
    PrepareShadows();
}

void PrepareLevel::PrepareCollision() const {
    Engine::ForSubtree(Decors, RemoveCollider);
    for (const Group& group : {Floor, FloorTransparent, Walls, WallsTransparent, Roofs, Obstacles, SoundMap})
        Engine::ForSubtree(group, GenerateCollider);

    MoveToLayer(Decors, "Decors");
    MoveToLayer(Floor, "Floor");
    MoveToLayer(FloorTransparent, "FloorTransparent");
    MoveToLayer(Walls, "Walls");
    MoveToLayer(WallsTransparent, "WallsTransparent");
    MoveToLayer(Obstacles, "Obstacles");
    MoveToLayer(SoundMap, "Minimap");
}

void PrepareLevel::PrepareShadows() const {
    for (const Group& root : NoShadows) {
        for (const auto& solid : SolidsOf(root)) solid->shadows = Engine::Shadows::Off;
    }
    for (const auto& solid : SolidsOf(ShadowCasters)) {
        solid->enabled(true);
        solid->shadows = Engine::Shadows::Only;
    }
}

} // namespace GameCore
