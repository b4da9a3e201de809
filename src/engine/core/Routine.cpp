#include "engine/core/Routine.h"

namespace Engine {

Routine& Routine::operator=(Routine&& other) noexcept {
    if (this != &other) {
        Drop();
        frame = std::exchange(other.frame, nullptr);
    }
    return *this;
}

bool Routine::Resume() {
    // The run may destroy or replace this object, so nothing below touches a member.
    const auto running = frame;
    if (!running || running.done() || running.promise().running) return running && !running.done();

    promise_type& promise = running.promise();
    promise.running = true;
    running.resume();
    promise.running = false;

    const std::exception_ptr error = std::exchange(promise.error, nullptr);
    const bool goesOn = !running.done() && !promise.dropped;
    if (promise.dropped) running.destroy();
    if (error) std::rethrow_exception(error);
    return goesOn;
}

const Wait& Routine::waitsFor() const { return frame.promise().wait; }

// A frame may only be destroyed while it is suspended: a running one is left to Resume.
void Routine::Drop() noexcept {
    // Reset first: a destructor in the frame may drop this object again.
    const auto dropping = std::exchange(frame, nullptr);
    if (!dropping) return;
    if (dropping.promise().running) {
        dropping.promise().dropped = true;
    } else {
        dropping.destroy();
    }
}

} // namespace Engine
