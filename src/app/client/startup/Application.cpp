#include "app/client/startup/Application.h"

#include "app/client/flow/ActionManager.h"
#include "app/client/ports/AppState.h"
#include "app/client/ports/ConnectionDialogs.h"
#include "app/client/ports/QuestPopups.h"
#include "app/client/ports/ShopScreen.h"
#include "app/client/ports/Sounds.h"
#include "backend/common/Log.h"
#include "backend/common/TimerInstance.h"
#include "backend/rest/RestClientCarrier.h"
#include "engine/core/Files.h"
#include "engine/scene/Scenes.h"

namespace GameCore {

struct Application::Ports {
    AppState appState;
    ConnectionDialogs connectionDialogs;
    QuestPopups questPopups;
    ShopScreen shopScreen;
    Sounds sounds;
};

Application::Application(const Net::Rest::RestSettings& settings)
    : preferences(Engine::Files::persistentFolder() / "preferences.json"), ports(std::make_unique<Ports>()) {
    Log::is_write = !settings.isRelease();
    ActionManager::Language(ActionManager::Language()); // applies the stored one

    const auto backend = ownStage.root()->Create("RestClient");
    backend->Add<TimerInstance>();
    backend->Add<Net::Rest::RestClientCarrier>(settings);
    Engine::Scenes::Load("Preloader");
}

Application::~Application() { ownStage.Quit(); }

} // namespace GameCore
