/*
 * Drives the application from any menu into a match that repeats for a given seed. `EnterMatch`
 * builds on `EnterLoading`, which builds on `EnterLobby`, and each ends by waiting for the state
 * that the next one needs. Random numbers are seeded in two stages, since the hosted level has a
 * generator of its own that can't be replaced until the level exists. The map and the bot switch
 * live in static variables that outlast a test.
 */
#include "app/MatchFixture.h"

#include "app/common/flow/StateMachine.h"
#include "app/common/kit/NameBubble.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/host/OfflineMultiplayer.h"
#include "app/match/lobby/UILobby.h"
#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/rooms/LobbyBot.h"
#include "simulation/world/Level.h"
#include "standin/backend/Player.h"
#include "tools/Extensions.h"

namespace GameCore {
namespace {

constexpr int FirstSurvivorId = 1;
constexpr int FirstManiacId = 101;

} // namespace

// Both are static, so without the reset the next test in this process would inherit this one's map
// and motionless bots.
MatchFixture::~MatchFixture() {
    OfflineMultiplayer::mapDebug = 0;
    Data::Config::BotsOff = false;
}

void MatchFixture::StartForMatches(const AccountChange& prepare) {
    Start([&](Standin::Player& player) {
        player.user.set_unlockedmaps(Data::Maps::Count);
        player.UnlockCharacter(FirstManiacId);
        // Runs last, so a test can override the unlocks made above.
        if (prepare) prepare(player);
    });
}

void MatchFixture::EnterLobby(const MatchOptions& options) {
    if (!StateMachine::GameIsLoaded()) StartForMatches();
    // Comes before `InitScreen`, so that the lobby is set up with the seeded generators and the
    // chosen map.
    RigLobby(options);
    Data::Profile::Current().Characters().SelectCharacter(
        options.role == Data::Role::Maniac ? FirstManiacId : FirstSurvivorId);
    UI::UILobby::instance()->InitScreen();
    ui.WaitUntil([] { return MultiplayerCarrier::instance()->total() > 0; });
}

void MatchFixture::EnterLoading(const MatchOptions& options) {
    EnterLobby(options);
    MultiplayerCarrier::instance()->ForceStartGame();
    // Has to follow the forced start, because it waits for a hosted level.
    RigMatch(options);
}

void MatchFixture::RigLobby(const MatchOptions& options) {
    Tools::Extensions::SharedRandom() = Engine::Random(options.seed);
    GameSimulation::Core::Lobby::LobbyBot::Generator() = Engine::Random(options.seed);
    OfflineMultiplayer::mapDebug = static_cast<int>(options.map);
}

void MatchFixture::RigMatch(const MatchOptions& options) {
    ui.WaitUntil([] { return HostedLevel() != nullptr; }, 60);
    HostedLevel()->random = Tools::GameRandom(options.seed);
    // Set on each call, so a second match in the same test doesn't keep the first one's choice.
    Data::Config::BotsOff = !options.botsOn;
}

void MatchFixture::EnterMatch(const MatchOptions& options) {
    EnterLoading(options);
    ui.WaitUntil([] { return LevelController::me() != nullptr; });
    // Without the skip, the test gets control as soon as its own player exists, with the countdown
    // still ahead.
    if (!options.skipCountdown) return;
    ui.WaitUntil([] { return !LevelController::instance()->preparingToStart.value(); });
    ui.WaitUntil([this] { return maniac().startTimer.value() <= 0; });
}

void MatchFixture::WaitForTeardown(double timeoutSeconds) {
    ui.WaitUntil([] { return !LevelController::instance(); }, timeoutSeconds);
}

void MatchFixture::CloseRewards() {
    ui.PressBack();
    ui.WaitUntil([this] { return !ui.IsShown("Rewards"); });
}

// Looks the level up anew at each call and passes on null from any stage: no carrier, no offline
// host, or a host without a level.
std::shared_ptr<Common::Game::Level> MatchFixture::HostedLevel() {
    const auto carrier = MultiplayerCarrier::instance();
    const auto host = carrier ? carrier->object()->Get<OfflineMultiplayer>() : nullptr;
    return host ? host->level() : nullptr;
}

Common::Game::Level& MatchFixture::level() const { return *me().level; }

Data::PlayerObject& MatchFixture::me() {
    if (!LevelController::me()) throw std::logic_error("No match is running");
    return *LevelController::me();
}

Data::PlayerObject& MatchFixture::mate(std::size_t index) const {
    std::vector<Data::PlayerObject*> bots = level().survivors();
    // The test's own player may be a survivor too. Once it is removed, index 0 is the first other
    // survivor, and an index past the end throws.
    std::erase(bots, &me());
    return *bots.at(index);
}

MoveController& MatchFixture::ViewOf(const Data::PlayerObject& player) {
    return *LevelController::GetMoveController(player.instanceId);
}

Engine::Handle<Engine::SceneObject> MatchFixture::NameTagOf(const Data::PlayerObject& player) const {
    // Tags are matched by the text they show, so of two players with equal names the first tag
    // found is returned. No match gives an empty handle.
    for (const auto& tag : ui.Find("nameTags")->FindAll<UI::NameBubble>()) {
        if (tag->object()->Find<Engine::TextLabel>()->text() == player.playerData()->username)
            return tag->object();
    }
    return {};
}

void MatchFixture::PlaceNear(Data::PlayerObject& player, Tools::Point point) {
    Place(player, Tools::Point::FromScene(GeomUtils::HeightRaycast(point)));
}

} // namespace GameCore
