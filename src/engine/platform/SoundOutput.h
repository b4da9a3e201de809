#pragma once

#include "engine/core/time/Stopwatch.h"
#include "engine/scene/sound/VoiceMixer.h"

#include <string>

namespace Engine {

/// Plays all sources on the default sound device, whose thread mixes them, so that a long frame leaves no
/// gap. Without a device it logs a warning, and looks for one from time to time: the device may appear later,
/// or may have been lost only while the sound server restarts.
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
    bool ReopenIfMissing();

    VoiceMixer mixer;
    std::uint32_t device = 0;
    std::string driver; ///< that of the first device; empty before
    Stopwatch sinceAttempt = Stopwatch::StartNew();
    std::int64_t retryMilliseconds;
};

} // namespace Engine
