/*
 * Turns events that arrive at any time into a state that is constant during a frame. Key, wheel,
 * text and hover events gather in `next`, which BeginFrame copies to `now`; touch events gather in
 * `queued` and are applied in order, some of them a frame late.
 */
#include "engine/scene/Input.h"

#include "engine/core/Contains.h"
#include "engine/scene/Stage.h"

#include <algorithm>
#include <utility>

namespace Engine {

Input& Input::Current() { return Stage::Current().input(); }

void Input::CancelTouches() {
    std::set<int> fingers;
    for (const Touch& touch : currentTouches) fingers.insert(touch.finger);
    for (const Touch& event : queued) fingers.insert(event.finger);
    for (const int finger : fingers)
        queued.push_back({.finger = finger, .phase = TouchPhase::Ended, .isCanceled = true});
}

void Input::PressKey(Key key) {
    next.held.insert(key);
    next.pressed.insert(key);
}

void Input::BeginFrame() {
    // Copied before the clearing, which drops only what belongs to a single frame. Held keys and
    // the hover position carry over.
    now = next;
    next.scroll = 0;
    next.pressed.clear();
    next.typed.clear();

    AgeTouches();
    for (const Touch& event : std::exchange(queued, {})) {
        // Once an event of a finger waits, its later ones wait too, which keeps their order. For a
        // press, move and release within one frame, the first frame shows Began, and the next
        // applies both the move and the release and shows Ended.
        const bool fingerWaits = Contains(queued, event.finger, &Touch::finger);
        if (fingerWaits || !Apply(event)) queued.push_back(event);
    }
}

void Input::AgeTouches() {
    std::erase_if(currentTouches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
    for (Touch& touch : currentTouches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {};
    }
}

bool Input::Apply(const Touch& event) {
    const auto touch = std::ranges::find(currentTouches, event.finger, &Touch::finger);
    if (touch == currentTouches.end()) {
        if (event.phase == TouchPhase::Began) currentTouches.push_back(event);
        // Events of a finger that isn't down are used up without effect, such as moves after a
        // cancellation.
        return true;
    }
    if (touch->phase == TouchPhase::Began || touch->phase == TouchPhase::Ended) return false;

    touch->phase = event.phase == TouchPhase::Ended ? TouchPhase::Ended : TouchPhase::Moved;
    touch->isCanceled = event.isCanceled;
    if (event.isCanceled) return true; // it has no position
    // Several moves in a frame add up: from x 10 to 13 to 18 gives a delta of 8.
    touch->delta += event.position - touch->position;
    touch->position = event.position;
    return true;
}

} // namespace Engine
