#pragma once

#include "app/AppFixture.h"
#include "config/Map.h"
#include "config/Role.h"
#include "simulation/MatchControls.h"

#include <cstddef>
#include <cstdint>

namespace GameCore {

class MoveController;

struct MatchOptions {
    Data::Role role = Data::Role::Survivor;
    Data::Maps::Map map = Data::Maps::Map::Bunker;
    bool botsOn = false; ///< otherwise the other players stand still until the test moves them
    bool skipCountdown = true;
    std::uint64_t seed = 1;
};

/// The whole application in a match, with seeded random numbers.
///
///     EnterMatch({.role = Role::Maniac});
///     Place(mate(), me().GetPosition() + Point(1, 0));
class MatchFixture : public AppFixture, public Testing::MatchControls {
protected:
    ~MatchFixture() override;

    /// Starts the application with all maps and a maniac unlocked. The three steps below do so if the test
    /// hasn't.
    void StartForMatches(const AccountChange& prepare = {});

    // Each goes from any menu to its point, by way of those above it.
    void EnterLobby(const MatchOptions& options = {}); ///< until the player is seated
    void EnterLoading(const MatchOptions& options = {});
    void EnterMatch(const MatchOptions& options = {});

    // For a test that taps its own way into a match.
    static void RigLobby(const MatchOptions& options = {}); ///< before the lobby opens
    void RigMatch(const MatchOptions& options = {});        ///< in the lobby; waits for the start

    /// Waits until the match has been torn down and its map unloaded.
    void WaitForTeardown(double timeoutSeconds = 15);
    /// Presses the back key, and waits until the rewards have closed.
    void CloseRewards();

    /// Null until the lobby has started its match.
    static std::shared_ptr<Common::Game::Level> HostedLevel();
    Common::Game::Level& level() const override;
    void Run(float seconds) override { ui.Wait(static_cast<double>(seconds)); }

    static Data::PlayerObject& me();
    /// One of the survivors whom a bot plays.
    Data::PlayerObject& mate(std::size_t index = 0) const;
    static MoveController& ViewOf(const Data::PlayerObject& player);
    Engine::Handle<Engine::SceneObject> NameTagOf(const Data::PlayerObject& player) const;
    /// Places the player on the walkable ground that is nearest to the point.
    void PlaceNear(Data::PlayerObject& player, Tools::Point point);
};

} // namespace GameCore
