#pragma once

#include "app/match/scene/ClientRaycaster.h"
#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"
#include "reactive/streams/Stream.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

namespace Events {
class EndGameMessage;
}

namespace GameCore {

class CameraController;
class LevelBehaviour;
class MoveController;

/// The driver of a map scene: it shows a level of the simulation, and ends and tears down the match. There is
/// one at a time; every map gets it by including `match/Rig`.
class LevelController final : public Engine::Component {
public:
    using View = Engine::Handle<MoveController>;

    static const Engine::FieldTable fields;

    LevelController();
    LevelController(const LevelController&) = delete;

    /// Missing while no map is loaded.
    static Engine::Handle<LevelController> instance();
    // These two are null outside a match.
    static Data::Level* level();
    static Data::PlayerObject* me();
    /// Whether the outcome is certain for the local player, so that leaving can't change it.
    static bool isDecided();
    /// The views of all players, in the order of their creation.
    static const std::vector<View>& listOfChars();
    // These two are missing when there is no such view.
    static View GetMoveController(std::int16_t instanceId);
    static View characterController(); ///< that of the local player
    // A match has only one maniac, so these two ignore the point.
    static View GetNearestManiac(Tools::Point from);
    static View GetNearestTarget(Tools::Point from, Data::Role role); ///< missing for the survivors' role
    /// The end message of the last match. It outlives the match.
    static const Events::EndGameMessage& gameResult();

    /// Builds the views and the HUD over a level that has started, and starts the countdown.
    void Init(std::shared_ptr<Data::Level> serverLevel);
    /// Builds the copy of a match that runs elsewhere, shows it as `Init` does, and ticks it. Ignored while a
    /// match is shown. Throws if the message doesn't fit the map. The host must live until `Reset`.
    void Follow(const Events::StartGameMessage& message, Multiplayer::IGameHost& host);
    /// Asks to leave the match. The end message follows as usual.
    void Quit();
    /// Opens the rewards, after an advert if the match is lost, and then disconnects.
    void End(const Events::EndGameMessage& message);
    /// Lets the rewards wait no longer for the advert. Returns whether they did.
    bool SkipAdvert() { return std::exchange(awaitsAdvert, false); }
    /// Forgets the player's view, and destroys it unless it stays as a dead body.
    void RemoveCharacter(const Data::PlayerObject& player, bool dead = false);
    /// Tears the match down and unloads its map. Also works without a match or a map.
    static void Reset();

    /// Shows the next observable player of the role if the local one is out of play, or with `force`.
    /// Otherwise shows the local player.
    void ShowNextPlayer(Data::Role role, bool force);
    /// Tells the relay that the local player follows its own view.
    void MixRelayPlayer();

    Engine::Handle<LevelBehaviour> levelData;
    Engine::Handle<CameraController> cameraController;
    /// The parent of everything that is created for the match. It is unloaded with the map.
    Engine::Handle<Engine::SceneObject> container;

    Cell<bool> preparingToStart; ///< true until the countdown ends
    /// The foot contacts of all characters, which their animations send.
    Stream<std::shared_ptr<Data::Step>> steps;
    /// Sends when the application is paused or quits, for a log that must be saved.
    EmptyStream writeLog;

private:
    void onCreate() override;
    void onPause() override { writeLog.Send(); }
    void onQuit() override;

    void FindLocalPlayer();
    void InstallSeams();
    void SpawnPlayers();
    void InitHud();
    void StartCountdown();
    Engine::Routine CheckStepVisibility();
    Engine::Routine EndLevel(bool win);
    Engine::Routine TickFollowedLevel();
    void ShowRewards();
    void TearDown();

    std::vector<ClientRaycaster::LayerPair> blockers;
    std::shared_ptr<Data::Level> shownLevel; // kept after the teardown: the views live until the frame ends
    Data::PlayerObject* localPlayer = nullptr;
    std::vector<View> characters;
    bool isForceQuit = false;
    bool awaitsAdvert = false;
    ConnectionCollector tails;
};

} // namespace GameCore
