/*
 * Moves its object from Pos_from to Pos_to within Duration seconds, again and again, while the
 * widget's alpha rises and falls. BeginSweep prepares each round with a new horizontal shift.
 */
#include "app/common/kit/decorations/VarnickAnimLights.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

namespace Varnick::Tools {

// clang-format off
const Engine::FieldTable VarnickAnimLights::fields = Engine::Describe<VarnickAnimLights>("VarnickAnimLights")
    .Requires(Engine::Widget::fields)
    .Field("Duration", &VarnickAnimLights::Duration)
    .Field("Delay", &VarnickAnimLights::Delay)
    .Field("Max_alpha", &VarnickAnimLights::Max_alpha)
    .Field("Pos_from", &VarnickAnimLights::Pos_from)
    .Field("Pos_to", &VarnickAnimLights::Pos_to)
    .Field("Max_x_add", &VarnickAnimLights::Max_x_add);
// clang-format on

void VarnickAnimLights::BeginSweep() {
    x_add = float(random.NextDouble()) * Max_x_add;
    time_pos = 0;
    object()->Get<Engine::Widget>()->alpha(0);
}

void VarnickAnimLights::onFrame() {
    const float seconds = clock().frameTime();
    if (Delay > 0) {
        // The setting itself is counted down, so the wait happens once and not again after a later
        // enabling.
        Delay -= seconds;
        return;
    }
    const float progress = time_pos / Duration;
    transform().localPosition(Engine::Mathf::Lerp(Pos_from, Pos_to, progress) + Engine::Vector3{x_add, 0, 0});
    // At a quarter of the way the alpha is half of Max_alpha, in the middle all of it.
    object()->Get<Engine::Widget>()->alpha(Max_alpha * 2 * std::min(progress, 1 - progress));
    time_pos += seconds;
    // The alpha drops to 0 here, and the next frame starts at progress 0, so the jump back is not
    // seen.
    if (time_pos >= Duration) BeginSweep();
}

} // namespace Varnick::Tools
