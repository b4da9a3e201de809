/*
 * Turns the step events of a model's animation into footstep sounds and footprints. `onCreate`
 * listens to the animator, and `Step` decides from the event's number and the player what a step
 * leaves behind. `PlaySound` picks its clip by the ground that `SurfaceBelow` finds, and
 * `LeaveMark` sends a record of the step to the level's `steps` stream.
 */
#include "app/match/views/StepController.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/AnimationController.h"
#include "config/CharacterData.h"
#include "engine/core/Make.h"
#include "engine/core/text/Format.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/physics/Physics.h"
#include "engine/scene/rendering/Solid.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/players/Step.h"
#include "simulation/properties/PlayerProperties.h"
#include "tools/Extensions.h"

#include <cmath>
#include <utility>

namespace GameCore {
namespace {

constexpr std::string_view DefaultSurface = "stone";

} // namespace

std::string_view StepController::SurfaceOf(Engine::Color color) {
    // Rounding lets shades pass for the nearest pure colour. Channels of 0.8, 0.3 and 0.1 become
    // 1, 0, 0 and can match wood; 0.7, 0.6 and 0 become 1, 1, 0, match nothing and give stone.
    const Engine::Color rounded{
        std::nearbyint(color.r), std::nearbyint(color.g), std::nearbyint(color.b), std::nearbyint(color.a)};
    if (rounded == Engine::Color{1, 0, 0}) return "wood";
    if (rounded == Engine::Color{0, 1, 0}) return "grass";
    return rounded == Engine::Color::Black ? "ground" : DefaultSurface;
}

StepController::StepController(Engine::Handle<AnimationController> model, Data::PlayerObject& shown)
    : _animator(std::move(model)), _player(shown) {}

void StepController::Step(int offset) {
    if (_player.Disposed()) return;
    // The number carries two things: its sign names the foot, its size tells whether there is a
    // sound. So 0 is heard but leaves no mark, 1 and -1 do both, and 2 or -2 only leave a mark. A
    // maniac or an invisible player is still heard, but leaves no print.
    if (std::abs(offset) <= 1) PlaySound();
    if (offset != 0 && !_player.IsManiac() && !_player.playerProperties->invisibility()->value())
        LeaveMark(offset > 0);
}

void StepController::onCreate() {
    // The animator is on this object, so its event ends with this component.
    _animator->animator->clipEvent->Add([this](std::string_view name, int value) {
        if (name == "Step") Step(value);
    });
}

std::string_view StepController::SurfaceBelow() const {
    using Engine::Vector3;
    // The ray starts 10 above the object and is 30 long, so it finds ground up to 20 below.
    // Starting higher keeps it from beginning beneath a surface that lies slightly above the
    // object's origin.
    const Engine::Ray down{transform().position() + Vector3::Up * 10, -Vector3::Up};
    const auto hit = Engine::Physics::Raycast(down, 30, Engine::Layers::Mask({"Minimap"}));
    const auto patch = hit ? hit->collider->object()->Get<Engine::Solid>() : nullptr;
    // Both a miss and a hit on something without a `Solid` end up with the default surface.
    return patch ? SurfaceOf(patch->material.color) : DefaultSurface;
}

void StepController::PlaySound() const {
    const std::string name =
        Engine::Format(AudioList::Steps, _player.data().isWoman() ? "mary" : "jack", SurfaceBelow());
    const auto random = [] { return static_cast<float>(Tools::Extensions::SharedRandom().NextDouble()); };
    // Loudness and pitch are drawn separately, so that repeated steps don't sound alike. A draw of
    // 0.5 for each gives a loudness of 0.85 and a pitch of 0.9.
    const float loudness = 0.7f + 0.3f * random();
    AudioManager::PlayIn3D(name, object(), 0, true, loudness).Pitch(0.8f + 0.2f * random());
}

void StepController::LeaveMark(bool rightFoot) const {
    const auto& foot = rightFoot ? _animator->footRight : _animator->footLeft;
    const auto step = Engine::Make<Data::Step>();
    step->player = &_player;
    // State and rotation are noted as they are now, so the print doesn't change when the player
    // turns or is hurt later.
    step->state = _player.state.value();
    // The figure may be drawn beside its character, so the foot's place goes through
    // `SimulatedPlaceOf` before it becomes a point of the simulation.
    step->position = Tools::Point::FromScene(_animator->SimulatedPlaceOf(*foot));
    step->rotation = _player.playerMovement->localRotation().value();
    step->flip = rightFoot;
    LevelController::instance()->steps.Send(step);
}

} // namespace GameCore
