#pragma once

#include <cstdint>
#include <vector>

namespace Engine {

/// Feeds the default sound device from the frame loop, so that no other thread touches the sources. Without
/// a device it logs a warning and does nothing.
class SoundOutput {
public:
    SoundOutput();
    ~SoundOutput();
    SoundOutput(const SoundOutput&) = delete;
    SoundOutput& operator=(const SoundOutput&) = delete;

    /// Tops up the device's queue. To be called once per frame.
    void Feed();

private:
    bool isInitialised = false;
    std::uint32_t device = 0;
    std::vector<float> block;
};

} // namespace Engine
