/*
 * Passes a queue of texts through a single label. While the queue has entries, each frame either
 * starts the first one, fades it, or ends it; the next text then starts on the following frame.
 */
#include "app/match/hud/top/InfoLine.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

constexpr float InfoFadeSeconds = 0.25f;

} // namespace

// clang-format off
const Engine::FieldTable InfoLine::fields = Engine::Describe<InfoLine>("InfoLine")
    .Field("plate", &InfoLine::plate)
    .Field("label", &InfoLine::label);
// clang-format on

void InfoLine::EndCurrent() {
    // Only while time is left is the first entry the shown one; otherwise it still waits for its
    // turn and must stay.
    if (timeLeft > 0) listOfInfo.pop_front();
    timeLeft = 0;
    plate->alpha(0);
}

void InfoLine::Clear() {
    EndCurrent();
    listOfInfo.clear();
}

void InfoLine::onFrame() {
    if (listOfInfo.empty()) return;
    if (timeLeft <= 0) return ShowFirst();
    if (timeLeft <= clock().frameTime()) return EndCurrent();
    Fade();
}

void InfoLine::ShowFirst() {
    // Keeps the time positive even for a timer of 0, since zero means that nothing is shown.
    timeLeft = std::max(listOfInfo.front().timer, InfoFadeSeconds);
    label->text(listOfInfo.front().text);
}

void InfoLine::Fade() {
    timeLeft -= clock().frameTime();
    if (listOfInfo.size() > 1) timeLeft = std::min(timeLeft, InfoFadeSeconds);
    // The smaller of the two times sets the fade. With a timer of 2 seconds, the alpha is 0.4
    // after 0.1 seconds, 1 in the middle, and 0.2 when 0.05 seconds are left.
    const float elapsed = listOfInfo.front().timer - timeLeft;
    plate->alpha(Engine::Mathf::Clamp01(std::min(timeLeft, elapsed) / InfoFadeSeconds));
}

} // namespace GameCore::UI
