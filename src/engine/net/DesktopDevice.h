#pragma once

#include "engine/net/Device.h"

namespace Engine {

/// Presents this computer as an Android phone on Wi-Fi. It logs links and opens none.
class DesktopDevice : public Device {
public:
    Platform platform() const override { return Platform::Android; }
    /// Random, and kept in a file of its own in the persistent folder: each folder is another device.
    std::string uniqueId() const override;
    /// The first of the `Languages` that the environment asks for, as for other programs, else the default.
    std::string systemLanguage() const override;
    Reachability reachability() const override { return Reachability::LocalAreaNetwork; }
    Hardware hardware() const override;

    void OpenLink(const std::string& url) override;
};

} // namespace Engine
