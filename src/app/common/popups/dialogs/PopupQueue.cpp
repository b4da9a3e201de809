/*
 * Keeps dialogs sorted and changes what is on the screen by one step a frame. `Insert` places a
 * dialog and hides the one it displaces; `Step` shows the first, or removes it once closed and
 * leaves the next one to the following frame. The background fades in after the first dialog's
 * `StartDelay`, fades out on a removal, and is switched off when it is clear and the queue is
 * empty.
 */
#include "app/common/popups/dialogs/PopupQueue.h"

#include "app/common/popups/dialogs/PopupDialog.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

constexpr double DoubleTapSeconds = 0.25;

} // namespace

const Engine::FieldTable PopupQueue::fields =
    Engine::Describe<PopupQueue>("PopupQueue").Field("background", &PopupQueue::background);

// Goes before the first dialog of lower priority: `Normal` joins `High, Normal, Low` in third
// place and hides `Low`, which is harmless if that was hidden already.
void PopupQueue::Insert(std::shared_ptr<PopupDialog> dialog) {
    const auto isLower = [&](const auto& other) { return other->Priority() < dialog->Priority(); };
    const auto place = std::ranges::find_if(queued, isLower);
    if (place != queued.end()) (*place)->Hide();
    queued.insert(place, std::move(dialog));
}

void PopupQueue::Step() {
    if (queued.empty()) {
        if (background->factor == 0) background->object()->active(false);
    } else if (queued.front()->IsClosed()) {
        RemoveFirst();
    } else if (!queued.front()->IsActive()) {
        ShowFirst();
    }
    CountDownToFadeIn();
}

// `shownAt` starts at -1, so that nothing counts as opening at time 0, before the first dialog.
bool PopupQueue::isOpening() const { return clock().realTime() - shownAt < DoubleTapSeconds; }

void PopupQueue::ShowFirst() {
    shownAt = clock().realTime();
    background->object()->active(true);
    backTimer = queued.front()->StartDelay();
    queued.front()->Show();
}

// Dropping the timer keeps the screen undimmed if the dialog closes before its delay is over, say
// after 1 of 2.5 seconds.
void PopupQueue::RemoveFirst() {
    queued.pop_front();
    backTimer.reset();
    background->PlayReverse();
}

void PopupQueue::CountDownToFadeIn() {
    if (!backTimer) return;
    *backTimer -= clock().frameTime();
    if (*backTimer > 0) return;
    backTimer.reset();
    background->PlayForward();
}

} // namespace GameCore::UI
