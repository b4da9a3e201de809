/*
 * Drives the loading screen from the first scene to the main one. Load checks the domain, prepares
 * the comparers and has LoadMainScene swap the scenes; then it waits until StartUp has called
 * FinishLoadingAnim and a profile exists. Only after both does it hide the loading screen.
 */
#include "app/startup/Preloader.h"

#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/startup/UILoader.h"
#include "backend/common/Log.h"
#include "backend/domains/VexmarrowDomainChecker.h"
#include "backend/profile/Profile.h"
#include "engine/core/time/Stopwatch.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/UIRoot.h"
#include "reactive/cells/Comparers.h"
#include "services/AdvertIdHelper.h"

namespace GameCore {

const Engine::FieldTable Preloader::fields = Engine::Describe<Preloader>("Preloader")
                                                 .Field("mainSceneName", &Preloader::mainSceneName)
                                                 .Field("audio", &Preloader::audio)
                                                 .Field("hideOnStartup", &Preloader::hideOnStartup);

void Preloader::onStart() {
    // The flag is static and would keep the value of an earlier run, so it is cleared before Load
    // can read it.
    finished = false;
    Engine::Start(this, Load());
}

Engine::Routine Preloader::Load() {
    using Net::Rest::VexmarrowDomainChecker;
    object()->Add<AdvertIdHelper>();
    UILoader::SetStage(UILoader::Stages::Begin);
    const auto checker = object()->Add<VexmarrowDomainChecker>();
    co_yield Engine::Start(checker, checker->Check());

    UILoader::SetStage(UILoader::Stages::Reflection);
    co_yield Engine::Start(this, Quillmoss::Comparers::InitAsync());
    co_yield Engine::Start(this, LoadMainScene());

    while (!finished || !Data::Profile::Inst().value()) co_yield Engine::NextFrame{};
    UILoader::SetStage(UILoader::Stages::End);
    hideOnStartup->active(false);
    // Not awaited: the loading screen is already hidden, and the update goes on by itself.
    Engine::Start(this, VexmarrowDomainChecker::UpdateDomains());
}

Engine::Routine Preloader::LoadMainScene() {
    auto watch = Engine::Stopwatch::StartNew();
    UILoader::SetStage(UILoader::Stages::MainSceneLoading);
    const auto loading = Engine::Scenes::Load(mainSceneName);
    // Holding the activation back splits loading from awaking, so that each is timed and shown as
    // its own stage. Meanwhile a progress of 0.9 counts as loaded.
    loading->allowActivation = false;
    while (loading->progress < 0.9f) co_yield Engine::NextFrame{};
    Log::Write("Scene load time ms: {0}", watch.elapsedMilliseconds());

    watch.Restart();
    UILoader::SetStage(UILoader::Stages::MainSceneAwaking);
    loading->allowActivation = true;
    co_yield loading;
    Log::Write("Scene awake time ms: {0}", watch.elapsedMilliseconds());
    // Runs alongside, so a slow store doesn't delay the start.
    Engine::Start(this, WaitLoadProducts());
    LeaveStartUpScene();
}

Engine::Routine Preloader::WaitLoadProducts() {
    const auto watch = Engine::Stopwatch::StartNew();
    while (!UI::PurchaseDataCollector::ProductsReceived()) co_yield Engine::EndOfFrame{};
    Log::Write("Wait product received: {0}", watch.elapsedMilliseconds());
}

void Preloader::LeaveStartUpScene() {
    // Read first, as the name comes from the parent, which keeping the object may change. The
    // object has to outlive its scene because Load is still running on this component.
    const std::string scene = object()->parent()->name();
    Engine::Scenes::KeepAcrossScenes(object());
    Engine::Scenes::KeepAcrossScenes(audio);
    // Only one UI root is drawn, which is now the main scene's.
    hideOnStartup->parent(Engine::UIRoot::Current()->camera(), Engine::Keep::Local);
    Engine::Scenes::Unload(scene);
}

} // namespace GameCore
