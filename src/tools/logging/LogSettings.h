#pragma once

#include <cstdint>

namespace GameSimulation::Utils {

/// What a message of the match logger is about, and what an output stream accepts.
enum class LogSettings : std::int32_t {
    None = 0,
    Default = 1,
    // The level of detail.
    Min = 2,
    Low = 4,
    Normal = 8,
    High = 16,
    Max = 32,
    // The channels.
    Local = 64,
    Remote = 128,
    Server = 256,
    Abilities = 512,
    Skills = 1024,
    Items = 2048,
    Movement = 4096,
    Effects = 8192,
    Events = 16384,
    Inputs = 32768,
    Methods = 65536,
    Level = 131072,
    AI = 262144,
};

constexpr LogSettings operator|(LogSettings a, LogSettings b) {
    return static_cast<LogSettings>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr LogSettings operator&(LogSettings a, LogSettings b) {
    return static_cast<LogSettings>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}

} // namespace GameSimulation::Utils
