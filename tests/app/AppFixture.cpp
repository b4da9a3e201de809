#include "app/AppFixture.h"

#include "app/LayoutCheck.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/LocalizationManager.h"
#include "app/startup/Application.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/DevelopmentConfig.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/DesktopDevice.h"
#include "engine/net/FaultyHttp.h"
#include "services/ServicesSettings.h"
#include "standin/backend/GameService.h"
#include "standin/backend/LocalBackend.h"
#include "standin/sdk/Sdks.h"

#include <algorithm>

namespace GameCore {
namespace {

class EnglishDevice final : public Engine::DesktopDevice {
    std::string systemLanguage() const override { return "English"; }
};

} // namespace

struct AppFixture::Platform {
    explicit Platform(const std::filesystem::path& database = {})
        : backend({.database = database, .config = &Data::DevelopmentConfig::message()}) {
        sdks.calls.isKept = true;
    }

    Data::FreshConfig config;
    Standin::LocalBackend backend;
    Engine::CurlHttp curl;
    Engine::FaultyHttp http{curl};
    EnglishDevice device;
    Standin::Sdks sdks;
};

AppFixture::AppFixture() : runningPlatform(std::make_unique<Platform>()) {}

AppFixture::~AppFixture() {
    Quit();
    if (expectsErrors) return;
    // A player may be signed out of the platform, and a further account needs a new registration token.
    tolerated.insert(tolerated.end(), {"[StateMachine]", "AuthCreate error: 651"});
    for (const auto& [level, text] : log.entries()) {
        const auto excuses = [&](const std::string& part) { return text.find(part) != std::string::npos; };
        if (level == Engine::LogLevel::Error && std::ranges::none_of(tolerated, excuses))
            ADD_FAILURE() << "Logged: " << text;
    }
}

void AppFixture::Start(const AccountChange& prepare) {
    const auto script = http().script;
    http().script = [this, prepare, script](const Engine::HttpRequest& request) {
        if (prepare && request.url.ends_with("/main")) platform().backend.game().WithAccount(1, prepare);
        return script ? script(request) : Engine::FaultyHttp::Fault{};
    };
    Launch();
    WaitForMainMenu();
    http().script = script;
}

void AppFixture::Launch() {
    Quit();
    settings.url(platform().backend.url());
    auto services = ServicesSettings::Load();
    services.UseKitServer(platform().backend.url());
    application = std::make_unique<Application>(settings, services);
}

void AppFixture::WaitForMainMenu(double timeoutSeconds) {
    ui.WaitUntil(StateMachine::GameIsLoaded, timeoutSeconds);
    ui.Wait(0.3);
}

void AppFixture::Quit() { application.reset(); }

void AppFixture::CloseWindow() {
    application->Close();
    ui.WaitUntil([this] { return application->stage().hasQuit(); }, 1.1);
    Quit();
}

void AppFixture::ShutDown() {
    Quit();
    runningPlatform.reset();
}

void AppFixture::ChangeAccount(const AccountChange& change) {
    Data::Profile& profile = Data::Profile::Current();
    platform().backend.game().WithAccount(profile.UserId().value(), change);

    bool isSynced = false;
    ConnectionCollector connections;
    profile.OnSyncStream().Listen([&] { isSynced = true; }).AddTo(connections);
    Net::Rest::RestClient::Inst().CallUserInfo();
    ui.WaitUntil([&] { return isSynced; });
}

void AppFixture::InspectAccount(const std::function<void(const Standin::Player&)>& inspect) {
    platform().backend.game().WithAccount(Data::Profile::Current().UserId().value(), inspect);
}

void AppFixture::DismissDialogs() {
    for (ui.Wait(0.5); !UI::PopupManager::Instance()->IsEmpty(); ui.Wait(0.5)) ui.PressBack();
}

void AppFixture::ExpectGoodLayout(const std::string& name) {
    const std::string language = ActionManager::Language();
    for (const UI::LanguageData& locale : UI::LocalizationManager::Locales()) {
        ActionManager::Language(std::string(locale.Code));
        ExpectGoodLayoutAtEveryAspect(ui, name);
    }
    ActionManager::Language(language);
}

Standin::Sdks& AppFixture::sdks() { return platform().sdks; }

Engine::FaultyHttp& AppFixture::http() { return platform().http; }

AppFixture::Platform& AppFixture::platform() {
    if (!runningPlatform) runningPlatform = std::make_unique<Platform>(folder.path / "accounts.sqlite");
    return *runningPlatform;
}

} // namespace GameCore
