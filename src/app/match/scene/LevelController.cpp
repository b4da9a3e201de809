/*
 * Runs one match in a map scene, from the level it is given to the rewards and the teardown. Init,
 * called directly or through Follow, finds the local player, plugs the scene's services into the
 * simulation, creates the views and then sets up the HUD and the countdown. Later End starts a
 * routine that may wait for an advert, opens the rewards and disconnects. The static getters of
 * the running match go through currentDriver, and localPlayer doubles as the sign that a match is
 * shown: the two ticking routines loop while it is set, and TearDown clears it. Subscriptions
 * gathered in tails end there too.
 */
#include "app/match/scene/LevelController.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/match/authoring/SpawnPoint.h"
#include "app/match/host/LevelFiles.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/actions/PlayerStatusbarManager.h"
#include "app/match/hud/emotions/EmotionController.h"
#include "app/match/lobby/UILoadingScreen.h"
#include "app/match/lobby/UIPrepareToStart.h"
#include "app/match/rewards/UIRewards.h"
#include "app/match/scene/LevelBehaviour.h"
#include "app/match/scene/MatchScene.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/scene/input/AStarPathfinder.h"
#include "app/match/scene/input/CharacterControllerMovementValidator.h"
#include "app/match/scene/setup/MatchSetUp.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/SideBySide.h"
#include "app/match/views/Steps.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "config/Map.h"
#include "engine/core/Files.h"
#include "engine/core/Make.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Describe.h"
#include "messages/events.pb.h"
#include "services/ads/AdsController.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/match/IGameHost.h"
#include "simulation/match/Outcome.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/network/Following.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"
#include "simulation/world/LevelVisibility.h"
#include "tools/Extensions.h"
#include "tools/logging/FileLoggerStream.h"
#include "tools/logging/Logger.h"

#include <utility>

