#pragma once

#include "backend/rest/RestSettings.h"
#include "engine/core/Log.h"
#include "engine/core/TemporaryFolder.h"
#include "engine/core/time/ManualTime.h"
#include "engine/widgets/UiDriver.h"

#include <functional>
#include <gmock/gmock.h>
#include <memory>

namespace Engine {
class FaultyHttp;
}
namespace Standin {
class Player;
struct Sdks;
} // namespace Standin

namespace GameCore {

class Application;

/// The whole application, on manual time, against the local backend and the SDKs' stand-ins. It is a release
/// build in English, on a fresh data folder. Nothing may log an error.
///
///     Start([](Standin::Player& player) { player.AddGold(500); });
///     ui.Tap("MainMenu/Shop");
class AppFixture : public testing::Test {
protected:
    using AccountChange = std::function<void(Standin::Player&)>;

    AppFixture();
    ~AppFixture() override;

    /// Runs the start-up to the main menu. The first account is changed before the client sees it.
    void Start(const AccountChange& prepare = {});
    /// Only creates the application. One that is running is ended first; its data and account stay.
    void Launch();
    void WaitForMainMenu(double timeoutSeconds = 5);
    void Quit();
    /// Closes the window as a player does, and waits until the application has quit.
    void CloseWindow();
    /// Also ends the backend, the SDKs and all threads, as the end of the process would. Only the data folder
    /// stays, and from the next launch on the backend keeps its accounts there.
    void ShutDown();

    /// Changes the signed-in account on the backend, and waits until the client has synchronised.
    void ChangeAccount(const AccountChange& change);
    /// Reads the signed-in account on the backend, unnoticed by the client.
    void InspectAccount(const std::function<void(const Standin::Player&)>& inspect);
    /// Closes with the back key all dialogs that appear, such as those of new levels.
    void DismissDialogs();

    /// Expects no layout faults in any language at 4:3, 16:9 and 21:9. If the environment variable SHOTS
    /// is set, also writes each to build/shots/<name>-<language>-<width>.png.
    void ExpectGoodLayout(const std::string& name);

    Standin::Sdks& sdks();
    /// Time stands still while a request is under way.
    Engine::FaultyHttp& http();

    Engine::LogCapture log;
    Engine::ManualTime time;
    Engine::UiDriver ui{time};
    /// For the next launch. In the environment `Local` the testers' controls are shown.
    Net::Rest::RestSettings settings;
    bool expectsErrors = false;
    /// Errors with one of these parts may be logged nevertheless.
    std::vector<std::string> tolerated;

private:
    struct Platform;

    Platform& platform();

    const Engine::TemporaryFolder folder;
    std::unique_ptr<Platform> runningPlatform;
    std::unique_ptr<Application> application;
};

} // namespace GameCore
