#pragma once

#include "engine/core/ManualTime.h"
#include "simulation/RecordingHost.h"
#include "simulation/fwd.h"
#include "simulation/match/PlayerData.h"
#include "tools/geometry/Point.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace Events {
class EndGameMessage;
}
namespace GameCore::Net::Rest {
class GameConfig;
}
namespace GameSimulation::Core {
class GameCore;
class Simulation;
} // namespace GameSimulation::Core

namespace GameCore::Testing {

/// A player of level 1 without skills or items. The match gives it its ids.
Data::PlayerData SurvivorRecord(std::vector<Data::ItemSlot> items = {});
Data::PlayerData ManiacRecord(std::vector<Data::ItemSlot> items = {});

struct MatchSetup {
    /// The player of this device: the first survivor, or the maniac. Only its match is reported to the host.
    Data::Role local = Data::Role::Survivor;
    std::vector<Data::PlayerData> survivors{4, SurvivorRecord()};
    Data::PlayerData maniac = ManiacRecord();

    bool botsOn = false;       ///< otherwise the other players stand still until the test moves them
    bool skipCountdown = true; ///< ticks through the 5 s in which the players can't act yet
    std::uint64_t seed = 1;
    std::string_view arena{}; ///< a drawing as in Arena.h; empty for the standard one
    /// Changes the development configuration for this match.
    std::function<void(Net::Rest::GameConfig&)> configure{};
};

/// A running match on a small arena, with manual time and seeded random numbers: the same setup and the
/// same ticks give the same match. Only one may exist at a time.
///
///     TestMatch match({.local = Role::Maniac});
///     match.Place(match.survivor(), match.maniac().GetPosition() + Point(1, 0));
///     match.Run(2);
class TestMatch {
public:
    static constexpr float TickSeconds = 0.05f;

    explicit TestMatch(const MatchSetup& setup = {});
    ~TestMatch();

    GameSimulation::Core::Simulation& simulation() const { return *running; }
    GameSimulation::Core::GameCore& game() const { return *core; }
    Common::Game::Level& level() const;
    Data::PlayerObject& survivor(std::size_t index = 0) const;
    Data::PlayerObject& maniac() const;
    Data::PlayerObject& me() const; ///< the local player

    void Tick(float seconds = TickSeconds);
    void Run(float seconds);
    /// Ticks until the condition holds. Returns false when it doesn't within the limit.
    [[nodiscard]] bool RunUntil(const std::function<bool()>& condition, float limitSeconds = 120);

    /// Moves a player at once, then ticks until distances and visibility have followed.
    void Place(Data::PlayerObject& player, Tools::Point position);
    /// Does what a successful hit of the maniac does, then ticks once.
    void Wound(Data::PlayerObject& survivor);
    void Stun(Data::PlayerObject& survivor);
    /// Stuns the survivor and locks it into a free cage.
    void LockUp(Data::PlayerObject& survivor);
    /// Completes as many generators as the power needs.
    void PowerOn();

    Engine::ManualTime time;
    RecordingHost host;
    std::vector<Events::EndGameMessage> endMessages;

private:
    struct Configuration;

    void Seat(const MatchSetup& setup);
    void Start(const MatchSetup& setup);
    void Hit(Data::PlayerObject& survivor, bool instant);

    std::unique_ptr<Configuration> configuration;
    std::unique_ptr<GameSimulation::Core::Simulation> running;
    std::shared_ptr<GameSimulation::Core::GameCore> core; ///< outlives a reset, as the client's level does
};

} // namespace GameCore::Testing
