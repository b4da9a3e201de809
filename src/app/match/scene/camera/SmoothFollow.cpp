/*
 * Glides its object toward the target late in the frame, and turns it along if `rotate` is set.
 * `SetStartPosition` skips the glide for the position only, and needs a target to be set.
 */
#include "app/match/scene/camera/SmoothFollow.h"

#include "app/match/views/MoveController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

// clang-format off
const Engine::FieldTable SmoothFollow::fields = Engine::Describe<SmoothFollow>("SmoothFollow")
    .Field("moveDamping", &SmoothFollow::moveDamping)
    .Field("rotationDamping", &SmoothFollow::rotationDamping)
    .Field("rotate", &SmoothFollow::rotate);
// clang-format on

void SmoothFollow::SetStartPosition() { transform().position(target->transform().position()); }

void SmoothFollow::onLateFrame() {
    if (!target) return;
    const float seconds = clock().frameTime();
    // With a damping of 5 and 60 frames a second the share is 1/12, so a distance of 6 shrinks to
    // 5.5 in one frame.
    transform().position(
        Engine::Mathf::Lerp(transform().position(), target->transform().position(), moveDamping * seconds));
    if (!rotate) return;

    Engine::Vector3 angles = transform().localEulerAngles();
    const float heading =
        static_cast<float>(target->playerObject()->playerMovement->localRotation().value()) + 90;
    // Takes the shorter way round: from 350 to 10 it turns by 20, not back by 340.
    angles.y = Engine::Mathf::LerpAngle(angles.y, heading, rotationDamping * seconds);
    transform().localEulerAngles(angles);
}

} // namespace GameCore
