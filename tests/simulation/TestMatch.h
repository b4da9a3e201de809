#pragma once

#include "config/Map.h"
#include "engine/core/time/ManualTime.h"
#include "simulation/MatchControls.h"
#include "simulation/RecordingHost.h"
#include "simulation/Tuning.h"
#include "simulation/fwd.h"
#include "simulation/match/PlayerData.h"
#include "tools/geometry/Point.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace Events {
class EndGameMessage;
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
    /// A server has none.
    std::optional<Data::Role> local = Data::Role::Survivor;
    std::vector<Data::PlayerData> survivors{4, SurvivorRecord()};
    Data::PlayerData maniac = ManiacRecord();

    bool botsOn = false;       ///< otherwise the other players stand still until the test moves them
    bool skipCountdown = true; ///< ticks through the 5 s in which the players can't act yet
    std::uint64_t seed = 1;
    std::string_view arena{};             ///< a drawing as in Arena.h; empty for the standard one
    std::optional<Data::Maps::Map> map{}; ///< an exported map in place of an arena
    Tuning tuning{};
};

/// Returns a setup in which the local player has exactly these skills, and nobody else has any.
MatchSetup WithSkills(Data::Role local, std::vector<SkillStep> steps);

/// A running match on a small arena, with manual time and seeded random numbers: the same setup and the
/// same ticks give the same match. Only one may exist at a time.
///
///     TestMatch match({.local = Role::Maniac});
///     match.Place(match.survivor(), match.maniac().GetPosition() + Point(1, 0));
///     match.Run(2);
class TestMatch : public MatchControls {
public:
    explicit TestMatch(const MatchSetup& setup = {});
    ~TestMatch() override;

    GameSimulation::Core::Simulation& simulation() const { return *running; }
    GameSimulation::Core::GameCore& game() const { return *core; }
    Common::Game::Level& level() const override;
    Data::PlayerObject& survivor(std::size_t index = 0) const;
    Data::PlayerObject& me() const; ///< the local player

    void Tick(float seconds = TickSeconds);
    void Run(float seconds) override;
    /// Ticks until the condition holds. Returns false when it doesn't within the limit.
    [[nodiscard]] bool RunUntil(const std::function<bool()>& condition, float limitSeconds = 120);

    Engine::ManualTime time;
    RecordingHost host;
    std::vector<Events::EndGameMessage> endMessages;

private:
    struct Configuration;

    void Seat(const MatchSetup& setup);
    void Start(const MatchSetup& setup);

    std::unique_ptr<Configuration> configuration;
    std::unique_ptr<GameSimulation::Core::Simulation> running;
    std::shared_ptr<GameSimulation::Core::GameCore> core; ///< outlives a reset, as the client's level does
};

} // namespace GameCore::Testing
