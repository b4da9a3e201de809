#pragma once

#include "engine/net/Device.h"

namespace Engine {

/// Presents this computer as an Android phone on Wi-Fi. It logs links and opens none.
class DesktopDevice : public Device {
public:
    Platform platform() const override { return Platform::Android; }
    /// Random, and kept in the preferences: each data folder is a device of its own.
    std::string uniqueId() const override;
    std::string systemLanguage() const override;
    Reachability reachability() const override { return Reachability::LocalAreaNetwork; }
    Hardware hardware() const override;

    void OpenLink(const std::string& url) override;
};

} // namespace Engine
