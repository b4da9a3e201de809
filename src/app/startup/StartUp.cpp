/*
 * Takes the main scene from its start to an open main menu. Load brings in sprites, popups and
 * menu prefabs one after another, then starts the sign-in and hands over to LoadMainScene. That
 * waits for the profile, the config and the audio, starts the services' kit and opens the menu.
 * The last step also runs when the game returns to the menu later, but its one-time part is
 * guarded by isLoaded.
 */
#include "app/startup/StartUp.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/SignIn.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/pictures/SpriteLoader.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/prefabs/PrefabsLoader.h"
#include "app/menus/main/UIMainMenu.h"
#include "app/menus/shop/currency/UIConvertProfile.h"
#include "app/startup/Preloader.h"
#include "app/startup/ProfileReactions.h"
#include "app/startup/UILoader.h"
#include "backend/common/Log.h"
#include "backend/controllers/UpgradesController.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "config/GameDataStorage.h"
#include "engine/core/Preferences.h"
#include "engine/core/Resources.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/UIRoot.h"
#include "services/Services.h"
#include "services/analytics/Statistic.h"
#include "simulation/gameplay/ai/AIActionFactory.h"

#include <functional>
#include <utility>

namespace GameCore {
namespace {

// All three arrive independently of each other, so LoadMainScene asks again every frame until they
// are there together.
bool IsReadyForMenu() {
    return Data::Profile::Inst().value() && Data::Config::Inst().loaded() && AudioManager::isLoaded();
}

} // namespace

const Engine::FieldTable StartUp::fields = Engine::Describe<StartUp>("StartUp");

void StartUp::onStart() {
    Engine::Preferences::Current().SetInt("VersionCode", Net::Rest::RestClient::Inst().settings().version);
    Data::GameDataStorage::Init(Engine::Resources::LoadText("config/ai").value_or(""));
    Common::Game::AI::AIActionFactory::LogUnknownClasses();
    Engine::Start(this, Load());
}

// A phone may end the application in the background without notifying it.
void StartUp::onPause() { Engine::Preferences::Current().Save(); }

void StartUp::onResume() {
    // Before the game is loaded there is nothing to refresh, as the start-up itself still has to
    // obtain the profile.
    if (StateMachine::GameIsLoaded()) Net::Rest::RestClient::Inst().CallUserInfo();
}

void StartUp::InitMainScene() { Engine::Start(this, LoadMainScene()); }

Engine::Routine StartUp::Load() {
    co_yield Engine::Start(this, LoadTemplates());

    // The answer isn't awaited here. LoadMainScene notices it by the profile appearing.
    SignIn::Instance()->Auth();
    UILoader::SetStage(UILoader::Stages::WaitingProfile);
    InitMainScene();
}

Engine::Routine StartUp::LoadMainScene() {
    while (!IsReadyForMenu()) co_yield Engine::EndOfFrame{};
    Log::IsWriteToScreen(false);

    Log::Write("AppMetrica activate");
    // The menu opens after this has ended, and so do the subscriptions to statistics made in
    // OpenMainMenu.
    co_yield Services::StartKit();
    OpenMainMenu();
    Engine::Preferences::Current().Save();
}

Engine::Routine StartUp::LoadTemplates() {
    using enum UILoader::Stages;
    UILoader::SetStage(LoadingTextures);
    // Lets a frame pass with the new stage set, so that the bar can show it before the loading
    // begins. The later stages do the same.
    co_yield Engine::NextFrame{};
    // The stage is bound in advance, so the loader passes nothing but its progress within that
    // stage.
    auto sprites = SpriteLoader::LoadAllSprites(std::bind_front(UILoader::SetStage, LoadingTextures));
    co_yield Engine::Start(this, std::move(sprites));

    UILoader::SetStage(LoadingPopupsPrefabs);
    co_yield Engine::NextFrame{};
    auto dialogs = UI::PopupManager::Instance()->LoadPrefabsAsync(
        std::bind_front(UILoader::SetStage, LoadingPopupsPrefabs));
    co_yield Engine::Start(this, std::move(dialogs));

    UILoader::SetStage(LoadingPrefabs);
    co_yield Engine::NextFrame{};
    auto screens =
        UI::PrefabsLoader::Instance()->LoadMenuPrefabs(std::bind_front(UILoader::SetStage, LoadingPrefabs));
    co_yield Engine::Start(this, std::move(screens));

    StateMachine::panelPool()->RegisterAll(Engine::UIRoot::Current()->camera());
    Engine::Stage::Current().clock().SkipGap();
}

void StartUp::OpenMainMenu() {
    StateMachine::State(GameState::MainMenu);
    UI::UIMainMenu::instance()->Init();
    // Releases the wait in Preloader::Load. It follows the menu's Init, so the loading screen
    // doesn't vanish before the menu is set up.
    Preloader::FinishLoadingAnim();
    // Sets the flag and tests its old value in one step. The first call goes on; later ones stop
    // here, since they would subscribe and add the components a second time.
    if (std::exchange(StateMachine::Instance()->isLoaded, true)) return; // the rest lasts until the end

    Statistics::Statistic::SetSubscriptions();
    ActionManager::Instance()->ADSEnabled = ActionManager::isReleaseVersion();
    object()->Add<Data::UpgradesController>()->Init();
    // Added this late because it reads the profile and the config, which IsReadyForMenu has waited
    // for.
    object()->Add<ProfileReactions>();
    if (Data::Profile::Current().ConvertGold().value() > 0)
        UI::PopupManager::Instance()->InitializeDialog<UI::UIConvertProfile>(
            UI::PriorityOfPopupDialog::Normal);
}

} // namespace GameCore
