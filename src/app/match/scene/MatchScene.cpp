/*
 * Runs the loading of a match's map as a routine on the carrier's `MatchScene`. `InitGame` claims
 * `loadedMap` and starts `LoadGameScene`, which waits for the scene's initializer, lets it settle
 * and reports the player as ready. `DestroyGame` gives the claim back, stops that routine and
 * leaves the unloading to a second one.
 */
#include "app/match/scene/MatchScene.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/prefabs/PrefabsLoader.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/hud/UIMap.h"
#include "app/match/lobby/UILoadingScreen.h"
#include "app/match/scene/GameSceneInitializator.h"
#include "backend/profile/Profile.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/templates/Describe.h"

#include <utility>

namespace GameCore {
namespace {

constexpr float SettleSeconds = 1;

Engine::Handle<MatchScene> SceneOfCarrier() {
    return MultiplayerCarrier::instance()->object()->Get<MatchScene>();
}

/// A load can't be cancelled, so its scene is unloaded once it is there.
Engine::Routine UnloadGameScene(int map, std::shared_ptr<Engine::SceneOperation> loading) {
    while (!loading->finished()) {
        co_yield Engine::NextFrame{};
    }
    Engine::Scenes::Unload(map);
}

} // namespace

const Engine::FieldTable MatchScene::fields = Engine::Describe<MatchScene>("MatchScene");

void MatchScene::InitGame() {
    AudioManager::Play(AudioList::LobbyStart);
    const auto scene = SceneOfCarrier();
    if (scene->loadedMap != 0) return;
    Data::Profile::Current().MarkAsPlayedOnce();
    // Set before the routine starts, so that a second call returns above while the load still
    // runs.
    scene->loadedMap = StateMachine::currentMap;
    UI::UILoadingScreen::instance()->Prepare(scene->loadedMap - 1);
    UI::UILoadingScreen::instance()->Show();
    scene->loadRoutine = Engine::Start(scene, scene->LoadGameScene());
}

Engine::Routine MatchScene::LoadGameScene() {
    co_yield Engine::NextFrame{}; // the loading screen is drawn before the long work
    AudioManager::PrepareMatch(static_cast<Data::Maps::Map>(loadedMap));
    loading = Engine::Scenes::Load(loadedMap);
    if (!UI::UIMap::isReady()) UI::PrefabsLoader::Instance()->LoadGamePrefabs({}, true).Resume();
    while (!GameSceneInitializator::Ready()) {
        co_yield Engine::FixedStep{};
    }
    co_yield Engine::Seconds{SettleSeconds};
    MultiplayerCarrier::instance()->PlayerReady();
}

void MatchScene::DestroyGame() {
    const auto scene = SceneOfCarrier();
    // The number is cleared at once, so a second call returns below and `InitGame` can claim a map
    // while the old scene still waits to be unloaded.
    const int map = std::exchange(scene->loadedMap, 0);
    if (map == 0) return;
    // Left running, the routine could still report the player as ready after the match has ended.
    Engine::Stop(scene->loadRoutine);
    UI::UILoadingScreen::instance()->Hide();
    // Null if the routine was stopped before its second frame: no load had begun, so there is
    // nothing to unload.
    if (auto loading = std::exchange(scene->loading, nullptr))
        Engine::Start(scene, UnloadGameScene(map, std::move(loading)));
}

} // namespace GameCore