namespace GameCore {
namespace {

using Tools::Extensions::FirstMatch;

// Steps are checked about ten times a second, not each frame.
constexpr float StepVisibilitySeconds = 0.1f;
constexpr float ConsoleFlushSeconds = 0.2f;
constexpr float FileFlushSeconds = 5;
constexpr float QuitDelaySeconds = 2;
constexpr float AdvertPollSeconds = 0.25f;
constexpr float DisconnectDelaySeconds = 0.25f;

Engine::Handle<LevelController> currentDriver;

// Held outside the driver, so that the result can still be read once the map is gone. Before the
// first end message it is a default one.
Events::EndGameMessage& LastResult() {
    static Events::EndGameMessage result;
    return result;
}

Engine::Describe<ClientRaycaster::LayerPair> DescribeBlocker() {
    using enum Common::Game::PhysicsLayers;
    return Engine::Describe<ClientRaycaster::LayerPair>()
        .Field("layers", &ClientRaycaster::LayerPair::LayerMask)
        .Field(
            "kind",
            &ClientRaycaster::LayerPair::PhysicsLayer,
            {{"Walls", Walls},
             {"Doors", Doors},
             {"Obstacles", Obstacles},
             {"WallsTransparent", WallsTransparent},
             {"DoorsTransparent", DoorsTransparent},
             {"ThorwableBlock", ThorwableBlock}});
}

std::vector<std::shared_ptr<Data::SpawnData>> SpawnPointsOfScene() {
    std::vector<std::shared_ptr<Data::SpawnData>> points;
    for (const auto& point : Engine::Stage::Current().root()->FindAll<SpawnPoint>())
        points.push_back(point->spawnData);
    return points;
}

/// Returns an empty level with the client's match log, which is switched off.
std::shared_ptr<Data::Level> PreInit(Multiplayer::IGameHost& host) {
    using namespace GameSimulation::Utils;
    const auto level = Engine::Make<Data::Level>();
    level->GameHost = &host;
    const auto logTo = [&level](const std::shared_ptr<LoggerStream>& output) {
        output->Scheduler(&level->scheduler);
        level->logger->AddStream(output);
    };
    logTo(std::make_shared<ConsoleLoggerStream>(&host, ConsoleFlushSeconds));
    logTo(
        std::make_shared<FileLoggerStream>(Engine::Files::persistentFolder() / "log.txt", FileFlushSeconds));
    level->logger->Disabled = true;
    return level;
}

} // namespace

// Each blocker record adds an entry to blockers, from which InstallSeams builds the raycaster.
const Engine::FieldTable LevelController::fields =
    Engine::Describe<LevelController>("LevelController")
        .Field("levelData", &LevelController::levelData)
        .Field("cameraController", &LevelController::cameraController)
        .Field("container", &LevelController::container)
        .Records("blocker", &LevelController::blockers, DescribeBlocker());

LevelController::LevelController() = default;

void LevelController::onCreate() { currentDriver = this; }

void LevelController::onQuit() {
    // Sent while the level still stands, because TearDown disposes it.
    writeLog.Send();
    TearDown();
}

Engine::Handle<LevelController> LevelController::instance() { return currentDriver; }

Data::PlayerObject* LevelController::me() { return currentDriver ? currentDriver->localPlayer : nullptr; }

bool LevelController::isDecided() { return me() && GameSimulation::Core::Outcome::Of(*me()).isDecided(); }

// Goes through me() rather than shownLevel, which stays set after the teardown and would then give
// a disposed level.
Data::Level* LevelController::level() { return me() ? me()->level : nullptr; }

const std::vector<LevelController::View>& LevelController::listOfChars() {
    static const std::vector<View> none;
    return currentDriver ? currentDriver->characters : none;
}

LevelController::View LevelController::GetMoveController(std::int16_t instanceId) {
    return FirstMatch(
        listOfChars(), [=](const View& view) { return view->playerObject()->instanceId == instanceId; });
}

LevelController::View LevelController::characterController() {
    return me() ? GetMoveController(me()->instanceId) : nullptr;
}

LevelController::View LevelController::GetNearestManiac(Tools::Point) {
    const auto isManiac = [](const View& view) { return view->playerObject()->IsManiac(); };
    return FirstMatch(listOfChars(), isManiac);
}

LevelController::View LevelController::GetNearestTarget(Tools::Point from, Data::Role role) {
    return role == Data::Role::Maniac ? GetNearestManiac(from) : nullptr;
}

const Events::EndGameMessage& LevelController::gameResult() { return LastResult(); }

// The order matters: the seams need the local player, characterController() needs both that player
// and the views, and the HUD and the countdown read the player again. The views get Ready only
// after the state has become Game.
void LevelController::Init(std::shared_ptr<Data::Level> serverLevel) {
    UI::UILoadingScreen::instance()->Hide();
    AudioManager::SetGameState(true);
    shownLevel = std::move(serverLevel);
    FindLocalPlayer();
    InstallSeams();
    SpawnPlayers();
    // The camera's player is the listener of the sounds with which the map objects begin.
    MatchSetUp::InitLocalCharacter(*this, characterController(), tails);
    MatchSetUp::BindMapObjects(*shownLevel);
    MatchSetUp::RelayScreams(*shownLevel, tails);

    StateMachine::State(GameState::Game);
    for (const View& view : characters) view->Ready();
    InitHud();
    MatchSetUp::InitDrops(*this, *shownLevel, tails);
    Engine::Start(this, CheckStepVisibility());
    localPlayer->fear.Bind(&MatchSetUp::MixChaseMusic).AddTo(tails);
    StartCountdown();
}

void LevelController::Follow(const Events::StartGameMessage& message, Multiplayer::IGameHost& host) {
    if (localPlayer) return;
    const auto followed = PreInit(host);
    const std::string map = LevelFiles::LoadLevelData(ToText(Data::Maps::Map{StateMachine::currentMap}));
    // Must come before Init, which needs a local player among the level's players.
    Common::Game::Multiplayer::Following::Start(
        *followed, message, Data::LevelData::FromJson(map), Data::Profile::Current().UserId().value());
    Init(followed);
    Engine::Start(this, TickFollowedLevel());
}

// Only a followed level is ticked from here, once per frame; Init alone doesn't start this loop.
// It ends when TearDown clears localPlayer.
Engine::Routine LevelController::TickFollowedLevel() {
    while (localPlayer) {
        shownLevel->timer.Tick();
        co_yield Engine::NextFrame{};
    }
}

void LevelController::FindLocalPlayer() {
    localPlayer =
        FirstMatch(shownLevel->players(), [](const Data::PlayerObject* player) { return player->isLocal; });
    // The skill level is overwritten with the one that the current profile holds for the same
    // character.
    Data::PlayerData& record = *localPlayer->playerData();
    record.skillLevel = Data::Profile::Current().Characters().Get(record.characterId).SkillLevel().value();
}

/// The level clears the process-wide ones when it is disposed.
void LevelController::InstallSeams() {
    Common::Game::PlayerMovement::movementValidator =
        std::make_shared<CharacterControllerMovementValidator>();
    // The raycaster receives a copy of the blockers, so it doesn't refer back to this component.
    Common::Game::LevelVisibility::Raycaster = std::make_shared<ClientRaycaster>(blockers);
    localPlayer->playerMovement->pathfinder = std::make_shared<AStarPathfinder>();
    shownLevel->spawnPoints = SpawnPointsOfScene();
}

void LevelController::SpawnPlayers() {
    for (Data::PlayerObject* player : shownLevel->players())
        characters.push_back(MatchSetUp::CreateCharacter(*this, *player));
    container->Add<SideBySide>(characters);
}

void LevelController::InitHud() {
    UI::EmotionController::inst()->BindPlayers();
    UI::EmotionController::inst()->SetActive(!localPlayer->IsManiac());
    UI::UIMap::inst()->Set(localPlayer->playerData()->role());
    UI::PlayerStatusbarManager::inst()->InitPlayer(*localPlayer);
}

void LevelController::StartCountdown() {
    // Set before the screen opens: should the countdown end at once, begin must be the last to
    // write the value.
    preparingToStart.value(true);
    const Callback<> begin{tails, [this] { preparingToStart.value(false); }};
    UI::UIPrepareToStart::instance()->InitScreen(
        localPlayer->IsManiac(), localPlayer->startTimer.value(), begin);
}

Engine::Routine LevelController::CheckStepVisibility() {
    while (localPlayer) {
        levelData->steps->CheckVisibility();
        co_yield Engine::Seconds{StepVisibilitySeconds};
    }
}

void LevelController::ShowNextPlayer(Data::Role role, bool force) {
    const auto isNext = [role](const View& view) {
        return view->playerData()->role() == role && view->playerObject()->isObservable->value();
    };
    // For example, an active player without force gets its own view back, while an inactive one
    // gets the first observable player of the role in the camera's list.
    const bool spectates = force || !localPlayer->isActive->value();
    const View next = spectates ? FirstMatch(cameraController->players, isNext) : characterController();
    if (!next) return;
    localPlayer->playerRelay->AddInspectPlayerInput(next->playerObject());
    cameraController->ShowPlayer(next);
}

void LevelController::MixRelayPlayer() { localPlayer->playerRelay->AddInspectPlayerInput(localPlayer); }

void LevelController::Quit() {
    // Settled before the end is requested, since EndLevel reads it once the end message arrives.
    // Leaving when the outcome is already certain doesn't count as forced and so skips the wait of
    // 2 seconds.
    isForceQuit = !isDecided();
    MultiplayerCarrier::instance()->EndGame();
}

void LevelController::End(const Events::EndGameMessage& message) {
    // Stored first, as ShowRewards reads the result through gameResult().
    LastResult() = message;
    Engine::Start(this, EndLevel(message.win()));
}

// After a forced quit the steps are 2 seconds of waiting, the advert if one is due, the rewards,
// and 0.25 seconds later the disconnect. Otherwise the first wait falls away.
Engine::Routine LevelController::EndLevel(bool win) {
    if (isForceQuit) {
        co_yield Engine::Seconds{QuitDelaySeconds};
    }
    constexpr int groupWithoutAdvert = 1;
    // A win leads to no advert, and a loss makes one due unless the config puts the player in
    // group 1.
    const bool isAdvertDue =
        !win && Data::Config::Inst().GetCommonProp(Data::AdsGroupAB) != groupWithoutAdvert;
    // While another advert is in progress, a request would be dropped without an answer.
    if (isAdvertDue && !AdsController::isBusy()) {
        // Raised before the request because a callback may run inside it; raised afterwards, the
        // flag would stay true and hold the rewards back.
        awaitsAdvert = true;
        const Callback<> over{tails, [this] { awaitsAdvert = false; }};
        AdsController::ShowInterstitial(AdsPlacement::MatchLose, over, over, over);
        if (awaitsAdvert) { // when the advert ends, the match mustn't be heard again
            AudioManager::SetGameState(false);
            AudioManager::DumpAllSounds();
        }
        // The flag is polled, so the rewards open up to about 0.25 seconds after a callback or
        // SkipAdvert has cleared it.
        while (awaitsAdvert) {
            co_yield Engine::Seconds{AdvertPollSeconds};
        }
    }
    ShowRewards();
    co_yield Engine::Seconds{DisconnectDelaySeconds};
    MultiplayerCarrier::instance()->Disconnect();
}

void LevelController::ShowRewards() {
    UI::UIMap::inst()->HideControls();
    const auto rewards = UI::UIRewards::instance();
    rewards->GotInjured = localPlayer->EverWasInjured;
    rewards->Init(UI::MatchOutcome::From(
        gameResult(), localPlayer->playerData()->characterId, shownLevel->escapedSurvivors()->value()));
    UI::UIMap::inst()->TweenReloadAnimation();
    UI::UIMap::inst()->blockerUI->active(false);
}

void LevelController::Reset() {
    AudioManager::SetGameState(false);
    // The teardown uses the camera, the steps and the HUD, so it runs before the map is destroyed.
    if (currentDriver) currentDriver->TearDown();
    MatchScene::DestroyGame();
}

void LevelController::RemoveCharacter(const Data::PlayerObject& player, bool dead) {
    const auto isShown = [&](const View& view) { return view->playerObject() == &player; };
    // A handle of its own, which stays usable after both lists have dropped theirs. For a player
    // whose view was already removed none is found, so a second call does nothing.
    const View view = FirstMatch(characters, isShown);
    if (!view) return;
    std::erase(characters, view);
    std::erase(cameraController->players, view);
    // Disposed for a dead body too: its object stays on the map, but these subscriptions end.
    view->tails.Dispose();
    if (!dead) view->object()->Destroy();
}

void LevelController::TearDown() {
    // Makes a second call do nothing, such as onQuit after Reset.
    if (!localPlayer) return;
    // Ended first, so that nothing gathered there reacts while the views and the HUD are taken
    // apart.
    tails.Dispose();
    while (!characters.empty()) RemoveCharacter(*characters.back()->playerObject());
    cameraController->Reset();
    levelData->steps->Clear();
    UI::UIMap::inst()->Reset();
    UI::UIDialogs::Instance()->ForcedFinish();
    // Cleared before the level is disposed, so that me() and level() already answer null and the
    // ticking routines stop at their next check.
    localPlayer = nullptr;
    shownLevel->Dispose();
}

} // namespace GameCore
