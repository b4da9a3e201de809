#include "app/match/hud/bottom/Heartbeat.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/scene/LevelController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {
namespace {

constexpr float LeastFear = 0.1f;
constexpr float SoundPhase = 0.2f;

} // namespace

// clang-format off
const Engine::FieldTable Heartbeat::fields = Engine::Describe<Heartbeat>("Heartbeat")
    .Field("beat", &Heartbeat::beat);
// clang-format on

void Heartbeat::Step(const Data::PlayerObject& watched) {
    const float fear = watched.fear.value();
    if (fear <= LeastFear) return;

    const float calm = 1 - fear;
    beat->duration = 0.4f + 1.6f * calm;
    beat->to = Engine::Vector3::One * (1.3f - 0.2f * calm);
    using enum Data::PlayerState;
    UpdateHeartbeat(calm > 0 && watched.CheckState(Normal, Wounded, Locked));
}

void Heartbeat::UpdateHeartbeat(bool mayBeat) {
    if (currentHeartFactor == 0 && !mayBeat) return;

    currentHeartFactor += clock().frameTime() / beat->duration;
    if (currentHeartFactor > 1) {
        currentHeartFactor = mayBeat ? Engine::Mathf::Repeat(currentHeartFactor, 1) : 0;
        isAudioPlayd = false;
    } else if (currentHeartFactor >= SoundPhase && !isAudioPlayd) {
        isAudioPlayd = true;
        if (!LevelController::instance()->preparingToStart.value()) AudioManager::Play(AudioList::Heartbeat);
    }
    beat->Sample(currentHeartFactor);
}

} // namespace GameCore::UI
