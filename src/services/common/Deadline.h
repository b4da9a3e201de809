#pragma once

#include "engine/core/Routine.h"
#include "engine/core/time/Stopwatch.h"

#include <memory>

namespace GameCore {

/// A span of real time that starts when it is made.
class Deadline final : public Engine::Awaitable {
public:
    explicit Deadline(double seconds) : limitSeconds(seconds) {}

    bool finished() const override {
        return static_cast<double>(elapsedMilliseconds()) >= limitSeconds * 1000;
    }
    std::int64_t elapsedMilliseconds() const { return watch.elapsedMilliseconds(); }

private:
    double limitSeconds;
    Engine::Stopwatch watch = Engine::Stopwatch::StartNew();
};

/// A routine's wait that goes on while the game's time stands still.
inline std::shared_ptr<Deadline> RealSeconds(double seconds) { return std::make_shared<Deadline>(seconds); }

} // namespace GameCore
