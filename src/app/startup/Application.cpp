/*
 * Builds the game's surroundings in order and ends them again. The constructor sets up fonts,
 * logging and language, then the REST client and the services, and loads the Preloader scene last.
 * The stage quits through Close, the destructor, or an exception during the start-up.
 */
#include "app/startup/Application.h"

#include "app/common/flow/ActionManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/scene/LevelController.h"
#include "app/startup/ports/AppState.h"
#include "app/startup/ports/ConnectionDialogs.h"
#include "app/startup/ports/CurrencyDialogs.h"
#include "app/startup/ports/GameShell.h"
#include "app/startup/ports/QuestPopups.h"
#include "app/startup/ports/Screens.h"
#include "app/startup/ports/ShopScreen.h"
#include "app/startup/ports/Sounds.h"
#include "backend/common/Log.h"
#include "backend/common/TimerInstance.h"
#include "backend/rest/RestClientCarrier.h"
#include "engine/core/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/text/Font.h"
#include "services/Services.h"
#include "services/ServicesSettings.h"

#include <functional>

namespace GameCore {

namespace {

constexpr float ReportSeconds = 1;

// Checks once a frame whether the report is done, and gives up when the time is spent. With frames
// of 0.25 s it waits for four at most, then quits either way.
Engine::Routine QuitOnceReported(Engine::Handle<MultiplayerCarrier> carrier) {
    Engine::Stage& stage = Engine::Stage::Current();
    for (float left = ReportSeconds; left > 0 && carrier->isReporting();) {
        co_yield Engine::NextFrame{};
        left -= stage.clock().realFrameTime();
    }
    stage.Quit();
}

} // namespace

// Defined here, so the header gets by with a declaration. The destructor has to stay in this file
// too, because unique_ptr needs the complete type to delete it.
struct Application::Ports {
    AppState appState;
    ConnectionDialogs connectionDialogs;
    CurrencyDialogs currencyDialogs;
    GameShell gameShell;
    QuestPopups questPopups;
    Screens screens;
    ShopScreen shopScreen;
    Sounds sounds;
};

Application::Application(const Net::Rest::RestSettings& backend, const ServicesSettings& services)
    : preferences(Engine::Files::persistentFolder() / "preferences.json"), ports(std::make_unique<Ports>()),
      uncaught(std::bind_front(&Application::EndFailedStartUp, this)) {
    Engine::Font::LoadAll();
    Log::is_write = !backend.isRelease();
    ActionManager::Language(ActionManager::Language()); // applies the stored one

    const auto client = ownStage.root()->Create("RestClient");
    client->Add<TimerInstance>();
    client->Add<Net::Rest::RestClientCarrier>(backend);
    Services::Create(services);
    Engine::Scenes::Load("Preloader");
}

Application::~Application() { ownStage.Quit(); }

void Application::Close() {
    // Comes before the question about reporting, so that a report which this sets going is waited
    // for.
    if (LevelController::isDecided()) LevelController::instance()->Quit();
    const auto carrier = MultiplayerCarrier::instance();
    if (!carrier || !carrier->isReporting()) return ownStage.Quit();
    Engine::Start(carrier, QuitOnceReported(carrier));
}

void Application::EndFailedStartUp() {
    // Once the game is loaded, an unhandled exception no longer ends the run.
    if (StateMachine::GameIsLoaded()) return;
    failed = true;
    ownStage.Quit();
}

} // namespace GameCore
