#pragma once

#include "backend/RecordingPorts.h"
#include "config/FreshConfig.h"
#include "engine/core/Preferences.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/core/time/ManualTime.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/Device.h"
#include "engine/net/FaultyHttp.h"
#include "services/IGameShell.h"
#include "services/ServicesSettings.h"
#include "standin/backend/LocalBackend.h"
#include "standin/sdk/Sdks.h"

#include <gmock/gmock.h>

namespace GameCore {

using Lines = std::vector<std::string>;
using Fault = Engine::FaultyHttp::Fault;

class RecordingShell final : public IGameShell {
public:
    bool standbyIsOpen() const;

    bool release = true;
    bool adsEnabled = true;
    bool muted = false;
    int standbyScreens = 0;
    std::string requestLog;

private:
    bool isReleaseVersion() const override { return release; }
    bool ADSEnabled() const override { return adsEnabled; }
    void ShowAdStandby(const ICell<bool>& close) override { ShowStoreStandby(close); }
    void ShowStoreStandby(const ICell<bool>& close) override;
    void MuteAudio(bool v) override { muted = v; }
    void LogRequest(const std::string& text) override { requestLog += text + '\n'; }

    const ICell<bool>* standbyClosed = nullptr;
};

class FixedDevice final : public Engine::Device {
public:
    Engine::Reachability network = Engine::Reachability::LocalAreaNetwork;

private:
    Engine::Platform platform() const override { return Engine::Platform::Android; }
    std::string uniqueId() const override { return "secret-device"; }
    std::string systemLanguage() const override { return "English"; }
    Engine::Reachability reachability() const override { return network; }
    Engine::Hardware hardware() const override { return {2048, 4, 0, "13", "Maker", "Model"}; }
    void OpenLink(const std::string&) override {}
};

/// The services and the backend client, with stand-ins for the SDKs and a local backend.
class Phone {
public:
    Phone();
    ~Phone();

    /// Starts the application, or restarts it, and signs the player in.
    void Launch();
    /// The same, and lets the kit finish its start-up.
    void LaunchWithKit();
    void Pass(double seconds, double frameSeconds = 0.1);
    /// Changes the profile; `user` is a `StateUser` in protobuf's text format.
    static void SyncUser(const std::string& user);

    /// Gives every request whose URL contains `path` that fault.
    void Break(std::string path, Fault fault);
    /// The paths of the requests since the last call that contain `part`.
    Lines TakePaths(std::string_view part = "");
    /// The bodies of the requests whose URL ends in `path`.
    Lines BodiesOf(std::string_view path) const;
    /// What follows the prefix in the SDK calls that have it.
    Lines Calls(std::string_view prefix) const;

    Engine::LogCapture log;
    Engine::ManualTime time;
    Engine::TemporaryFolder folder;
    Engine::Preferences preferences;
    FixedDevice device;
    Standin::LocalBackend backend;
    Engine::CurlHttp curl;
    Engine::FaultyHttp http{curl};
    RecordingPorts ports;
    RecordingShell shell;
    ServicesSettings settings = ServicesSettings::Load();
    /// Scripts the stand-ins of each launch.
    std::function<void(Standin::Sdks&)> script = [](Standin::Sdks&) {};
    std::optional<Data::FreshConfig> config;
    std::optional<Standin::Sdks> sdks;
    std::optional<Engine::Stage> stage;

private:
    void Quit();
};

} // namespace GameCore
