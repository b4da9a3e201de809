#pragma once

#include "engine/core/Ambient.h"

#include <cstdint>
#include <string>

namespace Engine {

enum class Platform { Android, IPhone, Other };
enum class Reachability { None, CarrierNetwork, LocalAreaNetwork };

/// A fact that the device doesn't give is empty, or 0.
struct Hardware {
    int memoryMegabytes = 0;
    int processorCount = 0;
    int maxProcessorFrequency = 0;
    std::string osRelease;
    std::string manufacturer;
    std::string model;
    std::string brand{};
    std::string product{};
    std::string serial{};
    std::string board{};
    std::int64_t buildTime = 0;
};

/// The phone that the application runs on.
class Device : public Ambient<Device> {
public:
    virtual Platform platform() const = 0;
    /// Empty when the platform gives none.
    virtual std::string uniqueId() const = 0;
    /// Its English name, such as "Russian".
    virtual std::string systemLanguage() const = 0;
    virtual Reachability reachability() const = 0;
    virtual Hardware hardware() const = 0;

    virtual void OpenLink(const std::string& url) = 0;
};

} // namespace Engine
