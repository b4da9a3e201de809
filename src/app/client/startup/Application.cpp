/*
 * Brings the client up in its constructor and takes it down again if start-up fails. The
 * process-wide settings come first (fonts, logging, language), then the REST client and the
 * services, and at the end the first scene, which carries on from there. The callback held by
 * `uncaught` quits the stage, but only while the game isn't loaded yet; later it does nothing.
 */
#include "app/client/startup/Application.h"

#include "app/client/flow/ActionManager.h"
#include "app/client/flow/StateMachine.h"
#include "app/client/ports/AppState.h"
#include "app/client/ports/ConnectionDialogs.h"
#include "app/client/ports/CurrencyDialogs.h"
#include "app/client/ports/GameShell.h"
#include "app/client/ports/QuestPopups.h"
#include "app/client/ports/ShopScreen.h"
#include "app/client/ports/Sounds.h"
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

struct Application::Ports {
    AppState appState;
    ConnectionDialogs connectionDialogs;
    CurrencyDialogs currencyDialogs;
    GameShell gameShell;
    QuestPopups questPopups;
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
    // Comes last, so that the scene's components find the language, the REST client and the
    // services already set up.
    Engine::Scenes::Load("Preloader");
}

Application::~Application() { ownStage.Quit(); }

void Application::EndFailedStartUp() {
    if (StateMachine::GameIsLoaded()) return;
    failed = true;
    ownStage.Quit();
}

} // namespace GameCore
