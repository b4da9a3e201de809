#include "app/startup/Application.h"
#include "engine/core/Files.h"
#include "engine/core/LogOutput.h"
#include "engine/core/Resources.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/DesktopDevice.h"
#include "engine/platform/SoundOutput.h"
#include "engine/platform/Window.h"
#include "programs/vexmarrow/FolderLock.h"
#include "programs/vexmarrow/Options.h"
#include "services/ServicesSettings.h"
#include "standin/backend/LocalBackend.h"
#include "standin/screens/StandinScreens.h"
#include "standin/sdk/Sdks.h"

#include <exception>
#include <iostream>

namespace Vexmarrow {
namespace {

using GameCore::Net::Rest::Environment;
using GameCore::Net::Rest::RestSettings;

constexpr const char* Version = "1.0.0";
constexpr int Build = 1'000'001;

RestSettings BackendSettings(const Options& options, const std::string& url) {
    RestSettings settings;
    settings.environment = options.dev ? Environment::Local : Environment::Production;
    settings.appVersion = Version;
    settings.build = Build;
    settings.url(url);
    return settings;
}

void RunInWindow(GameCore::Application& application) {
    Engine::Stage& stage = application.stage();
    Engine::Window window(stage, "Vexmarrow");
    window.onClose = [&application] { application.Close(); };
    window.ShowIcon("art/butcher-head");
    Engine::SoundOutput sound;
    // Before the drawing, which may take long.
    const auto feeding = stage.preparingToDraw.Add([&sound] { sound.Feed(); });
    window.Run();
    // The stage belongs to the application and outlives sound, which the listener holds by
    // reference, so the listener has to go before this function returns.
    stage.preparingToDraw.Remove(feeding);
}

/// Returns false if the start failed; the log says why.
bool PlayAgainst(const std::string& url, const Options& options) {
    // Locals are destroyed in reverse order, so these three, declared before the application, are
    // still there while it is torn down.
    Engine::CurlHttp http;
    Engine::DesktopDevice device;
    Standin::Sdks sdks;
    Standin::UseStandinScreens(sdks);

    auto services = GameCore::ServicesSettings::Load();
    services.UseKitServer(url);
    GameCore::Application application(BackendSettings(options, url), services);
    // As on most phones, the player is signed in to the platform.
    sdks.signIn.result = {Sdk::SignInStatus::Success, device.uniqueId(), "Player"};
    RunInWindow(application);
    return !application.hasFailed();
}

bool Play(const Options& options) {
    if (!options.dev) Engine::PrintLogFrom(Engine::LogLevel::Warning);
    const std::filesystem::path data = options.dataFolder();
    // Held until Play returns. The local backend is created later and so is destroyed first, which
    // keeps its database under the lock for its whole life.
    const FolderLock lock(data);
    Engine::Files::persistentFolder(data);
    // The program lies in build/<preset>.
    Engine::Resources::folder(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../../assets");

    if (!options.backend.empty()) return PlayAgainst(options.backend, options);
    const Standin::LocalBackend backend(
        {.database = data / "accounts.sqlite", .createsAdministrators = options.dev});
    return PlayAgainst(backend.url(), options);
}

} // namespace
} // namespace Vexmarrow

int main(int count, char** arguments) try {
    using namespace Vexmarrow;
    // Leaves out the program's name in the first argument. What Parse throws is caught below, like
    // an exception from Play.
    const Options options = Options::Parse({arguments + 1, arguments + count});
    if (!options.version) return Play(options) ? 0 : 1;
    // Reaching the end of main counts as returning 0.
    std::cout << "Vexmarrow " << Version << '\n';
} catch (const std::exception& error) {
    std::cerr << "vexmarrow: " << error.what() << '\n';
    return 1;
}
