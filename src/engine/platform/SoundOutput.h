#pragma once

#include "engine/core/time/Stopwatch.h"
#include "engine/scene/sound/VoiceMixer.h"

#include <string>

namespace Engine {

/// Plays all sources on the default sound device, whose thread mixes them, so that a long frame leaves no
/// gap. Without a device it logs a warning and does nothing. A device that was lost, as when the sound server
/// restarts, is opened again.
class SoundOutput {
public:
    SoundOutput();
    ~SoundOutput();
    SoundOutput(const SoundOutput&) = delete;
    SoundOutput& operator=(const SoundOutput&) = delete;

    /// Hands over what the sources play now. To be called once per frame.
    void Feed();

private:
    void Open();
    void Close();
    /// Returns false while there is no device.
    bool ReopenIfLost();

    VoiceMixer mixer;
    std::uint32_t device = 0;
    std::string driver; ///< that of the first device; empty if there was none
    Stopwatch sinceAttempt;
    std::int64_t retryMilliseconds = 0;
};

} // namespace Engine
