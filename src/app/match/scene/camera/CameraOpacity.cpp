/*
 * Gives the roofs their faders at the start, and then chooses which of them to fade out. `onFrame`
 * sets the roofs' targets back to opaque and casts from the drawn camera to the chest and to the
 * feet of the shown character, which sets the target of a roof in between to 0. Resetting first
 * causes no flicker, since `TransparentObject` moves toward its target only later in the frame.
 */
#include "app/match/scene/camera/CameraOpacity.h"

#include "app/match/scene/LevelController.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/Physics.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/Solid.h"

namespace GameCore {
namespace {

constexpr std::string_view RoofTag = "Roof";
constexpr float CastRadius = 0.4f;
constexpr float ChestHeight = 1.5f;

/// Returns the fader of the roof that the object is, or is a part of: a roof fades as a whole.
Engine::Handle<TransparentObject> FaderOf(Engine::Handle<Engine::SceneObject> part) {
    // The climb ends at the first object without the tag, so a hit on anything but a roof returns
    // an empty handle at once.
    for (; part && part->tag() == RoofTag; part = part->parent()) {
        if (const auto fader = part->Get<TransparentObject>()) return fader;
    }
    return {};
}

} // namespace

void CameraOpacity::onStart() {
    for (const auto& roof : Engine::Stage::Current().root()->FindAllTagged(RoofTag)) {
        // A part below a roof that has a fader is skipped, because `AddRenderers` has already put
        // it into that fader.
        if (!roof->Get<Engine::Solid>() || FaderOf(roof)) continue;
        const auto fader = roofsList.emplace_back(roof->Add<TransparentObject>());
        fader->AddRenderers(roof);
        fader->disable = true;
        for (const auto& part : roof->FindAll<Engine::Solid>(Engine::Inactive::Include))
            part->material.isShell = true;
    }
}

void CameraOpacity::onFrame() {
    const CameraController& rig = *LevelController::instance()->cameraController;
    if (!rig.currentPlayer) return;
    for (const auto& roof : roofsList) roof->targetAlpha = 1;
    const Engine::Vector3 camera = rig.dynamicCamera->transform().position();
    const Engine::Vector3 feet = rig.currentPlayer->transform().position();
    FadeRoofsBefore(camera, feet + Engine::Vector3::Up * ChestHeight);
    FadeRoofsBefore(camera, feet);
}

void CameraOpacity::FadeRoofsBefore(Engine::Vector3 camera, Engine::Vector3 point) {
    // For a point 20 away the cast is 19.6 long, so the front of the sphere just reaches it.
    const Engine::Vector3 sight = point - camera;
    // The sphere stops before the character, so that it doesn't touch what is behind.
    Engine::Physics::SphereCastAll(
        {camera, sight.Normalized()}, CastRadius, sight.Length() - CastRadius, hits);
    for (const auto& hit : hits) {
        if (const auto roof = FaderOf(hit->object())) roof->targetAlpha = 0;
    }
}

} // namespace GameCore
