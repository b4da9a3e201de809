/*
 * Averages the frame rate until the countdown in `timeleft` runs out, then writes it to the label
 * and starts over. Each counted frame adds its own rate to `accum`, so the result is a mean over
 * frames.
 */
#include "app/match/scene/camera/FPSMeter.h"

#include "engine/core/text/Format.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore {

// clang-format off
const Engine::FieldTable FPSMeter::fields = Engine::Describe<FPSMeter>("FPSMeter")
    .Field("label", &FPSMeter::label)
    .Field("updateInterval", &FPSMeter::updateInterval);
// clang-format on

void FPSMeter::onStart() {
    instance = this;
    timeleft = updateInterval;
}

void FPSMeter::onFrame() {
    const float seconds = clock().frameTime();
    // The division below needs a positive time.
    if (seconds <= 0) return;
    timeleft -= seconds;
    accum += clock().scale() / seconds;
    ++frames;
    if (timeleft > 0) return;

    label->text(Engine::Format("FPS: {0:F2}", accum / frames));
    accum = frames = 0;
    timeleft = updateInterval;
}

} // namespace GameCore
